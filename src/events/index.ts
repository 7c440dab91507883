import { enterFeature } from '../core/features';
import { SubsidiaryConfig } from '../core/tables/subsidiary_config';
import { SubsidiaryManager } from './subsidiary_manager';

export { SubsidiaryConfig, SubsidiaryManager };

declare module '../core/features' {
  interface Features {
    subsidiary?: SubsidiaryManager;
    subsidiaryConfig?: SubsidiaryConfig;
  }
}

enterFeature('subsidiary', () => SubsidiaryManager.inst);
enterFeature('subsidiaryConfig', () => SubsidiaryConfig.ins);
