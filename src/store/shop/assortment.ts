import { EnumStoreGoods } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { randomArr } from '../../core/random';
import { type Rows, rowsOf } from '../../core/tables/rows';
import type { DailyGoodRow, GoodRow } from '../../core/tables/shop_rows';
import { ItemManager } from '../../items';
import { StoreConfig } from '../store_config';
import type { Stock, StoreRecord } from './store_record';

type Good = DailyGoodRow | GoodRow;

const { Daily, Market, Special } = EnumStoreGoods;
const stocks = { [Daily]: 'dailyGoodsNum', [Market]: 'marketGoodsNum', [Special]: 'specialGoodsNum' } as const;

/** A section whose goods change with time. */
export type ChangingSection = keyof typeof stocks;

export function isChanging(section: number): section is ChangingSection {
  return section in stocks;
}

/** Chooses the goods of the sections that change. */
export class Assortment {
  constructor(private readonly record: StoreRecord) {}

  stockOf(section: ChangingSection): Stock {
    return this.record[stocks[section]];
  }

  /** Removes goods that are no longer in the tables, and fills empty sections. */
  fill(): void {
    for (const section of [Daily, Market, Special] as const) {
      const [stock, goods] = [this.stockOf(section), goodsFor(section)];
      for (const row of Object.keys(stock)) if (!goods[row]) delete stock[row];
      if (!Object.keys(stock).length) this.renew(section);
    }
  }

  renew(section: ChangingSection, announce = true): void {
    this.record[stocks[section]] = Object.fromEntries(this.choose(section).map(({ id, limitnum }) => [id, limitnum]));
    if (announce) EventManager.ins.emit(EventType.UPDATE_LIMIT_STORE);
    if (section !== Market) EventManager.ins.emit(EventType.CHECK_STORE_RED);
  }

  private choose(section: ChangingSection): readonly Good[] {
    const goods = rowsOf(goodsFor(section));
    if (section === Market && this.record.isInit) {
      this.record.isInit = false;
      return goods.filter(isForBeginners);
    }
    const { israndom, randomnum = 0 } = StoreConfig.ins.cfg[section] ?? {};
    if (!israndom) return goods.slice(0, randomnum);
    const known = goods.filter((good) => canBeSold('prop' in good ? good.prop : good.rewardid, section));
    // Fill the section with goods for beginners if the player has not found enough items.
    const others = goods.filter((good) => isForBeginners(good) && !known.includes(good));
    return [...randomArr(known, randomnum), ...others.slice(0, Math.max(0, randomnum - known.length))];
  }
}

function goodsFor(section: ChangingSection): Rows<Good> {
  const { dailycfg, marketcfg, specialCfg } = StoreConfig.ins;
  return { [Daily]: dailycfg, [Market]: marketcfg, [Special]: specialCfg }[section];
}

function isForBeginners(good: Good): boolean {
  return 'first' in good && Boolean(good.first);
}

/** Checks whether an item can be offered. The market only offers board items that the player has already found. */
function canBeSold(id: number, section: ChangingSection): boolean {
  const item = ItemManager.inst.getItemByID(id);
  if (!item) return false;
  return section !== Market || item.table !== 'prop' || ItemManager.inst.getUnlockItemById(id);
}
