import { enterFeature } from '../core/features';
import { GMManager } from './gm_manager';

enterFeature('gm', () => GMManager.ins);
