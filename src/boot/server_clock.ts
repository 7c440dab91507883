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
 * Provides the current time in milliseconds. Days are those of the device's time zone. The clock continues from the server's last answer,
 * even if the device's own clock changes. A web page without a server uses the device's clock.
 */
class ServerClock {
  /** Whether the server has sent the time at least once. */
  haveServerTime = false;
  /** Whether a request for the time is running, or waits for the next try after a failure. */
  isGetingTime = false;
  /** Difference between the server's time and `performance.now()`, in milliseconds. */
  private offset = 0;
  private pause = firstPause;

  /** Undefined until the server has sent the time, except on web pages. */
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

  /** Reads the server's clock, and returns whether it has answered. */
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

  /** Reads the server's clock while a mask blocks the screen. After a failure, tries again in the background. */
  async correctTime(): Promise<boolean> {
    PanelManager.inst.showLoading(undefined, false);
    const told = await this.getServerTime();
    PanelManager.inst.hideLoading();
    if (!told) this.askSoon();
    return told;
  }

  /** Midnight at the end of the current day. */
  get tomorrowZeroTime1(): number {
    return new Date(this.now).setHours(24, 0, 0, 0);
  }

  get todayZeroTime1(): number {
    return startOfDay(this.now);
  }

  /** Midnight at which the next Monday begins. */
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

  /** Asks for the server's time. Sends one request at a time, with longer pauses after each failure. */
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

/** Checks whether the game runs on a web page, which needs no server. */
export function isPage(): boolean {
  return Global.ins.platformType === EnumPlatformType.Web && !Global.ins.isIOS() && !Global.ins.isAndroid();
}
