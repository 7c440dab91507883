import { enterFeature } from '../core/features';
import { SubsidiaryConfig } from './subsidiary_config';
import { SubsidiaryManager } from './subsidiary_manager';

export { SubsidiaryConfig, SubsidiaryManager };

enterFeature('subsidiary', () => SubsidiaryManager.inst);
enterFeature('subsidiaryConfig', () => SubsidiaryConfig.ins);
