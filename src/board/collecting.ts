import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType, EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { CurrencyAddSource, ItemManager } from '../items';
import type { GridDataArgs } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';
import { boardReports } from './reports';

/** Removes a piece of gold, gems or energy from the board, and adds its value to the player's currency. */
export function collectItem(cell: GridDataArgs): boolean {
  const { compose, grid, timers } = managers;
  const row = compose.getBean(cell);
  const [currency, amount] = Object.entries(row?.create ?? {}).map(([id, count]) => [Number(id), Number(count)] as const)[0] ?? [];
  if (!row || currency === undefined || !grid.canClaim(currency) || !(amount! > 0)) return false;
  if (!compose.sellGridData(cell, Left.ClaimItem)) return false;
  ItemManager.inst.addItem(currency, amount, false, true, true, false, CurrencyAddSource.userItem);
  SoundManager.ins.playGetCoinPropSound(currency);
  report(currency, row.id, amount!);
  boardReports.tell('collected', currency, amount!, compose.getBoardType());
  timers.checkAuto();
  return true;
}

function report(currency: number, item: number, amount: number): void {
  const { operation } = features;
  if (currency === EnumItemId.Gold) operation?.setCoinGetEvent(EnumGoldGetType.ITEM + item, amount);
  if (currency === EnumItemId.Diamond) operation?.setGemGetEvent(EnumGemGetType.ITEM + item, amount);
  if (currency === EnumItemId.Power) operation?.setEnergyGet(EnumEnergyGetType.ITEM + item, amount);
}
