import { timers } from '../../engine/clock';
import { stage } from '../../engine/stage';

/** Values of ad events: whether a video was watched to its end, the size of a banner, or the native ads that have loaded. */
export interface AdNews {
  isEnded?: boolean;
  width?: number;
  height?: number;
  adList?: readonly NativeAd[];
  errCode?: unknown;
}

/** An ad that the game draws itself. Addresses of pictures come in lists, of which only the first is used. */
export interface NativeAd {
  adId: string;
  title?: string;
  imgUrlList?: readonly string[];
  icon?: string;
  iconUrlList?: readonly string[];
}

type Listener = (news?: AdNews) => void;

/** An ad object of a host. Some hosts return promises and some don't, so calls that may fail go through `attempt`. */
export interface HostAd {
  load?(): unknown;
  show(): unknown;
  hide?(): void;
  destroy?(): unknown;
  onLoad(listener: Listener): void;
  onError(listener: Listener): void;
  onClose?(listener: Listener): void;
  onResize?(listener: Listener): void;
  style?: { left?: number; top?: number };
  reportAdShow?(ad: { adId: string }): void;
  reportAdClick?(ad: { adId: string }): void;
}

/** Runs an action and returns whether it succeeded. Hosts refuse by throwing or by a rejected promise. */
export async function attempt(action: () => unknown): Promise<boolean> {
  try {
    await action();
    return true;
  } catch {
    return false;
  }
}

export interface Play {
  /** Called when the video covers the game. */
  began?(): void;
  ended(watched: boolean): void;
  failed(): void;
}

/** A host's only object for rewarded videos. Only the latest play gets callbacks. */
export class HostVideo {
  private ad: HostAd | undefined;
  private current: Play | undefined;

  /** `loadsFirst` is for hosts that load a video for each play. The others have one ready, and load another only if it can't be shown. */
  constructor(
    private readonly create: () => HostAd,
    private readonly loadsFirst = false,
  ) {}

  prepare(): HostAd {
    if (this.ad) return this.ad;
    const ad = this.create();
    this.ad = ad;
    ad.onError(() => this.end((play) => play.failed()));
    ad.onClose?.((news) => this.end((play) => play.ended(news?.isEnded === true)));
    if (this.loadsFirst) ad.onLoad(() => this.current && void this.show(ad));
    else ad.onLoad(() => {});
    return ad;
  }

  play(play: Play): void {
    const ad = this.prepare();
    this.current = play;
    void (this.loadsFirst ? this.load(ad) : this.show(ad));
  }

  private async show(ad: HostAd): Promise<void> {
    const { current } = this;
    const again = async (): Promise<boolean> => (await attempt(() => ad.load?.())) && (await attempt(() => ad.show()));
    const shows = (await attempt(() => ad.show())) || (!this.loadsFirst && (await again()));
    if (this.current !== current) return;
    if (shows) current?.began?.();
    else this.end((play) => play.failed());
  }

  private async load(ad: HostAd): Promise<void> {
    const { current } = this;
    if (!(await attempt(() => ad.load?.())) && this.current === current) this.end((play) => play.failed());
  }

  private end(tell: (play: Play) => void): void {
    const { current } = this;
    this.current = undefined;
    if (current) tell(current);
  }
}

const renewal = 30_000;

interface BannerWays {
  create(): HostAd;
  /** Places the banner once its size is known. */
  place?(banner: HostAd, size: AdNews): void;
  /** Whether another ad is shown in place of the banner. */
  isCovered?(): boolean;
  /** `gap` is the time in milliseconds between the old banner and the new one, `hideDelay` the time until a released banner is hidden. */
  gap?: number;
  hideDelay?: number;
}

/** A host's banner. It belongs to the first screen that asks for it, and is replaced every 30 seconds. */
export class HeldBanner {
  private banner: HostAd | undefined;
  private holder: string | undefined;

  constructor(private readonly ways: BannerWays) {
    timers.loop(renewal, this, this.renew);
  }

  get isWanted(): boolean {
    return this.holder !== undefined;
  }

  /** Reserves the banner for a screen. Returns false if a screen has it already. */
  take(screen: string): boolean {
    if (this.holder !== undefined) return false;
    this.holder = screen;
    timers.clear(this, this.hideNow);
    return true;
  }

  release(screen: string): boolean {
    if (this.holder !== screen) return false;
    this.holder = undefined;
    this.hide();
    return true;
  }

  show(): void {
    if (this.banner) void attempt(() => this.banner?.show());
    else this.build();
  }

  hide(): void {
    if (this.ways.hideDelay) timers.once(this.ways.hideDelay, this, this.hideNow);
    else this.hideNow();
  }

  private hideNow(): void {
    this.banner?.hide?.();
  }

  private renew(): void {
    const { gap } = this.ways;
    const old = this.banner;
    this.forget();
    if (old && gap) timers.once(gap, this, this.build);
    else this.build();
  }

  private build(): void {
    if (this.banner) return;
    const banner = this.ways.create();
    this.banner = banner;
    banner.onLoad(() => {
      if (banner !== this.banner) return;
      if (this.isWanted && !this.ways.isCovered?.()) void attempt(() => banner.show());
      else this.hide();
    });
    banner.onResize?.((size) => size && this.ways.place?.(banner, size));
    banner.onError(() => banner === this.banner && this.forget());
  }

  private forget(): void {
    const { banner } = this;
    this.banner = undefined;
    if (banner) void attempt(() => banner.destroy?.());
  }
}

/** Places a banner in the middle of the screen's lower edge. */
export function placeBelow(banner: HostAd, { width = 0, height = 0 }: AdNews, bottom = stage.screenHeight): void {
  if (!banner.style) return;
  banner.style.left = (stage.screenWidth - width) / 2;
  banner.style.top = bottom - height;
}

/** An interstitial that is loaded before it is needed. */
export class HostInterstitial {
  private ad: HostAd | undefined;
  private onClose: (() => void) | undefined;

  constructor(private readonly create: () => HostAd) {}

  prepare(): void {
    if (this.ad) return;
    const ad = this.create();
    this.ad = ad;
    ad.onLoad(() => {});
    ad.onError(() => {
      if (this.ad === ad) this.ad = undefined;
    });
    ad.onClose?.(() => {
      const { onClose } = this;
      this.onClose = undefined;
      onClose?.();
      void attempt(() => ad.load?.());
    });
    void attempt(() => ad.load?.());
  }

  async play(onClose?: () => void): Promise<void> {
    this.prepare();
    const { ad } = this;
    this.onClose = onClose;
    if (!ad || (await attempt(() => ad.show()))) return;
    if (await attempt(() => ad.load?.())) await attempt(() => ad.show());
  }
}
