import { enterFeature } from '../../core/features';
import { PiggyBankManager } from './piggy_bank_manager';

export { PiggyBankManager };

enterFeature('piggyBank', () => PiggyBankManager.inst);
