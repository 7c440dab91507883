import './guide_record';
import { enterFeature } from '../core/features';
import { GuideManager } from './guide_manager';

export { GuideManager };

enterFeature('guide', () => GuideManager.ins);
