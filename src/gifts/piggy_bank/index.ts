import { enterFeature } from '../../core/features';
import { PiggyBankManager } from './piggy_bank_manager';

export { PiggyBankManager };

declare module '../../core/features' {
  interface Features {
    piggyBank?: PiggyBankManager;
  }
}

enterFeature('piggyBank', () => PiggyBankManager.inst);
