import { serverTime } from '../../core/server_time';
import type { Sample } from '../../inspect/samples';
import { GiftManager } from './gift_manager';

export const samples: Readonly<Record<string, Sample>> = {
  // A pack of gems. 1 is a pack of energy, 11 a pack of gold.
  RespackPanel: { data: () => [6] },
  NewbipackPanel: { data: newcomer },
  OrderPackPanel: { data: orders },
  AdTicketsPackPanel: { layer: 'tipView' },
};

function newcomer(): [] {
  GiftManager.ins.record.newbiepackEndTime = serverTime() + 70 * 3_600_000;
  return [];
}

/** Puts two packs on sale that end at different times. */
function orders(): [] {
  Object.assign(GiftManager.ins.record.orderpackEndTime, { 1: serverTime() + 280_000, 4: serverTime() + 120_000 });
  return [];
}
