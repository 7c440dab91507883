import { MDebug } from '../core/debug';
import { EnumEnergyGetType, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { serverTime } from '../core/server_time';
import { TimeManager } from '../core/time_manager';
import { Balances } from './balances';
import { logGain } from './change_log';
import { COMMON_ITEM, CurrencyAddSource } from './change_sources';
import { EnergyConfig } from './tables/energy_config';

const firstEnergy = 100;

/** Recovers energy one point at a time up to the limit, also while the game is closed. Gifts may raise it above the limit. */
export abstract class Energy extends Balances {
  /** Key of the timer for the next point. */
  readonly PowerCdFlag = 'PowerCdFlag';

  abstract readonly powerLimit: number;

  /** Seconds until one point comes back. */
  get m_resumeOnePowerTime(): number {
    return EnergyConfig.ins.getEnergCfg.time;
  }

  getPower(): number {
    return this.power;
  }

  get isPowerComplete(): boolean {
    return this.power >= this.powerLimit;
  }

  setPower(amount: number): void {
    if (!Number.isFinite(amount)) {
      MDebug.error(`energy: ${amount} is not a valid amount`);
      return;
    }
    this.setAmount(EnumItemId.Power, Math.max(amount, 0));
    features.operation?.setEneryChangeEvent();
    this.updatePower();
    this.checkPowerCD();
  }

  addMultiplePower(amount: number, _ignoreLimit = false): void {
    if (_ignoreLimit) this.setPower(this.power + amount);
    else this.setPower(Math.max(this.power, Math.min(this.power + amount, this.powerLimit)));
  }

  /** Adds one recovered point and starts the timer for the next one. */
  addPower(): void {
    if (this.isPowerComplete) return;
    this.recover(1);
    this.addPowerTimer();
    features.operation?.setEnergyGet(EnumEnergyGetType.RECOVER, 1);
    logGain(COMMON_ITEM.ENERGY, 1, CurrencyAddSource.auto);
  }

  /** Starts the timer for the next point, unless energy is full. Without `endTime`, a running timer is kept. */
  addPowerTimer(endTime?: number): void {
    if (this.isPowerComplete) return;
    if (endTime === undefined && this.nextPoint !== undefined) return;
    const end = endTime ?? serverTime() + this.period;
    // The timer can fire hours late, because hidden or suspended pages have no timers.
    const isDue = (): void => (serverTime() - end < this.period ? this.addPower() : this.catchUp(end));
    TimeManager.ins.addTimerHandler(this.PowerCdFlag, end, isDue);
  }

  checkPowerCD(): void {
    if (this.isPowerComplete) this.removePowerTimer();
  }

  removePowerTimer(): void {
    TimeManager.ins.removeTimerHandler(this.PowerCdFlag);
  }

  /** Starts the recovery again after a privilege has raised the limit. */
  openPrivilege(): void {
    this.addPowerTimer();
  }

  updatePower(): void {
    EventManager.ins.emit(EventType.UPDATE_CURRENCY + EnumItemId.Power);
  }

  /** Adds the points that came back while the game was closed or suspended. */
  calculateOfflinePower(): void {
    if (this.isPowerComplete) {
      this.removePowerTimer();
      this.updatePower();
      return;
    }
    if (this.nextPoint === undefined) this.gainOffline(this.powerLimit - this.power);
    else this.catchUp(this.nextPoint);
  }

  /** Gives a new player the initial energy. */
  protected giveFirstEnergy(): void {
    this.addMultiplePower(firstEnergy);
    logGain(COMMON_ITEM.ENERGY, firstEnergy, CurrencyAddSource.offlinePower);
  }

  private catchUp(next: number): void {
    const now = serverTime();
    const earned = now < next ? 0 : 1 + Math.floor((now - next) / this.period);
    const fitting = Math.min(earned, this.powerLimit - this.power);
    if (fitting) this.gainOffline(fitting);
    else this.updatePower();
    const due = next + fitting * this.period;
    // Wait for one period at most, even if the clock was set back.
    this.addPowerTimer(now + (Math.abs(due - now) % this.period || this.period));
  }

  /** Also raises the amount from which the counters count up, because recovered energy has no flight animation. */
  private recover(points: number): void {
    this.coinTranFristNumById[EnumItemId.Power]! += points;
    this.setPower(this.power + points);
  }

  private gainOffline(points: number): void {
    this.recover(points);
    features.operation?.setEnergyGet(EnumEnergyGetType.RECOVER, points);
    logGain(COMMON_ITEM.ENERGY, points, CurrencyAddSource.offlinePower);
  }

  private get period(): number {
    return this.m_resumeOnePowerTime * 1000;
  }

  /** Time at which the next point is due. The timer may have been saved before a restart. */
  private get nextPoint(): number | undefined {
    return TimeManager.ins.getEndTime(this.PowerCdFlag);
  }
}
