import { timers } from '../../engine/clock';
import { stage } from '../../engine/stage';

/** How a video was closed; the size that a banner got; what native ads have come. */
export interface AdNews {
  isEnded?: boolean;
  width?: number;
  height?: number;
  adList?: readonly NativeAd[];
  errCode?: unknown;
}

/** An ad that the game draws itself. Addresses of pictures come in lists, and the first one counts. */
export interface NativeAd {
  adId: string;
  title?: string;
  imgUrlList?: readonly string[];
  icon?: string;
  iconUrlList?: readonly string[];
}

type Listener = (news?: AdNews) => void;

/** An ad as all hosts make them. Each has its own way of failing, so what may be a promise is treated as one. */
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

/** A host may refuse by throwing or by a promise that fails. */
export async function attempt(action: () => unknown): Promise<boolean> {
  try {
    await action();
    return true;
  } catch {
    return false;
  }
}

export interface Play {
  /** The video covers the game. */
  began?(): void;
  ended(watched: boolean): void;
  failed(): void;
}

/** A host's one object for rewarded videos. Only the latest play hears of it. */
export class HostVideo {
  private ad: HostAd | undefined;
  private current: Play | undefined;

  /** Some hosts load a video for each play; the others have one ready, and load when they haven't. */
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
  /** Where a banner goes once its size is known. */
  place?(banner: HostAd, size: AdNews): void;
  /** Something else shows in its place. */
  isCovered?(): boolean;
  /** Milliseconds between the old banner and the new one, and until a banner goes that nobody wants any more. */
  gap?: number;
  hideDelay?: number;
}

/** A host's banner. It belongs to the screen that asked first, and is made anew every half minute. */
export class HeldBanner {
  private banner: HostAd | undefined;
  private holder: string | undefined;

  constructor(private readonly ways: BannerWays) {
    timers.loop(renewal, this, this.renew);
  }

  get isWanted(): boolean {
    return this.holder !== undefined;
  }

  /** Answers whether this screen got it. */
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

/** In the middle of the screen's lower edge. */
export function placeBelow(banner: HostAd, { width = 0, height = 0 }: AdNews, bottom = stage.screenHeight): void {
  if (!banner.style) return;
  banner.style.left = (stage.screenWidth - width) / 2;
  banner.style.top = bottom - height;
}

/** One interstitial, loaded before it is needed. */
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
