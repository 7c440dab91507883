import { MDebug } from '../core/debug';
import { BUY_TYPE, EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { root } from '../toolkit';
import { isCount } from './amounts';
import { CommonManager } from './common_manager';
import { UserManager } from './user_manager';

type Action = () => void;

export interface Payment {
  amount: number;
  /** Runs when the player lacks gems or gold and goes to buy some. */
  gotoBuy: Action | undefined;
  /** Id of the goods, for payments with real money. */
  goodsId: number | undefined;
  videoType: unknown;
  videoDetail: string;
  source: number;
}

const payWith =
  (currency: number) =>
  async ({ amount, gotoBuy, source }: Payment): Promise<boolean> => {
    if (!isCount(amount, 'price')) return false;
    const paid = take(currency, amount);
    if (paid) features.userEvents?.sendUseEvent(currency, amount, source);
    else CommonManager.ins.showNotEnoughTips(currency, amount, gotoBuy);
    return paid;
  };

/** Ways to pay. Each returns whether the payment was made. */
const ways: Readonly<Record<BUY_TYPE, (payment: Payment) => Promise<boolean>>> = {
  [BUY_TYPE.FREE]: async () => true,
  [BUY_TYPE.VIODE]: watchVideo,
  [BUY_TYPE.DIAMOND]: payWith(EnumItemId.Diamond),
  [BUY_TYPE.GOLD]: payWith(EnumItemId.Gold),
  [BUY_TYPE.CASH]: payForReal,
};

/** Ways to pay that ignore hurried taps. */
const precious: readonly BUY_TYPE[] = [BUY_TYPE.DIAMOND, BUY_TYPE.CASH];

export async function pay(type: BUY_TYPE, payment: Payment): Promise<boolean> {
  const way = ways[type];
  if (precious.includes(type) && root.touches.isHurried) return false;
  // Ignore quick further taps: one tap pays once, and the button may show another price afterwards.
  root.touches.spendTap();
  if (way) return way(payment);
  MDebug.error(`there is no way of paying ${type}`);
  return false;
}

/**
 * Returns whether a purchase with real money was paid, and shows a message if not. After a hurried tap there is no message, because no
 * payment was started.
 */
export async function whetherPaid(payment: Promise<boolean> | false): Promise<boolean> {
  const { isHurried } = root.touches;
  const paid = await payment;
  if (!paid && !isHurried) features.tips?.showBuoyancyTips('lang_purchasefail');
  return paid;
}

/** Takes an amount of a currency if the player has it, and returns whether it was taken. */
export function take(currency: number, amount: number): boolean {
  const common = CommonManager.ins;
  if (!common.checkCoinItemCostEnough(currency, amount)) return false;
  if (amount) common.removeCoinItem(currency, amount);
  return true;
}

function watchVideo({ videoType, videoDetail }: Payment): Promise<boolean> {
  return new Promise((resolve) => {
    const watched = (): void => {
      features.tips?.showBuoyancyTips('lang_tips11');
      resolve(true);
    };
    if (features.sdk) features.sdk.showVideo(pay, watched, () => resolve(false), videoType, videoDetail);
    else resolve(false);
  });
}

async function payForReal({ amount, goodsId }: Payment): Promise<boolean> {
  if (goodsId === undefined || !features.purchases) return false;
  const paid = Boolean(await features.purchases.checkAndBuy(goodsId, amount));
  if (paid) UserManager.ins.addUserPurchseValue(goodsId);
  return paid;
}
