import { features } from '../../core/features';
import { serverTime } from '../../core/server_time';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import { TipsManager } from '../../ui/tips_manager';
import type { Callback } from '../base_sdk';
import { returnToGame } from './after_video';
import { StoreShell } from './store_shell';

const day = 86_400_000;
/** Milliseconds after which the game tells the shell to stop the video. The player then gets no message about a missing video. */
const patience = 10_000;
/** Number of videos on the first day that is reported to the attribution service. */
const keenPlayer = 9;

/** Common parts of the Android and iOS shells for foreign markets: videos, attribution and services of the device. */
export abstract class ForeignShell extends StoreShell {
  /** Message when there is no video. */
  protected abstract readonly noVideo: string;

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    const request = { mayTell: true };
    const stop = (): void => {
      request.mayTell = false;
      this.bridge.call(this.named('stopVideo'));
    };
    timers.once(patience, request, stop);
    SoundManager.ins.PauseMusic();
    this.bridge.listen(
      (answer) => {
        timers.clear(request, stop);
        returnToGame();
        const tip = { '-1': this.noVideo, '0': 'lang_1198' }[String(answer)];
        if (tip && request.mayTell) TipsManager.ins.showBuoyancyTips(tip);
        (Number(answer) === 1 ? succ : fail)?.call(thisObj);
      },
      this.named('LoadFbRewardVideo'),
      '',
    );
    this.bridge.listen((revenue) => this.recordAd(revenue), 'recordAD');
  }

  /** Records the earnings of an ad. The answer has the revenue, network, slot, form and currency. */
  private recordAd(answer: unknown): void {
    if (!Array.isArray(answer) || !answer[0]) return;
    const [revenue, network, slot, form, currency] = answer;
    const thousandth = Number(revenue) / 1000;
    const record = features.user?.record;
    if (record && thousandth > 0) record.user_ltv_value = (record.user_ltv_value ?? 0) + thousandth;
    features.business?.opAdEvent(revenue, network, slot, form, currency, serverTime());
    this.AFAdView(thousandth);
  }

  // Attribution

  AFAdView(revenue: number): void {
    this.bridge.call(this.named('TestInAdView'), String(revenue));
    const age = serverTime() - (features.user?.record.user_register_time ?? 0);
    if (features.purchases?.getWatchVideoTimes() === keenPlayer && age <= day) this.bridge.call('AfAd10');
  }

  override loginAF(): void {
    this.bridge.call('TestInLoginEvent');
    void features.server?.saveServerData();
  }

  override registerOp(): void {
    this.bridge.call('TestInRegister');
  }

  override guideCompleteAF(): void {
    const record = features.user?.record;
    if (!record || record.user_guide_complete) return;
    record.user_guide_complete = true;
    this.bridge.call('TestInGuideComplete');
  }

  // The device

  override getLanguage(): string {
    return String(this.bridge.call(this.named('getLanguage')) ?? '');
  }

  override async getClipboardData(): Promise<string> {
    return String((await this.bridge.ask(this.named('getClipboardData'), '')) ?? '');
  }

  override setClipboardData(text: string): void {
    this.bridge.call(this.named('setClipboardData'), text);
  }

  override openService(): void {
    this.bridge.call('openService');
  }

  override openReview(): void {
    this.bridge.listen((rated) => rated && features.operation?.setGooglePlayScoreEvent(), 'openReview');
  }
}
