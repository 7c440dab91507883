import { enterFeature } from '../core/features';
import { LuckyDrawManager } from './lucky_draw_manager';

export type { CardRewardData } from './cards';
export { jumpDetails } from './reward_details';
export { LuckyDrawManager };

declare module '../core/features' {
  interface Features {
    luckyDraw?: LuckyDrawManager;
  }
}

enterFeature('luckyDraw', () => LuckyDrawManager.ins);
