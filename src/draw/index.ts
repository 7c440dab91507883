import { enterFeature } from '../core/features';
import { LuckyDrawManager } from './lucky_draw_manager';

export type { CardRewardData } from './cards';
export { jumpDetails } from './reward_details';
export { LuckyDrawManager };

enterFeature('luckyDraw', () => LuckyDrawManager.ins);
