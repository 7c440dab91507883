import { startOfDay } from '../core/days';
import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { TimeManager } from '../core/time_manager';
import { timers } from '../engine/clock';
import { HttpWWW } from '../platform/http_www';
import { PanelManager } from '../ui/panel_manager';

const firstPause = 2000;
const longestPause = 60_000;

/**
 * The game's one notion of now, in milliseconds; days are those of the device's time zone. It runs on from the server's last answer,
 * whatever happens to the device's own clock. A web page without a server goes by the device.
 */
export class ServerClock {
  /** A server has told the time at least once. */
  static haveServerTime = false;
  /** A request for the time is under way, or has just failed. */
  static isGetingTime = false;
  /** From the clock that only counts on to the server's time. */
  private static offset = 0;
  private static pause = firstPause;

  /** `undefined` until a server has told the time. */
  static get curServerTime(): number | undefined {
    if (this.haveServerTime) return Math.floor(this.offset + performance.now());
    if (isPage()) return Date.now();
    this.askSoon();
    return undefined;
  }

  protected static setTime(time: number): void {
    this.offset = time - performance.now();
    this.haveServerTime = true;
    this.pause = firstPause;
    TimeManager.serverTime = time;
  }

  /** Reads the server's clock. */
  static async getServerTime(): Promise<boolean> {
    if (!Global.ins.gameServer) return false;
    const { data } = await HttpWWW.Send(`${Global.ins.gameServer}/time`);
    if (typeof data !== 'number' || !(data > 0)) return false;
    this.setTime(data);
    return true;
  }

  static updateTime(): Promise<boolean> {
    return this.getServerTime();
  }

  /** The same while the player waits. After a failure it goes on trying behind the game. */
  static async correctTime(): Promise<boolean> {
    PanelManager.inst.showLoading(undefined, false);
    const told = await this.getServerTime();
    PanelManager.inst.hideLoading();
    if (!told) this.askSoon();
    return told;
  }

  /** The midnight that ends the day. */
  static get tomorrowZeroTime1(): number {
    return new Date(this.now).setHours(24, 0, 0, 0);
  }

  static get todayZeroTime1(): number {
    return startOfDay(this.now);
  }

  /** The midnight that begins the next Monday. */
  static get nextWeekZeroTime1(): number {
    const date = new Date(this.now);
    date.setDate(date.getDate() + 8 - (date.getDay() || 7));
    return date.setHours(0, 0, 0, 0);
  }

  static get nextMonthZeroTime(): number {
    const date = new Date(this.now);
    return new Date(date.getFullYear(), date.getMonth() + 1, 1).getTime();
  }

  protected static get now(): number {
    return this.curServerTime ?? Date.now();
  }

  /** One request at a time, and each later than the last. */
  private static askSoon(): void {
    if (this.isGetingTime || !Global.ins.gameServer) return;
    this.isGetingTime = true;
    void this.updateTime().then((told) => {
      if (told) this.isGetingTime = false;
      else {
        timers.once(this.pause, this, this.askAgain);
        this.pause = Math.min(this.pause * 2, longestPause);
      }
    });
  }

  private static askAgain(): void {
    this.isGetingTime = false;
    this.askSoon();
  }
}

/** A browser's page, which needs no server. */
export function isPage(): boolean {
  return Global.ins.platformType === EnumPlatformType.Web && !Global.ins.isIOS() && !Global.ins.isAndroid();
}
