import { after, outcomeOf, type Script } from './script';

type Event = 'load' | 'error' | 'close' | 'resize';
type Listener = (news?: object) => void;

/** Imitates a host's ad object: loads, shows and hides an ad, and notifies its listeners. */
class ScriptedAd {
  readonly style: { left?: number; top?: number } = {};
  shown = false;
  private readonly listeners: Record<Event, Set<Listener>> = { load: new Set(), error: new Set(), close: new Set(), resize: new Set() };

  onLoad = (listener: Listener): void => void this.listeners.load.add(listener);
  onError = (listener: Listener): void => void this.listeners.error.add(listener);
  onClose = (listener: Listener): void => void this.listeners.close.add(listener);
  onResize = (listener: Listener): void => void this.listeners.resize.add(listener);

  async load(): Promise<void> {
    this.tell('load');
  }

  async show(): Promise<void> {
    this.shown = true;
  }

  hide(): void {
    this.shown = false;
  }

  async destroy(): Promise<void> {
    this.hide();
    for (const listeners of Object.values(this.listeners)) listeners.clear();
  }

  tell(event: Event, news?: object): void {
    for (const listener of [...this.listeners[event]]) listener(news);
  }
}

const forever = new Promise<never>(() => {});

/** Rewarded video, which must be loaded again before each show. */
export class ScriptedVideo extends ScriptedAd {
  private loaded = false;

  constructor(private readonly script: Script) {
    super();
  }

  override async load(): Promise<void> {
    if (this.script.video === 'no answer') return forever;
    await new Promise<void>((resolve) => after(this.script, resolve));
    if (this.script.video === 'none') {
      this.tell('error', { errMsg: 'no video' });
      throw new Error('no video');
    }
    this.loaded = true;
    this.tell('load');
  }

  override async show(): Promise<void> {
    if (this.script.video === 'no answer') return forever;
    if (!this.loaded) throw new Error('not loaded');
    this.loaded = false;
    void this.play();
  }

  private async play(): Promise<void> {
    const outcome = await outcomeOf(this.script.video, 'watched');
    if (outcome === 'watched' || outcome === 'closed early') {
      after(this.script, () => this.tell('close', { isEnded: outcome === 'watched' }));
    }
  }
}

/** Banner or other picture ad, which loads by itself. */
export class ScriptedPicture extends ScriptedAd {
  constructor(script: Script, size?: { width: number; height: number }) {
    super();
    after(script, () => {
      this.tell('load');
      if (size) this.tell('resize', size);
    });
  }
}

/** Interstitial, which the player closes immediately. */
export class ScriptedInterstitial extends ScriptedAd {
  constructor(private readonly script: Script) {
    super();
  }

  override async show(): Promise<void> {
    await super.show();
    after(this.script, () => {
      this.hide();
      this.tell('close');
    });
  }
}

/** Ad that the game draws itself, with a list of the views and taps that the game reports. */
export class ScriptedNativeAd extends ScriptedAd {
  readonly reports: string[] = [];
  private count = 0;

  constructor(
    private readonly script: Script,
    private readonly unit: string,
  ) {
    super();
  }

  override async load(): Promise<void> {
    if (!this.unit) throw new Error('no unit');
    after(this.script, () => {
      this.count += 1;
      const imgUrlList = ['res/resource/emoji/umbrella.png'];
      this.tell('load', { adList: [{ adId: `${this.unit}-${this.count}`, title: 'Knit your own umbrella', imgUrlList }] });
    });
  }

  reportAdShow = ({ adId }: { adId: string }): void => void this.reports.push(`shown ${adId}`);
  reportAdClick = ({ adId }: { adId: string }): void => void this.reports.push(`tapped ${adId}`);
}
