import { PanelManager } from '../../ui/panel_manager';
import type { BaseSDK } from '../base_sdk';
import { attempt, type HostAd, type NativeAd } from './host_ads';

/** 0 a banner at the edge of the screen, 1 an interstitial over it. */
export type NativeAdKind = 0 | 1;

/** The panel tells a tap to the adapter. */
export interface NativeAdHost extends BaseSDK {
  reportNativeClick(kind: NativeAdKind, adId: string): void;
}

/** A place for ads that the game draws itself. Of what a load brings only the first ad is shown. */
export class NativeAdSlot {
  wanted = false;
  private ad: HostAd | undefined;
  private list: readonly NativeAd[] = [];
  /** Several loads may be under way; the first answer does for all. */
  private awaited = false;

  constructor(
    private readonly create: () => HostAd,
    /** An ad has come while one was wanted. */
    private readonly arrived: (ad: NativeAd) => void,
    /** Some hosts want a new object for every load. */
    private readonly anew = false,
  ) {}

  /** What could be shown at once. */
  get ready(): NativeAd | undefined {
    return this.list[0]?.imgUrlList ? this.list[0] : undefined;
  }

  load(): void {
    this.list = [];
    if (this.anew) this.forget();
    this.ad ??= this.make();
    this.ask();
  }

  /** Once more, without forgetting what is there. */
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
