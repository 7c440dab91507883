import { EnumEnergyGetType, EnumItemId, EnumOpState } from '../../core/enums';
import { enterFeature, features } from '../../core/features';
import { DataManager } from '../../core/records';
import { serverTime } from '../../core/server_time';
import { BIManager } from './bi_manager';
import type { OperationRecord } from './operation_record';
import './operation_record';
import { chooseSink, withoutErrors } from './sink';

const { Gold, Diamond, Power, Star } = EnumItemId;
type Part = unknown;

/**
 * Reports events of the game to the analytics. An event has a name and a step: parts joined by "_", which mostly begin with the days since
 * the registration and the minutes played today. Some events are also reported through `BIManager`.
 */
export class OpManager {
  private static made: OpManager | undefined;

  readonly record = DataManager.inst.getDataRecorde<OperationRecord>('local_operation');
  private readonly send = withoutErrors(chooseSink());

  static get ins(): OpManager {
    OpManager.made ??= new OpManager();
    return OpManager.made;
  }

  umDot(name: string, param: { step: string }): void {
    this.send(name, param);
  }

  /** Reports a milestone, which has only a name. */
  setFreeStep(name: string, _flag?: boolean): void {
    this.send(name);
  }

  /** Reports that the player has rated the game. */
  setGooglePlayScoreEvent(): void {
    this.send('score_1');
  }

  buyItemEvent(item: number): void {
    this.send(`buyItem_${item}`);
  }

  getDotTimeStr(): string {
    return `${days()}_${features.user?.dailyOnlineMin ?? 0}`;
  }

  private count(name: string, ...parts: Part[]): void {
    this.send(name, { step: parts.join('_') });
  }

  private countInTime(name: string, ...parts: Part[]): void {
    this.count(name, this.getDotTimeStr(), ...parts);
  }

  // Videos and purchases

  setVideoEvent(videoType: unknown, sequenceId: unknown, state: number): void {
    if (isAbsent(videoType) || isAbsent(sequenceId) || state !== EnumOpState.success) return;
    this.countInTime('adsuc', videoType);
    BIManager.inst.opAdSuc(serverTime(), videoType);
  }

  /** State 0: the purchase has begun, 1: it is paid, 2: it has failed. The price is in US cents. */
  setPurchaseEvent(goodsId: number | string, state: 0 | 1 | 2, price: number): void {
    if (state !== 1) return;
    this.countInTime('purchase', goodsId, price);
    BIManager.inst.opPurchase(price, 'USD', goodsId, serverTime());
  }

  /** Reports the number of interstitials. */
  setAdInsertEvent(_source: number): void {
    BIManager.inst.opInsertNum(serverTime(), features.user?.insert_num ?? 0);
  }

  // Currencies

  setCoinGetEvent(kind: unknown, amount: number): void {
    BIManager.inst.opGoldGet(serverTime(), kind, amount);
    this.setGoldChangeEvent(true);
  }

  setGoldCostEvent(kind: unknown, amount: number): void {
    this.countInTime('goldcost', kind, amount);
    BIManager.inst.opGoldCost(serverTime(), kind, amount);
    this.setGoldChangeEvent(true);
  }

  setGoldChangeEvent(recorded = false): void {
    if (recorded) BIManager.inst.opGoldRemaind(serverTime(), held(Gold));
    this.countInTime('goldremaind', payer(), held(Gold));
  }

  setGemGetEvent(kind: unknown, amount: number): void {
    this.countInTime('gemget', kind, amount);
    BIManager.inst.opGemGet(serverTime(), kind, amount);
    this.setGemChangeEvent(true);
  }

  setDiamondEvent(kind: unknown, amount: number): void {
    this.countInTime('gemcost', kind, amount);
    BIManager.inst.opGemCost(serverTime(), kind, amount);
    this.setGemChangeEvent(true);
  }

  setGemChangeEvent(recorded = false): void {
    if (recorded) BIManager.inst.opGemRemaind(serverTime(), held(Diamond));
    this.countInTime('gemremaind', payer(), held(Diamond));
  }

  /** Ignores energy that has recovered by itself. */
  setEnergyGet(kind: unknown, amount: number): void {
    if (kind === EnumEnergyGetType.RECOVER) return;
    this.countInTime('energyget', kind, amount);
    BIManager.inst.opEnergyGet(serverTime(), kind, amount);
  }

  setEneryChangeEvent(): void {
    this.countInTime('eneryremaind', payer(), held(Power));
  }

