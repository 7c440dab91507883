import { enterFeature } from '../core/features';
import { BubbleManager } from './bubble_manager';
import { ComposeManager } from './compose_manager';
import { ComposeTimerManager } from './compose_timer_manager';
import { GridItemManager } from './grid_item_manager';
import { managers } from './managers';
import { SpecialItemManager } from './special_item_manager';

export { dropItem } from './dropping';
export { checkFillerCrossOver, checkFillItemComplete, resetFillItem } from './fill_items';
export { type BagData, BoardType, type GridDataArgs, LockType, UnlockState } from './grid_data';
export { bubblePriceOf, openBubble, speedUp, speedUpForVideo, startUnlocking } from './hurrying';
export type { DropResult } from './model/drop_rules';
export { EnumSellRecord, PlacedFor } from './reasons';
export { type BoardReports, boardReports } from './reports';
export { salePriceOf, sellItem, sellTagged, taggedPriceOf, undoSale } from './selling';
export { isCurrency, type TapResult, takeWish, tapItem, useEndlessEnergy } from './tapping';
export { BubbleManager, ComposeManager, ComposeTimerManager, GridItemManager, SpecialItemManager };

/** Creates each manager at its first use, because managers read their tables when they are created. */
Object.defineProperties(managers, {
  compose: { get: () => ComposeManager.inst },
  timers: { get: () => ComposeTimerManager.inst },
  grid: { get: () => GridItemManager.inst },
  specials: { get: () => SpecialItemManager.ins },
  bubbles: { get: () => BubbleManager.inst },
} satisfies Record<keyof typeof managers, PropertyDescriptor>);

declare module '../core/features' {
  interface Features {
    compose?: ComposeManager;
  }
}

enterFeature('compose', () => ComposeManager.inst);
