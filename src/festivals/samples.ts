import type { Sample } from '../inspect/samples';
import { CoinManager } from './coin_manager';

export const samples: Readonly<Record<string, Sample>> = {
  CoinEventPanel: { data: someLevels },
  CoinEventInfoPanel: {},
};

/** The first rewards wait to be taken, one was taken. */
function someLevels(): [] {
  CoinManager.inst.checkCoinEvent();
  CoinManager.inst.addGold(650);
  CoinManager.inst.setReceived(1);
  return [];
}
