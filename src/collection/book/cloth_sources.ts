import { ChapterManager } from '../../chapters';
import { EnumCoinEvent } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { BPassConfig } from '../../core/tables/bpass_config';
import { CoinConfig } from '../../core/tables/coin_config';
import { rowsOf } from '../../core/tables/rows';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { HandbookManager } from '../handbook_manager';
import { ClothMallManager } from '../mall/cloth_mall_manager';

/** Missing piece on the page of its suit. */
export interface MissingPiece {
  cloth: number;
  suit: number;
}

const { christmas, spring, labour, duanwu, sun, love, moon, halloween } = EnumCoinEvent;
const page = 'HandbookClothDetailsPanel';

/** Functions that lead the player to the source of a piece, by the text id of the source. Pieces that every player owns have none. */
const ways: Readonly<Record<string, (piece: MissingPiece) => void>> = {
  cloth_unlock_1: (piece) => goToMall(1, piece),
  cloth_unlock_2: ({ cloth }) => goToErrand(cloth),
  cloth_unlock_3: () => goToSeason(1),
  cloth_unlock_4: () => goToFestival(christmas),
  cloth_unlock_6: (piece) => goToMall(0, piece),
  cloth_unlock_7: () => PanelManager.ins.openPanel('top', 'TaskPanel', { panelData: [true] }),
  cloth_unlock_8: () => goToSeason(2),
  cloth_unlock_9: () => goToFestival(spring),
  cloth_unlock_10: () => goToFestival(labour),
  cloth_unlock_11: () => goToSeason(3),
  cloth_unlock_12: () => goToSeason(4),
  cloth_unlock_13: () => goToSeason(5),
  cloth_unlock_14: () => goToWishes(),
  cloth_unlock_15: () => goToFestival(duanwu),
  cloth_unlock_16: () => goToFestival(sun),
  cloth_unlock_17: () => goToFestival(love),
  cloth_unlock_18: () => goToSeason(6),
  cloth_unlock_19: () => goToFestival(moon),
  cloth_unlock_20: () => goToFestival(halloween),
};

export function goToSource(key: string, piece: MissingPiece): void {
  ways[key]?.(piece);
}

/** Opens the mall, with type 0 for whole suits or 1 for single pieces. The page of the suit reopens when the mall closes. */
function goToMall(type: 0 | 1, { cloth, suit }: MissingPiece): void {
  if (!Global.openPurchase()) {
    showNotOpen(LangManager.ins.getTextById('lang_clothmallTitle'));
    return;
  }
  if (!ChapterManager.ins.isClothOpen()) {
    TipsManager.ins.showBuoyancyTips('lang_unlockTips2');
    return;
  }
  PanelManager.ins.closePanel(page);
  ClothMallManager.ins.jumpClothmallUI(type, cloth, () => PanelManager.ins.openPanel('top', page, { panelData: [suit, 0] }));
}

function goToErrand(cloth: number): void {
  const { sideTasks } = features;
  if (sideTasks?.jumpSideTaskByClothId) sideTasks.jumpSideTaskByClothId(HandbookManager.ins.getClothBoxByClothId(cloth));
  else TipsManager.ins.showBuoyancyTips('lang_eventTips2');
}

function goToSeason(season: number): void {
  const { bpass } = features;
  if (bpass?.checkBpassOpen() && bpass.record.bpassID === season) {
    bpass.openBpassMain(() => {});
    HandbookManager.ins.putAway();
  } else showNotOpen(nameOf(BPassConfig.ins.config[season]));
}

function goToFestival(festival: EnumCoinEvent): void {
  const { coinEvent } = features;
  if (coinEvent?.getEventTag() === festival && coinEvent.unlockAndInTime) {
    coinEvent.openEventPanel(() => {});
    HandbookManager.ins.putAway();
  } else showNotOpen(nameOf(rowsOf(CoinConfig.ins.coinCfg).find(({ subtable }) => subtable === festival)));
}

function goToWishes(): void {
  const { luckyDraw } = features;
  const pool = luckyDraw?.curCardPoolID;
  if (pool && luckyDraw.checkLuckyDrawOpenById(pool)) {
    HandbookManager.ins.putAway();
    luckyDraw.openLucyDrawUI();
  } else if (pool) showNotOpen(nameOf(luckyDraw.allMainCfg[pool]));
}

function nameOf(row: { readonly name: string } | undefined): string {
  return row ? LangManager.ins.getConfigById(row.name) : '';
}

function showNotOpen(name: string): void {
  if (name) TipsManager.ins.showBuoyancyTips('lang_eventTips1', [name]);
}
