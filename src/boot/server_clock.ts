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
class ServerClock {
  /** A server has told the time at least once. */
  haveServerTime = false;
  /** A request for the time is under way, or has just failed. */
  isGetingTime = false;
  /** From the clock that only counts on to the server's time. */
  private offset = 0;
  private pause = firstPause;

  /** `undefined` until a server has told the time. */
  get curServerTime(): number | undefined {
    if (this.haveServerTime) return Math.floor(this.offset + performance.now());
    if (isPage()) return Date.now();
    this.askSoon();
    return undefined;
  }

  setTime(time: number): void {
    this.offset = time - performance.now();
    this.haveServerTime = true;
    this.pause = firstPause;
    TimeManager.serverTime = time;
  }

  /** Reads the server's clock. */
  async getServerTime(): Promise<boolean> {
    if (!Global.ins.gameServer) return false;
    const { data } = await HttpWWW.Send(`${Global.ins.gameServer}/time`);
    if (typeof data !== 'number' || !(data > 0)) return false;
    this.setTime(data);
    return true;
  }

  updateTime(): Promise<boolean> {
    return this.getServerTime();
  }

  /** The same while the player waits. After a failure it goes on trying behind the game. */
  async correctTime(): Promise<boolean> {
    PanelManager.inst.showLoading(undefined, false);
    const told = await this.getServerTime();
    PanelManager.inst.hideLoading();
    if (!told) this.askSoon();
    return told;
  }

  /** The midnight that ends the day. */
  get tomorrowZeroTime1(): number {
    return new Date(this.now).setHours(24, 0, 0, 0);
  }

  get todayZeroTime1(): number {
    return startOfDay(this.now);
  }

  /** The midnight that begins the next Monday. */
  get nextWeekZeroTime1(): number {
    const date = new Date(this.now);
    date.setDate(date.getDate() + 8 - (date.getDay() || 7));
    return date.setHours(0, 0, 0, 0);
  }

  get nextMonthZeroTime(): number {
    const date = new Date(this.now);
    return new Date(date.getFullYear(), date.getMonth() + 1, 1).getTime();
  }

  get now(): number {
    return this.curServerTime ?? Date.now();
  }

  /** One request at a time, and each later than the last. */
  private askSoon(): void {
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

  private askAgain(): void {
    this.isGetingTime = false;
    this.askSoon();
  }
}

export const serverClock = new ServerClock();

/** A browser's page, which needs no server. */
export function isPage(): boolean {
  return Global.ins.platformType === EnumPlatformType.Web && !Global.ins.isIOS() && !Global.ins.isAndroid();
}
