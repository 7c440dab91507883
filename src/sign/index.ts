import { enterFeature } from '../core/features';
import { SignManager } from './sign_manager';

export { SignManager };

enterFeature('sign', () => SignManager.ins);
