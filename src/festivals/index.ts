import { boardReports } from '../board';
import { EnumItemId } from '../core/enums';
import { enterFeature } from '../core/features';
import { CoinManager } from './coin_manager';

export { getEventEndTimeByEnumId, getEventRed, getMenuEventIDs, MenuEventBtnData } from './menu_event_btn_data';
export { CoinManager };

declare module '../core/features' {
  interface Features {
    coinEvent?: CoinManager;
  }
}

enterFeature('coinEvent', () => CoinManager.inst);

const mainBoard = 1;
boardReports.on('collected', CoinManager, (currency, amount, board) => {
  if (currency === EnumItemId.Gold && board === mainBoard && CoinManager.inst.unlockAndInTime) CoinManager.inst.addGold(amount);
});
