import { storage } from '../engine/storage';
import { currentDeployment, developmentLetters, type LetterPair } from './deployment';
import { EnumPlatformType, GameConfig } from './enums';
import { config, type PlatformSettings, type PlatformWord } from './platform_settings';
import type { SafeArea, Size } from './safe_area';

/** What a native shell tells of its device, in the order of its answer. */
export interface SystemInfo {
  channel: string;
  mac: string;
  system: string;
  phoneLanguage: string;
  phoneModel: string;
  ADID: string;
  GADID: string;
  country: string;
  st: string;
  ct: string;
}

/** When the ads of one kind may show. */
export interface AdCfg {
  /** Seconds after the login. */
  loginwait: number;
  /** Seconds of play a day, and those on the day of the registration. */
  daywait: number;
  newwait: number;
  /** The status bands that are covered; a band's place in this list is its place in the two lists below. */
  statusID: string[];
  /** "spending type:seconds" between two ads, joined by commas. */
  wait: string[];
  /** "spending type:flag", joined by commas; 0 forbids. */
  behavior: string[];
}

/** The one record of where the game runs, and of the facts of this run that many features ask for. */
export class Global {
  private static instance: Global | undefined;

  /** Opens paid purchases on the web page. */
  static webPurchase = true;
  static systemInfo: SystemInfo = {
    channel: '',
    mac: '',
    system: '',
    phoneLanguage: '',
    phoneModel: '',
    ADID: '',
    GADID: '',
    country: '',
    st: '',
    ct: '',
  };

  platformType: EnumPlatformType = EnumPlatformType.Web;
  /** The host's own API object; a web page and a native shell have none. */
  platformInst: unknown;
  cfg: PlatformSettings = config.web;
  /** "china" marks a domestic native build. */
  channel = 'gp';
  /** The language that the device reports. */
  language: string | undefined;

  designSize: Size = { width: GameConfig.width, height: GameConfig.height };
  stageSize: Size = this.designSize;
  safeArea: SafeArea | undefined;
  safeX = 0;
  safeY = 0;
  safeWidth: number = GameConfig.width;
  safeHeight: number = GameConfig.height;

  /** The game has started after login and loading. */
  loadComplete = false;
  /** 1 on the day of the registration, 2 afterwards. */
  newbieType: 1 | 2 = 1;
  newUser = false;
  H5Token: string | undefined;
  tokenRefreshTime: number | undefined;
  LoginSession: string | undefined;
  /** The key that the save is enciphered with. */
  SercretCode: string | undefined;
  hwUserId: string | undefined;
  /** Accounts of others that lead to this player. */
  bindMsg: { facebook?: unknown; googleplay?: unknown; apple?: unknown } | undefined;
  /** By kind of ad: 1 banner, 2 interstitial. */
  adCfg: Readonly<Record<number, AdCfg>> | undefined;
  saveUserEvent = false;
  isTester = false;
  exchange = false;
  User_name: string | undefined;
  User_head: string | undefined;
  /** The kind of login last written in this run. */
  curLoginType: number | undefined;

  showPrivacy = true;
  showAdCtrl = false;
  needLocation = false;
  /** No extra interstitials in this place. */
  isLockLocation = true;
  readonly lockLocations: readonly string[] = ['深圳', '广州', '上海', '成都', '武汉', '北京', '大连'];
  isCooperation = false;

  isMusicMute = false;
  isSoundMute = false;

  readonly shareTitle = 'Brellomar';

  private signingKey = '';

  static get ins(): Global {
    if (!Global.instance) {
      Global.instance = new Global();
      Global.instance.initPlatform();
    }
    return Global.instance;
  }

  /** Finds out what runs the game, and takes the settings for it. */
  initPlatform(): void {
    const { type, hostObject, word } = detectPlatform();
    this.platformType = type;
    this.platformInst = (globalThis as Record<string, unknown>)[hostObject];
    const { settings, channel = 'gp' } = currentDeployment();
    this.cfg = { ...config[word], ...settings?.[word] };
    this.channel = channel;
    if (type === EnumPlatformType.WX) keepScreenOn(this.platformInst);
  }

  init(): void {
    this.signingKey = spell(currentDeployment().signingLetters ?? developmentLetters);
  }

  isIOS(): boolean {
    return currentDeployment().runtime === 'ios';
  }

  isAndroid(): boolean {
    return currentDeployment().runtime === 'android';
  }

  private get inShell(): boolean {
    return this.isIOS() || this.isAndroid();
  }

  static foreignMarket(): boolean {
    return Global.ins.inShell && Global.ins.channel !== 'china';
  }

  static openPurchase(): boolean {
    return Global.foreignMarket() || (Global.ins.platformType === EnumPlatformType.Web && Global.webPurchase);
  }

