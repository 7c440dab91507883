import type { Manner } from '../../../content/art/people/manners';
import type { Move } from '../../../content/art/people/moves';
import type { SkeletonAnimation } from '../../../src/engine/skeleton_data';
import { faceTracks, poseOf, record, stances } from './animate';
import type { Figure } from './figure';

/** Height of chairs in metres. */
const seat = 0.36;

/**
 * Makes the animation of sitting on the front of a chair. Long legs are shortened, because they are seen from the front. Short ones don't
 * reach the ground.
 */
export function sit(figure: Figure, manner: Manner, move: Move): SkeletonAnimation {
  const { joints, metre } = figure;
  const reach = (joints.footL!.y - joints.thighL!.y) / metre;
  const at = stances(figure, manner, move);
  const poseAt = (time: number) => {
    const stance = { ...at(time), hipsY: Math.min(0, seat - reach), y: manner.floats ? 0 : Math.max(0, seat - reach) };
    // The chair has its own shadow, so that of the figure is hidden.
    return { ...poseOf(figure, stance), ground: { scaleX: 0, scaleY: 0 } };
  };
  return { duration: move.duration, bones: record(figure, move.duration, poseAt, true), slots: faceTracks(figure, move) };
}
