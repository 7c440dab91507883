import { EnumItemId, EnumOpState, EnumPlatformType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { serverTime } from '../core/server_time';
import { SoundManager } from '../core/sound_manager';
import { clock } from '../engine/clock';
import { PanelManager } from '../ui/panel_manager';
import type { Callback } from './base_sdk';
import { Patience } from './patience';
import type { PlatformAccess } from './platform_access';
import { VideoRequest } from './video_request';

/** Kind of the privilege that grants rewards without a video. Players get it from a battle pass. */
const noVideos = 3;

/** Seconds after which a video counts as failed. Longer than any video together with a visit to what it advertises. */
const longestVideo = 180;

const autoClickKey = 'auto_click_time';

/** Gives rewards for videos. Players can use a card or a ticket instead, and are sometimes offered these first. */
export class RewardedVideos {
  /** Server time when an ad was last shown or a video's reward was last given. */
  lastInterAdTime: number | undefined;
  /** How often a card or tickets were offered since the start of the game. */
  private _adPopTimes = 0;

  constructor(private readonly platform: PlatformAccess) {}

  /** Gives the reward for a video, a ticket or a card, and calls one of the callbacks. `source` and `fID` are for the analytics. */
  showVideo(thisObj: unknown, succ: Callback, fail?: Callback, source?: unknown, fID?: unknown): void {
    const request = new VideoRequest(thisObj, succ, fail, source, fID);
    if (features.bag?.inTrial()) this.grant(request);
    else if (tickets() > 0) this.askForTicket(request);
    else if (!this.mayOffer()) this.showVideo1(request);
    else if (this._adPopTimes === 0) this.popMonthCardOrAdCardUI(true, request);
    else if (this._adPopTimes === 1 && features.user?.record.daily_login_times === 1) this.popMonthCardOrAdCardUI(false, request);
    else this.showVideo1(request);
  }

  /** Lets the player choose between a ticket and the video. */
  popAdTicketsUseUI(thisObj: unknown, succ: Callback, fail?: Callback, source?: unknown, fID?: unknown): void {
    this.askForTicket(new VideoRequest(thisObj, succ, fail, source, fID));
  }

  private mayOffer(): boolean {
    const { gifts, levels } = features;
    return Global.openPurchase() && gifts !== undefined && (levels?.level ?? 1) >= gifts.exclusiveLevel;
  }

  private popMonthCardOrAdCardUI(withTickets: boolean, request: VideoRequest): void {
    this._adPopTimes += 1;
    const { store, gifts } = features;
    const useTicket = (): void => this.askForTicket(request);
    const play = (): void => this.showVideo1(request);
    const offerTickets = (): void => {
      if (withTickets && gifts?.openAdTicketsPackUI) gifts.openAdTicketsPackUI(useTicket, play);
      else play();
    };
    if (store?.checkMonthlyCardDailyGet()) {
      PanelManager.inst.openPanel('tipView', 'MonthlyCardGetPanel', { panelData: [useTicket] });
    } else if (store?.checkMonthlyCardHaveBuy() || !store?.openMonthCardUI) offerTickets();
    else store.openMonthCardUI(useTicket, offerTickets);
  }

  private askForTicket(request: VideoRequest): void {
    if (tickets() < 1) {
      this.showVideo1(request);
      return;
    }
    let chosen = false;
    const choose = (action: () => void) => () => {
      chosen = true;
      action();
    };
    const panelData = [choose(() => this.grant(request)), choose(() => this.showVideo1(request))];
    const onCloseHandler = (): void => {
      if (!chosen) request.fail();
    };
    PanelManager.inst.openPanel('tipView', 'CommonAdTicketsUsePanel', { panelData, onCloseHandler });
  }

  private showVideo1(request: VideoRequest): void {
    closeFlights();
    request.report(EnumOpState.start);
    if (this.countsAsWatched()) {
      this.succeed(request);
      return;
    }
    const { platformSDK } = this.platform;
    if (!platformSDK) {
      request.fail();
      return;
    }
    const begin = serverTime();
    const autoClick = Number(LocalStorage.getItem(autoClickKey));
    const patience = new Patience(longestVideo, () => ended(false));
    const ended = (watched: boolean): void => {
      patience.end();
      giveBack();
      closeFlights();
      // Extends a running automatic clicker by the length of the video, because it stops meanwhile.
      if (autoClick > serverTime()) LocalStorage.setItem(autoClickKey, autoClick + serverTime() - begin);
      if (watched) {
        features.operation?.setFreeStep('ad_succ_t1');
        if (this.succeed(request)) features.purchases?.addWatchVideoTimes();
      } else if (request.fail()) request.report(EnumOpState.fail);
    };
    PanelManager.inst.showLoading();
    const answer = (watched: boolean) => () => ended(watched);
    platformSDK.playVideo(request, answer(true), answer(false), 'ad_');
  }

  /** Whether the player gets the reward without a video: on web pages, on ByteDance's host, or with the privilege. */
  private countsAsWatched(): boolean {
    const { platformType } = Global.ins;
    const isPage = platformType === EnumPlatformType.Web && !Global.ins.isIOS();
    return isPage || platformType === EnumPlatformType.TT || (features.privileges?.getPrivilegeUpNum(noVideos) ?? 0) !== 0;
  }

  private succeed(request: VideoRequest): boolean {
    if (!this.grant(request)) return false;
    request.report(EnumOpState.success);
    features.user?.addUserVideoValue(1);
    EventManager.ins.emit(EventType.ADD_ACCRUED_VIDEO_TIMES);
    return true;
  }

  private grant(request: VideoRequest): boolean {
    const record = features.purchases?.record;
    if (record) record.day_video = true;
    this.lastInterAdTime = serverTime();
    return request.succeed();
  }
}

/** Resumes the game after a video. Adapters do the same when the host answers, but a host may never answer. */
function giveBack(): void {
  if (clock.paused) clock.paused = false;
  PanelManager.inst.hideLoading();
  SoundManager.ins.ResumeMusic();
}

function closeFlights(): void {
  if (PanelManager.inst.isShowing('CommonReward')) PanelManager.inst.closePanel('CommonReward');
}

function tickets(): number {
  return features.common?.getCoinItemNumById(EnumItemId.AdTickets) ?? 0;
}
