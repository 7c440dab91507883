import { enterFeature } from '../../core/features';
import { FreeGiftManager } from './free_gift_manager';

export { FreeGiftManager };

enterFeature('freeGifts', () => FreeGiftManager.ins);