  get gameServer(): string {
    return this.cfg.data_server;
  }

  get funcServer(): string {
    return this.cfg.func_server;
  }

  get gameVersionString(): string {
    return this.cfg.ver;
  }

  /** Signs requests to the game server. Never log it. */
  get secret(): string {
    return this.signingKey;
  }

  getBannerCfg(): AdCfg | undefined {
    return this.adCfg?.[1];
  }

  getInsertCfg(): AdCfg | undefined {
    return this.adCfg?.[2];
  }

  /** The player can be found again on another device. */
  isBind(): boolean {
    return Boolean(this.bindMsg?.facebook || this.bindMsg?.googleplay || this.bindMsg?.apple);
  }

  /** 1 no bound account, 2 Facebook, 3 Google Play, 4 Apple. It is no part of the save. */
  get loginType(): number | undefined {
    const stored = Number.parseInt(storage.get('loginType') ?? '', 10);
    return Number.isNaN(stored) ? undefined : stored;
  }

  set loginType(type: number | undefined) {
    this.curLoginType = type;
    if (type) storage.set('loginType', String(type));
  }

  get shareImgID(): string {
    return currentDeployment().shareImgID ?? '';
  }

  get shareImg(): string {
    return currentDeployment().shareImg ?? '';
  }

  /** The root of the resources. */
  get basePathDir(): string {
    if (this.platformType === EnumPlatformType.Web) return 'res/resource/';
    if (this.inShell) return '/res/resource/';
    return `${this.cfg.cdn}${this.cfg.ver}/resource/`;
  }

  getMapItemAtlas(name: string): string {
    return `${this.basePathDir}map/map1/${name}.atlas`;
  }

  getEffeectPath(name: string): string {
    return `${this.basePathDir}effect/${name}/${name}.sk`;
  }

  getBonePathDir(name: string): string {
    return `${this.basePathDir}bone/${name}.sk`;
  }

  getItemIcon(name: string): string {
    return `${this.basePathDir}item/${name}.png`;
  }

  getHeadPathDir(name: string): string {
    return `${this.basePathDir}head/${name}.jpg`;
  }

  getClothPathDir(name: string): string {
    return `${this.basePathDir}cloth/${name}.png`;
  }

  bgTextPathDir(name: string, ext: string): string {
    return `${this.basePathDir}bg/${name}${ext}`;
  }

  getMailPath(name: string, ext: string): string {
    return `${this.basePathDir}mail/${name}${ext}`;
  }

  getHandbookPath(name: string, ext = '.png'): string {
    return `${this.basePathDir}handbook/${name}${ext}`;
  }

  /** Sounds lie with the game's own files on every platform. */
  readonly soundDir = 'music/';

  soundPathDir(name: string): string {
    return this.soundDir + name;
  }
}

interface Platform {
  type: EnumPlatformType;
  /** The name of the host's API object. */
  hostObject: string;
  word: PlatformWord;
}

const webPage: Platform = { type: EnumPlatformType.Web, hostObject: 'web', word: 'web' };

const runtimes: Readonly<Record<string, Platform>> = {
  wx: { type: EnumPlatformType.WX, hostObject: 'wx', word: 'wx' },
  qq: { type: EnumPlatformType.QQ, hostObject: 'qq', word: 'qq' },
  tt: { type: EnumPlatformType.TT, hostObject: 'tt', word: 'tt' },
  bd: { type: EnumPlatformType.BaiDu, hostObject: 'swan', word: 'bd' },
  ios: { type: EnumPlatformType.IOS, hostObject: 'IOS', word: 'ios' },
  android: { type: EnumPlatformType.Android, hostObject: 'android', word: 'android' },
  oppo: { type: EnumPlatformType.OPPO, hostObject: 'qg', word: 'oppo' },
  vivo: { type: EnumPlatformType.VIVO, hostObject: 'qg', word: 'vivo' },
};

function detectPlatform(): Platform {
  const agent = globalThis.navigator?.userAgent ?? '';
  const told = agent.includes('VVGame') ? 'vivo' : agent.includes('OPPO') && agent.includes('MiniGame') ? 'oppo' : undefined;
  return runtimes[told ?? currentDeployment().runtime ?? ''] ?? webPage;
}

function keepScreenOn(host: unknown): void {
  (host as { setKeepScreenOn?: (options: { keepScreenOn: boolean }) => void } | undefined)?.setKeepScreenOn?.({ keepScreenOn: true });
}

function spell(letters: readonly LetterPair[]): string {
  const letterOf = (first: string, number: number): string => String.fromCharCode(first.charCodeAt(0) + number - 1);
  return letters.map(([mark, letter]) => (mark === 0 ? '' : letterOf(mark < 0 ? 'a' : 'A', letter))).join('');
}
