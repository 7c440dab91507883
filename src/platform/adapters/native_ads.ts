import { PanelManager } from '../../ui/panel_manager';
import type { BaseSDK } from '../base_sdk';
import { attempt, type HostAd, type NativeAd } from './host_ads';

/** 0 for a banner at the edge of the screen, 1 for an interstitial over it. */
export type NativeAdKind = 0 | 1;

/** An adapter to which taps on native ads are reported. */
export interface NativeAdHost extends BaseSDK {
  reportNativeClick(kind: NativeAdKind, adId: string): void;
}

/** Loads native ads, which the game draws itself. Only the first ad of each load is shown. */
export class NativeAdSlot {
  wanted = false;
  private ad: HostAd | undefined;
  private list: readonly NativeAd[] = [];
  /** True until the first answer after a request. Several loads may be in progress, and further answers are ignored. */
  private awaited = false;

  constructor(
    private readonly create: () => HostAd,
    /** Called when an ad has loaded while one was wanted. */
    private readonly arrived: (ad: NativeAd) => void,
    /** Whether each load needs a new ad object, as on some hosts. */
    private readonly anew = false,
  ) {}

  /** An ad that can be shown at once. */
  get ready(): NativeAd | undefined {
    return this.list[0]?.imgUrlList ? this.list[0] : undefined;
  }

  load(): void {
    this.list = [];
    if (this.anew) this.forget();
    this.ad ??= this.make();
    this.ask();
  }

  /** Loads again, but keeps the ads that are there. */
  ask(): void {
    this.awaited = true;
    void attempt(() => this.ad?.load?.());
  }

  reportShow({ adId }: NativeAd): void {
    this.ad?.reportAdShow?.({ adId });
  }

  reportClick(adId: string): void {
    this.ad?.reportAdClick?.({ adId });
    this.list = [];
  }

  private make(): HostAd {
    const ad = this.create();
    ad.onLoad((news) => {
      if (ad !== this.ad || !this.awaited) return;
      this.awaited = false;
      this.list = news?.adList ?? this.list;
      const [first] = this.list;
      if (this.wanted && first) this.arrived(first);
    });
    ad.onError(() => {});
    return ad;
  }

  private forget(): void {
    const { ad } = this;
    this.ad = undefined;
    if (ad) void attempt(() => ad.destroy?.());
  }
}

export function openNativeAd(
  { adId, title = '', imgUrlList, icon = '' }: NativeAd,
  adapter: NativeAdHost,
  closed: () => void,
  reload: () => void,
  kind: NativeAdKind,
  position = 0,
): void {
  const panelData = [imgUrlList?.[0] ?? icon, title, adId, adapter, closed, reload, kind, position];
  PanelManager.inst.openPanel('banner', 'CommonOpNativePanel', { panelData });
}

export function closeNativeAds(): void {
  if (PanelManager.inst.isShowing('CommonOpNativePanel')) PanelManager.inst.closePanel('CommonOpNativePanel', false);
}
