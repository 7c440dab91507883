import { enterFeature } from '../../core/features';
import { GrowManager } from './grow_manager';

export { GrowManager };

enterFeature('grow', () => GrowManager.ins);