  setGetStarEvent(amount: number, kind: unknown): void {
    this.countInTime('star', kind, amount);
  }

  setStarChangeEvent(): void {
    this.countInTime('remainingstars', payer(), held(Star));
  }

  // Progress of the player

  setGuideEvent(step: number | string): void {
    this.count('guideStep', step);
  }

  setLevelEvent(): void {
    const level = features.levels?.level ?? 1;
    this.countInTime('level', payer(), level);
    BIManager.inst.opLevel(serverTime(), payer(), level);
  }

  setUserActionValueEvent(): void {
    this.count('value', days(), features.user?.actionValue ?? 0);
  }

  /** Task 0: the chapter was opened, 99: its reward was taken. */
  setMainStoryEvent(chapter: number, task: number): void {
    this.countInTime('mainstory', payer(), chapter, task);
    BIManager.inst.opMainStory(serverTime(), payer(), chapter, task);
  }

  /** State 0: the order was opened, 1: it is done. */
  setMainOrderEvent(order: number, state: 0 | 1): void {
    this.countInTime('mainorder', order, state);
    BIManager.inst.opMainOrder(serverTime(), order, state);
  }

  /** The step has the number of openings of the first event, also for orders of the second. */
  setSubOrderEvent(order: number, state: 0 | 1): void {
    this.count(`mainorder_${features.subsidiary?.eventId}`, order, state, partyOpenings());
  }

  setSubLevelEvent(): void {
    const { subsidiary } = features;
    this.countInTime(`level_${subsidiary?.eventId}`, partyOpenings(), subsidiary?.getNowLvl(1) ?? 0);
  }

  /** Kind 0: the royal challenge has opened, 1: it is won. */
  setLimitSubsidiaryEvent(kind: 0 | 1): void {
    this.count('subsidiary', days(), kind);
  }

  /** Task "00": the errand has opened, "11": it was taken on, otherwise the id of the finished task. */
  setSideTaskEvent(errand: number, task: number | string): void {
    this.countInTime('sidetask', payer(), errand, task);
  }

  /** Reports that all tasks of the day are done. */
  setDailyTaskEvent(): void {
    this.countInTime('dailytask');
  }

  setFestivalEvent(): void {
    const { coinEvent } = features;
    this.countInTime('festival', coinEvent?.getNowLvl() ?? 0, coinEvent?.getNowOpenEventId() ?? -1);
  }

  // Shops and offers

  setMainStoreEvent(buyKind: 0 | 1, id: number): void {
    this.countInTime('store', buyKind, id);
  }

  setSubStoreEvent(buyKind: 0 | 1, id: number): void {
    this.countInTime('store1', buyKind, id);
  }

  /** Reports that a piece was bought in the mall for clothes. */
  setClothMallBuyEvent(cloth: number): void {
    this.countInTime('clothmall', cloth);
  }

  /** State 0: the item is on offer, 1: it was bought. */
  setLimitDiscountGoodsEvent(item: number, state: 0 | 1, price: number): void {
    this.countInTime('salestoregoods', item, state, price);
  }

  /** Reports the number of cards in a paid draw. */
  setDrawCardEvent(cards: number): void {
    this.count('drawcard', days(), cards);
  }

  setBpassBuyEvent(): void {
    const { bpass } = features;
    this.countInTime('battlepass', bpass?.passLv ?? 0, bpass?.record.bpassID ?? 0);
    BIManager.inst.opBattlePass(serverTime(), bpass?.passLv ?? 0);
  }

  setBpassLvUpEvent(): void {
    const { bpass } = features;
    BIManager.inst.opBattlePassLv(serverTime(), bpass?.checkCurBpassHasBuy() ? 1 : 0, bpass?.passLv ?? 0);
  }
}

function isAbsent(value: unknown): boolean {
  return value === undefined || value === null || value === '';
}

function days(): number {
  return features.user?.createDays ?? 0;
}

/** Returns 1 for players who have ever paid. */
function payer(): 0 | 1 {
  return features.purchases?.getUserPurchaseType ?? 0;
}

function held(currency: number): number {
  return features.common?.getCoinItemNumById(currency) ?? 0;
}

function partyOpenings(): number {
  return features.subsidiary?.getOpenTimes(1) ?? 0;
}

declare module '../../core/features' {
  interface Features {
    operation?: OpManager;
  }
}

enterFeature('operation', () => OpManager.ins);
