import { BpassManager } from '../battle_pass';
import { EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { BpassRow } from '../core/tables/bpass_config';
import type { CustomizedRow } from '../core/tables/cloth_mall_rows';
import type { BottleRow, CouponPackRow, NewbiePackRow, OrderPackRow } from '../core/tables/offer_rows';
import type { CashPackRow, PaidGoodRow } from '../core/tables/shop_rows';
import { CommonManager, CurrencyAddSource, payReward, type RewardOptions, showReward } from '../items';
import { StoreConfig } from './store_config';

type Action = () => void;
/** Grants the goods, and runs the action when the player has seen them. */
type Delivery = (seen: Action) => void;
type Family<Row> = (row: Row, goodsId: number) => Delivery | undefined;

const items =
  (rewards: readonly (readonly [number, number])[], source: CurrencyAddSource, board?: RewardOptions['board']): Delivery =>
  (onClose) =>
    payReward(rewards, { source, ...(board && { board }), onClose });

/** Also ends the offer of the pack. */
const pack: Family<Pick<OrderPackRow, 'content'>> =
  ({ content }, goodsId) =>
  (seen) => {
    features.gifts?.notePackBought(goodsId);
    items(CommonManager.ins.strToArr(content), CurrencyAddSource.gift)(seen);
  };

const gems: Family<CashPackRow> = ({ rewardnum }) => items([[EnumItemId.Diamond, rewardnum]], CurrencyAddSource.purchase, 'played');
const gold: Family<CashPackRow> = ({ rewardnum }) => items([[EnumItemId.Gold, rewardnum]], CurrencyAddSource.purchase, 'played');
const coupons: Family<CouponPackRow> = ({ prop, nub }) => items([[prop, nub]], CurrencyAddSource.gift, 'played');
const bottle: Family<BottleRow> = ({ item, goal }) => items([[item, goal]], CurrencyAddSource.piggy, 'played');

const newbiePack: Family<NewbiePackRow> = ({ content1, content2 }, goodsId) => pack({ content: [...content1, ...content2] }, goodsId);

const monthlyCard: Family<object> = () => {
  const { store } = features;
  return store && ((seen) => store.monthReward(seen));
};

const bagCard: Family<{ id: number }> = ({ id }) => {
  const { bag } = features;
  return bag && ((seen) => bag.weeklyReward(id, seen));
};

/** A good of the party's shop. */
const partyGood: Family<PaidGoodRow> = ({ id, prop, number }) => {
  if (!features.subsidiary) return undefined;
  return (seen) => {
    features.store?.notePaidGoodBought(id);
    items([[prop, number]], CurrencyAddSource.purchase, 'event')(seen);
  };
};

/** The fund pays its rewards later, when the player reaches certain levels. */
const fund: Family<object> = () => {
  const { grow } = features;
  if (!grow || grow.checkCurGrowHasBuy()) return undefined;
  return (seen) => {
    grow.noteBought();
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
    seen();
  };
};

const triggeredGift: Family<Pick<OrderPackRow, 'content'>> = ({ content }, goodsId) => {
  const { newGifts } = features;
  if (!newGifts) return undefined;
  return (seen) => {
    newGifts.getNewGiftReward(goodsId);
    showReward(CommonManager.ins.strToArr(content), { onClose: seen });
  };
};

/** A battle pass can only be delivered during its season, because rewards of earlier seasons can't be claimed any more. */
const battlePass: Family<BpassRow> = ({ id }) => {
  const { bpassID, bpassBuyIdArr } = BpassManager.ins.record;
  if (bpassID !== id || bpassBuyIdArr.includes(id)) return undefined;
  return (seen) => {
    BpassManager.ins.noteBought(id);
    seen();
  };
};

const suit: Family<CustomizedRow> = ({ id }, goodsId) => {
  const { clothMall } = features;
  return clothMall?.checkCustomizeCanBuy(id) ? (seen) => clothMall.handoutCustomizeByGoodsID(goodsId, seen) : undefined;
};

/** Families by goods id without its last two digits. */
const families: Readonly<Record<number, Family<never>>> = {
  1001: gems,
  1002: gold,
  1081: coupons,
  1082: monthlyCard,
  2001: newbiePack,
  2002: pack,
  2003: pack,
  2005: pack,
  2007: bagCard,
  3000: pack,
  4000: partyGood,
  5000: bottle,
  7000: fund,
  8000: triggeredGift,
  19000: battlePass,
  21000: suit,
};

/**
 * Returns how to deliver goods without the screen that sells them. Returns undefined if that is impossible, or if the player already has
 * goods that can be bought only once.
 */
export function deliveryOf(goodsId: number): Delivery | undefined {
  const row = StoreConfig.ins.allConfig[goodsId];
  return row && families[Math.floor(goodsId / 100)]?.(row as never, goodsId);
}
