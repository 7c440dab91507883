import { BpassManager } from '../../src/battle_pass';
import { HandbookManager } from '../../src/collection';
import { CollectConfig } from '../../src/collection/collect_config';
import { EnumItemId } from '../../src/core/enums';
import { CoinManager } from '../../src/festivals';
import { CommonManager, CurrencyAddSource, EnergyManager, ItemManager, LevelManager, payReward } from '../../src/items';
import { SignManager } from '../../src/sign';
import { StoreManager } from '../../src/store/shop';
import { DailyTaskManager, SideTaskManager } from '../../src/tasks';
import { UIObject } from '../../src/toolkit';
import { outputsOf } from './outputs';
import type { Wishes } from './wishes';

/** Seconds to open a screen, claim or buy something, and leave. */
const pace = { claim: 6, buy: 5 };
/** Price of energy, in gems, above which the player prefers to wait. */
const mostForEnergy = 10;

/** Sources of rewards that need neither a purchase nor a video. Each claims a reward, and returns false if there was none. */
const givers: readonly (() => boolean | Promise<boolean>)[] = [
  signIn,
  openStall,
  takeSwapsReward,
  takeFromPass,
  takeFromFestival,
  readBook,
  runErrand,
];

export async function claim(): Promise<number | undefined> {
  for (const give of givers) if (await give()) return pace.claim;
  return undefined;
}

/** Buys energy while it is cheap. The price doubles with each purchase, until the next noon or midnight. */
export async function buyEnergy(): Promise<number | undefined> {
  const { ins: energy } = EnergyManager;
  const price = energy.record.buyEnergyCost;
  if (CommonManager.ins.power > 0 || price > mostForEnergy || !CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Diamond, price))
    return undefined;
  await energy.buyEnergy(1);
  return pace.buy;
}

function signIn(): boolean {
  const { ins: book } = SignManager;
  if (LevelManager.ins.level < book.signLimitLv || !book.checkCanGetReward()) return false;
  const turn = book.getCurMinTrun();
  book.getSignReward(book.getMinDayByTrun(turn), turn);
  return true;
}

/** Takes the free gold, gems and boxes that the shop has each day. */
function openStall(): boolean {
  const { ins: store } = StoreManager;
  if (!SideTaskManager.ins.getTaskBeanHasUnLock('1:4')) return false;
  const pack = store.getShowFreePack().find(({ id }) => store.checkFreePackFree(id));
  if (pack) {
    store.getFreePackReward(pack.id);
    return true;
  }
  const box = Object.values(store.dailyCfg).find(
    ({ id, pricenum, pricetype }) => !pricetype && !pricenum && store.getDailyGoodsNumById(id),
  );
  if (!box) return false;
  store.getDailyReward(box.id, ItemManager.inst.createItemDataByIdAndNum(box.rewardid, box.number)!, new UIObject());
  return true;
}

/** Gives the village an item that no order needs, in exchange for another one. Keeps items that give other items. */
export function swap(wishes: Wishes): number | undefined {
  const { ins: village } = DailyTaskManager;
  if (!village.checkDailyFuncOpen()) return undefined;
  const canSpare = (item: number): boolean => wishes.spare(item) > 0 && outputsOf(item).size === 0;
  const wanted = village.getUncompleteTask().find((id) => village.checkRed(id) && canSpare(village.getDemand(id)));
  return wanted !== undefined && village.completeTask(wanted) ? pace.claim : undefined;
}

function takeSwapsReward(): boolean {
  const { ins: village } = DailyTaskManager;
  if (!village.canGetSumReward()) return false;
  village.setSumReward();
  return true;
}

async function takeFromPass(): Promise<boolean> {
  const { ins: pass } = BpassManager;
  const level = pass.season?.levels.find(({ id }) => pass.isWaiting(id, 'free'));
  return level !== undefined && (await pass.getBpassReward(level.id, false)) === 1;
}

/** Claims a level of the festival. A festival that is over must be closed before the next one shows. */
function takeFromFestival(): boolean {
  const { inst: festival } = CoinManager;
  const [level] = festival.isUnlock() ? festival.toReceive() : [];
  if (!level) {
    if (festival.getCd() || !festival.checkEventTimeout()) return false;
    festival.closeEvent();
    festival.checkCoinEvent();
    return true;
  }
  festival.setReceived(level.id);
  payReward(CommonManager.ins.objToArr(level.reward), { source: CurrencyAddSource.coinEvent });
  return true;
}

function readBook(): boolean {
  const { ins: book } = HandbookManager;
  const things = CollectConfig.ins.getKeys().flatMap((chain) => book.getChainReward(chain));
  const people = book.getAllRole().filter((id) => book.claimRole(id));
  const suits = book.getAllSuitId().filter((id) => book.claimSuit(id));
  for (const thing of things) book.claimItem(thing);
  return things.length + people.length + suits.length > 0;
}

function runErrand(): boolean {
  const { ins: family } = SideTaskManager;
  const [offered] = family.getNoActivateOpenSideTaskID();
  const done = family.getHasCompleteSideOrder();
  if (offered !== undefined) family.startActivateSideTaskOrder(offered);
  else if (done !== undefined) family.getSideTaskReward(done);
  return (offered ?? done) !== undefined;
}
