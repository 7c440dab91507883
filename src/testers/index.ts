import { enterFeature } from '../core/features';
import { GMManager } from './gm_manager';

declare module '../core/features' {
  interface Features {
    gm?: GMManager;
  }
}

enterFeature('gm', () => GMManager.ins);
