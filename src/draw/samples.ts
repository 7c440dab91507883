import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { timers } from '../engine/clock';
import type { Sample } from '../inspect/samples';
import { LuckyDrawManager } from './lucky_draw_manager';

export const samples: Readonly<Record<string, Sample>> = {
  LuckyDrawPanel: { layer: 'mid' },
  LuckyDrawPreviewPanel: { layer: 'top1' },
  LuckyDrawRewardPanel: { layer: 'top1', data: tenWishes },
};

/** Reveals the cards after a moment, as the panel of the lucky draw does. */
function tenWishes(): unknown[] {
  timers.once(500, tenWishes, () => EventManager.ins.emit(EventType.LUCKY_DRAW_START_SHOW_REWARD));
  return [LuckyDrawManager.ins.drawCardByTimes(10, false)];
}
