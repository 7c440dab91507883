/*
 * Enters the fund's manager as the feature `grow`, so other code can use it optionally.
 */
import { enterFeature } from '../../core/features';
import { GrowManager } from './grow_manager';

export { GrowManager };

declare module '../../core/features' {
  interface Features {
    grow?: GrowManager;
  }
}

enterFeature('grow', () => GrowManager.ins);
