/*
 * Enters the manager as the feature `freeGifts`, so other code can reach it without importing this
 * folder.
 */
import { enterFeature } from '../../core/features';
import { FreeGiftManager } from './free_gift_manager';

export { FreeGiftManager };

declare module '../../core/features' {
  interface Features {
    freeGifts?: FreeGiftManager;
  }
}

enterFeature('freeGifts', () => FreeGiftManager.ins);
