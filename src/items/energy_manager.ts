import { BUY_TYPE, EnumDiamondType, EnumEnergyGetType, EnumFreeTaskType, EnumItemId, EnumVideoType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { TimeEventType, TimeManager } from '../core/time_manager';
import type { UIObject } from '../toolkit';
import { CurrencyAddSource, CurrencyUseSource } from './change_sources';
import { ItemManager } from './item_manager';
import { onRenewal } from './record_renewal';
import { EnergyConfig, type EnergyRow } from './tables/energy_config';

@data_bind('local_energy')
export class EnergyRecord extends DataProxy {
  /** Videos left until the next reset. */
  declare buyEnergyTimes: number;
  /** Price of the next purchase in gems. */
  declare buyEnergyCost: number;
  /** Server time at which the number of videos and the price are reset. */
  declare buyEnergyRecoveTime: number;
  /** Total number of videos watched for energy. */
  declare videoBuyPowerTimes: number;
}

/** Way to buy energy: for a video (0) or for gems (1). */
export type Way = 0 | 1;
/** Cell of the recharge panel that was tapped. */
export type RechargeCell = { readonly m_loader_item?: UIObject };

const hoursBetweenResets = 12;
/** Number of icons that fly to the counter, for a video and for gems. */
const flyingIcons = [3, 10] as const;

/**
 * Sells energy for videos and gems. Until the next noon or midnight, the number of videos is limited and each purchase doubles the gem
 * price.
 */
export class EnergyManager {
  private static made: EnergyManager | undefined;
  readonly record = DataManager.inst.getDataRecorde<EnergyRecord>('local_energy');

  static get ins(): EnergyManager {
    if (!EnergyManager.made) {
      EnergyManager.made = new EnergyManager();
      EnergyManager.made.init();
    }
    return EnergyManager.made;
  }

  get energyCfg(): EnergyRow {
    return EnergyConfig.ins.getEnergCfg;
  }

  private init(): void {
    this.fill();
    onRenewal('local_energy', this, this.fill, this.addEnergyRecoveTime);
    this.addEnergyRecoveTime();
  }

  /** Resets the number of videos and the gem price. Runs at noon and midnight. */
  updateEnergyRecoveTime(): void {
    this.initEnergy();
    this.initBuyEnergyCost();
    this.initEnergyRecoveTime();
    this.addEnergyRecoveTime();
    EventManager.ins.emit(EventType.UPDATE_VIDEO_BUY_ENERGY);
    EventManager.ins.emit(EventType.UPDATE_DIAMON_BUY_ENERGY);
  }

  /** Buys energy. Its icons fly from the tapped cell to the counter. */
  async buyEnergy(way: Way, cell?: RechargeCell): Promise<void> {
    if (way === 1) await this.buyForGems(cell);
    else if (features.guide?.IsInGuide) this.give(way, EnumEnergyGetType.COMMON, cell);
    else if (this.record.buyEnergyTimes > 0) this.buyForVideo(cell);
  }

  afterBuyFly(way: Way, cell?: RechargeCell): void {
    const picture = cell?.m_loader_item;
    const item = ItemManager.inst.getItemByID(EnumItemId.Power);
    const { tips } = features;
    if (!picture || !item || !tips) return;
    const flight = tips.createFlyData(item.url, picture.localToGlobal(), item.id, null, flyingIcons[way]);
    tips.showItemFlyTips({ [item.id]: flight });
  }

  private buyForVideo(cell: RechargeCell | undefined): void {
    const watched = (): void => {
      features.freeGifts?.addTaskPro(EnumFreeTaskType.videoEnergy);
      this.record.videoBuyPowerTimes += 1;
      this.record.buyEnergyTimes = Math.max(this.record.buyEnergyTimes - 1, 0);
      this.give(0, EnumEnergyGetType.VIDEO, cell);
    };
    features.sdk?.showVideo(this, watched, undefined, EnumVideoType.videoPowerBuy, String(this.record.videoBuyPowerTimes + 1));
  }

  private async buyForGems(cell: RechargeCell | undefined): Promise<void> {
    const price = this.record.buyEnergyCost;
    const leave = (): void => features.panels?.closePanel('CommonRechargePanel');
    const paid = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.DIAMOND, price, leave, null, null, '', CurrencyUseSource.energy);
    if (!paid) return;
    features.operation?.setDiamondEvent(EnumDiamondType.BUYENERGY, price);
    this.record.buyEnergyCost *= 2;
    this.give(1, EnumEnergyGetType.DIAMOND + price, cell);
  }

  private give(way: Way, kind: string, cell: RechargeCell | undefined): void {
    const amount = way === 0 ? this.energyCfg.smallenerge : this.energyCfg.bigenerge;
    ItemManager.inst.addItem(EnumItemId.Power, amount, false, true, true, false, CurrencyAddSource.energy);
    features.operation?.setEnergyGet(kind, amount);
    EventManager.ins.emit(way === 0 ? EventType.UPDATE_VIDEO_BUY_ENERGY : EventType.UPDATE_DIAMON_BUY_ENERGY);
    this.afterBuyFly(way, cell);
  }

  private fill(): void {
    if (this.record.buyEnergyTimes === undefined) this.initEnergy();
    if (this.record.buyEnergyCost === undefined) this.initBuyEnergyCost();
    if (this.record.buyEnergyRecoveTime === undefined) this.initEnergyRecoveTime();
    this.record.videoBuyPowerTimes ??= 0;
  }

  private initEnergy(): void {
    this.record.buyEnergyTimes = this.energyCfg.videotime;
  }

  private initBuyEnergyCost(): void {
    this.record.buyEnergyCost = this.energyCfg.price;
  }

  private initEnergyRecoveTime(): void {
    this.record.buyEnergyRecoveTime = TimeManager.ins.getNextFixedTime(hoursBetweenResets);
  }

  private addEnergyRecoveTime(): void {
    TimeManager.ins.addTimerHandler(TimeEventType.BUY_ENERGY_RECOVE, this.record.buyEnergyRecoveTime, () => this.updateEnergyRecoveTime());
  }
}
