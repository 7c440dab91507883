import type { BubbleManager } from './bubble_manager';
import type { ComposeManager } from './compose_manager';
import type { ComposeTimerManager } from './compose_timer_manager';
import type { GridItemManager } from './grid_item_manager';
import type { SpecialItemManager } from './special_item_manager';

/** Managers of the board, which call each other. `index.ts` registers them. */
export interface BoardManagers {
  readonly compose: ComposeManager;
  readonly timers: ComposeTimerManager;
  readonly grid: GridItemManager;
  readonly specials: SpecialItemManager;
  readonly bubbles: BubbleManager;
}

export const managers = {} as BoardManagers;
