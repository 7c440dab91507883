import { MDebug } from '../core/debug';
import { type BUY_TYPE, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { type ClothBoxRow, ItemConfig, type ItemTable } from '../core/tables/item_config';
import { TempData } from '../core/temp_data';
import { type CountedItems, isCount } from './amounts';
import { logGain } from './change_log';
import { CurrencyAddSource, CurrencyUseSource } from './change_sources';
import { drawFrom } from './cloth_boxes';
import { CommonManager } from './common_manager';
import { ItemCatalogue } from './item_catalogue';
import { pay, take } from './payments';
import { handOver, onGrant } from './receivers';

/** Lowest ids of backgrounds and of effects. */
const [firstBackground, firstEffect] = [1_000_001, 1_100_001];

const { CHECK_CLOTH_RED, UPDATE_HANDBOOK_RED, UPDATE_WARDROBE_BTN, UPDATE_HANDBOOK_CLOTH_LIST } = EventType;
const ofClothes = [CHECK_CLOTH_RED, UPDATE_HANDBOOK_RED, UPDATE_WARDROBE_BTN, UPDATE_HANDBOOK_CLOTH_LIST];
const ofScenery = [CHECK_CLOTH_RED, UPDATE_WARDROBE_BTN];
/** Events that are sent after an item of each kind was granted. */
const grantEvents: { readonly [Kind in ItemTable]?: readonly string[] } = {
  cloth: ofClothes,
  clo_box: ofClothes,
  bg: ofScenery,
  effect: ofScenery,
};

/** Grants items and takes payments. Every gain and payment of the game passes through this class. */
export class ItemManager extends ItemCatalogue {
  private static made: ItemManager | undefined;

  static get inst(): ItemManager {
    ItemManager.made ??= new ItemManager();
    return ItemManager.made;
  }

  constructor() {
    super();
    onGrant('clo_box', ({ id, count, source }) => this.openBoxes(id, Math.max(count, 1), source));
    onGrant('mapitem', ({ id, count }) => this.addFurniture(id, count));
  }

  /**
   * Grants an item. For currencies: `sendEvent` updates their counters, `heigherLimit` lets energy rise above its limit, and with
   * `recordBefore` the counters count up from the present amount. For board items `forceToMain` chooses the board: true is the main one, a
   * number the event's, false the one being played.
   */
  addItem(
    id: number,
    count = 0,
    sendEvent = true,
    heigherLimit = true,
    recordBefore = true,
    forceToMain: boolean | number = false,
    source: number = CurrencyAddSource.common,
  ): void {
    const item = this.getItemByID(id);
    if (!item) {
      MDebug.error(`there is no item ${id} to grant`);
      return;
    }
    if (!isCount(count, `item ${id}`)) return;
    if (id === EnumItemId.XP) features.subsidiary?.addExp(count, sendEvent);
    else if (!item.table) CommonManager.ins.addCoinItem(id, count, sendEvent, heigherLimit, recordBefore, source);
    else {
      const named = source === CurrencyAddSource.common ? undefined : source;
      if (item.table === 'cloth') this.addUnlockItem(id);
      handOver(item.table, { id, count, source: named, board: forceToMain });
      for (const event of grantEvents[item.table] ?? []) EventManager.ins.emit(event);
    }
  }

  addItemArr(
    items: CountedItems,
    sendEvent = true,
    heigherLimit = true,
    recordBefore = true,
    forceToMain: boolean | number = false,
    source?: number,
  ): void {
    if (!items?.length) MDebug.error('there is nothing to grant');
    for (const [id, count] of items ?? []) this.addItem(id, count, sendEvent, heigherLimit, recordBefore, forceToMain, source);
  }

  /** Takes a currency. Does nothing for other items. */
  removeItem(id: number, count = 0, sendEvent = true): void {
    const item = this.getItemByID(id);
    if (!item) MDebug.error(`there is no item ${id} to take`);
    else if (!item.table && isCount(count, `item ${id}`)) CommonManager.ins.removeCoinItem(id, count, sendEvent);
  }

  removeItemArr(items: CountedItems, sendEvent = true): void {
    if (!items?.length) MDebug.error('there is nothing to take');
    for (const [id, count] of items ?? []) this.removeItem(id, count, sendEvent);
  }

  /**
   * Takes a price and returns whether it was paid. The caller must then grant what was bought. `gotoBuyHandler` runs if the player lacks
   * gems or gold and goes to buy some. `goodsId` is for real money, with the price in US cents.
   */
  BuyItemByTypeAndAmount(
    type: BUY_TYPE,
    amount: number,
    gotoBuyHandler?: (() => void) | null,
    goodsId?: number | null,
    videoType?: unknown,
    videoDetail = '',
    source: number = CurrencyUseSource.common,
  ): Promise<boolean> {
    const [gotoBuy, goods] = [gotoBuyHandler ?? undefined, goodsId ?? undefined];
    return pay(type, { amount, gotoBuy, goodsId: goods, videoType, videoDetail, source });
  }

  /** Takes the amount if the player has it, and returns whether it was taken. */
  async checkItemEnoughAndBuy(id: number, amount: number): Promise<boolean> {
    return take(id, amount);
  }

  /** Grants a background or an effect. */
  setBgAndEffect(id: number): void {
    const kind = id >= firstEffect ? 'effect' : 'bg';
    if (id >= firstBackground) handOver(kind, { id, count: 1, source: undefined, board: false });
  }

  getClothIdByBox(box: ClothBoxRow): number[] {
    const qualityOf = (id: number): number => this.getItemByID(id)?.getQualityNumber() ?? 1;
    return drawFrom(box, (id) => this.getUnlockItemById(id), qualityOf);
  }

  /** Returns the first cloth of the quality, or else of the next lower one; -1 if there is none. */
  getClothByWeight(ids: readonly number[], quality: number): number {
    for (let wanted = quality; wanted >= 1; wanted--) {
      const found = ids.find((id) => this.getItemByID(id)?.getQualityNumber() === wanted);
      if (found !== undefined) return found;
    }
    return -1;
  }

  getAllClothIdByWeight(quality: number): number[] {
    return Object.values(ItemConfig.ins._clothCfg)
      .filter((row) => row.quality_number === quality)
      .map((row) => row.id);
  }

  /** Logs a gain of currency that another call grants. */
  userSource(id: number, count: number, source: number): void {
    if (id === EnumItemId.Gold || id === EnumItemId.Diamond || id === EnumItemId.Power) logGain(id, count, source);
  }

  private addFurniture(id: number, count: number): void {
    if (!count) return;
    this.record.itemMapList[id] = (this.record.itemMapList[id] ?? 0) + count;
    EventManager.ins.emit(EventType.ADD_NEW_FURNITURE, id);
  }

  private openBoxes(id: number, count: number, source: number | undefined): void {
    const box = ItemConfig.ins.getClothBoxCfgById(id);
    const inside: number[] = [];
    for (let opened = 0; box && opened < count; opened++) {
      const drawn = this.getClothIdByBox(box);
      for (const found of drawn) {
        this.addUnlockItem(found);
        if (found >= firstBackground) this.setBgAndEffect(found);
        else handOver('cloth', { id: found, count: 1, source: source && CurrencyAddSource.clothBox, board: false });
      }
      inside.push(...drawn);
    }
    TempData.ins.commonRewardClothID[id] = inside;
  }
}
