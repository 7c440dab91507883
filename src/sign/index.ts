import { enterFeature } from '../core/features';
import { SignManager } from './sign_manager';

export { SignManager };

declare module '../core/features' {
  interface Features {
    sign?: SignManager;
  }
}

enterFeature('sign', () => SignManager.ins);
