import { enterFeature, features } from '../../core/features';
import { Global } from '../../core/global';
import { hostId } from '../host_ids';

interface ReportingHost {
  reportUserBehaviorBranchAnalytics?(report: { branchId: string; branchDim: string; eventType: number }): void;
}

const second = 1000;
const reports = 30;

/** Reports to WeChat how long new players stay, once a second for the first 30 seconds. */
export class WxScene {
  private static made: WxScene | undefined;

  private readonly sdk = (globalThis as { wx?: ReportingHost }).wx;
  private timeKey: ReturnType<typeof setInterval> | undefined;

  static get ins(): WxScene {
    WxScene.made ??= new WxScene();
    return WxScene.made;
  }

  startTimer(): void {
    let seconds = 0;
    this.stopTimer();
    this.timeKey = setInterval(() => {
      seconds += 1;
      if (seconds === reports) this.stopTimer();
      this.gameStayTimes(seconds);
    }, second);
  }

  stopTimer(): void {
    clearInterval(this.timeKey);
  }

  private gameStayTimes(times: number): void {
    if (!Global.ins.newUser) return;
    const eventType = features.guide?.record.guideComplete.length ? 2 : 1;
    this.sdk?.reportUserBehaviorBranchAnalytics?.({ branchId: hostId('wx-stay-branch'), branchDim: String(times), eventType });
  }
}

declare module '../../core/features' {
  interface Features {
    stay?: WxScene;
  }
}

enterFeature('stay', () => WxScene.ins);
