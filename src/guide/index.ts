import './guide_record';
import { enterFeature } from '../core/features';
import { GuideManager } from './guide_manager';

export { GuideManager };

declare module '../core/features' {
  interface Features {
    guide?: GuideManager;
  }
}

enterFeature('guide', () => GuideManager.ins);
