import { enterFeature } from '../core/features';
import { SettingManager } from './setting_manager';

export { SettingManager };

enterFeature('setting', () => SettingManager.ins);
