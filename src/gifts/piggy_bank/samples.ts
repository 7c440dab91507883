import type { Sample } from '../../inspect/samples';
import { PiggyBankManager } from './piggy_bank_manager';

export const samples: Readonly<Record<string, Sample>> = {
  PiggyBankPanel: { data: half },
  PiggyTipsPanel: { layer: 'top1' },
};

function half(): [] {
  const piggy = PiggyBankManager.inst;
  piggy.openEventOnGM(2);
  piggy.record.nowPoint = 34;
  return [];
}
