import { serverTime } from '../../core/server_time';
import type { Sample } from '../../inspect/samples';
import { GiftManager } from './gift_manager';

export const samples: Readonly<Record<string, Sample>> = {
  // A lack of gems; 1 is one of energy, 11 one of gold.
  RespackPanel: { data: () => [6] },
  NewbipackPanel: { data: newcomer },
  OrderPackPanel: { data: orders },
  AdTicketsPackPanel: { layer: 'tipView' },
};

function newcomer(): [] {
  GiftManager.ins.record.newbiepackEndTime = serverTime() + 70 * 3_600_000;
  return [];
}

/** Two have begun, one after the other. */
function orders(): [] {
  Object.assign(GiftManager.ins.record.orderpackEndTime, { 1: serverTime() + 280_000, 4: serverTime() + 120_000 });
  return [];
}
