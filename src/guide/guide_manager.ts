import { joined, madeOnce } from '../core/joined';
import { timers } from '../engine/clock';
import { onRenewal } from '../items/record_renewal';
import * as progress from './guide_progress';
import { guide } from './guide_state';
import { triggers } from './guide_triggers';
import * as lessons from './lessons';
import * as hints from './weak_guides';

const build = () => joined(guide, progress, hints, lessons);

/** Explains the game: lessons lead the player, and hints point at what can be done during normal play. */
export type GuideManager = ReturnType<typeof build>;

const made = madeOnce(build, () => {
  progress.init();
  // `init` reads other records, which may be renewed after this one.
  onRenewal('local_guide', guide, () => timers.callLater(guide, progress.init));
});

export const GuideManager = {
  ...triggers,
  get ins(): GuideManager {
    return made();
  },
};
