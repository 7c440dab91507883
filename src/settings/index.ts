import { enterFeature } from '../core/features';
import { SettingManager } from './setting_manager';

export { SettingManager };

declare module '../core/features' {
  interface Features {
    setting?: SettingManager;
  }
}

enterFeature('setting', () => SettingManager.ins);
