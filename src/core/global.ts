import { storage } from '../engine/storage';
import { currentDeployment, developmentLetters, type LetterPair } from './deployment';
import { EnumPlatformType, GameConfig } from './enums';
import { config, type PlatformSettings, type PlatformWord } from './platform_settings';
import type { SafeArea, Size } from './safe_area';

/** Device information from a native shell, in the order of the shell's answer. */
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

/** Rules for showing ads of one kind. */
export interface AdCfg {
  /** Seconds after the login before ads may show. */
  loginwait: number;
  /** Seconds that the player must play each day before ads may show: `newwait` on the day of the registration, `daywait` on later days. */
  daywait: number;
  newwait: number;
  /** Ids of the player's status bands that the rules cover. `wait` and `behavior` have one entry for each, in the same order. */
  statusID: string[];
  /** Seconds between two interstitials for each user type (see `getUserType`), as in "1:60,2:0". An empty entry or "0" forbids them. */
  wait: string[];
  /** Whether ads may show for each user type, as in "1:1,2:0"; 0 forbids them. */
  behavior: string[];
}

/** Describes the platform that runs the game, and holds values of the current run that many features need. */
export class Global {
  private static instance: Global | undefined;

  /** Allows purchases for money on web pages. */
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
  /** API object of the mini-game host. Web pages and native shells have none. */
  platformInst: unknown;
  cfg: PlatformSettings = config.web;
  /** Store channel of a native build; "china" marks a build for the Chinese market. */
  channel = 'gp';
  /** Language that the device reports. */
  language: string | undefined;

  designSize: Size = { width: GameConfig.width, height: GameConfig.height };
  stageSize: Size = this.designSize;
  safeArea: SafeArea | undefined;
  safeX = 0;
  safeY = 0;
  safeWidth: number = GameConfig.width;
  safeHeight: number = GameConfig.height;

  /** Set when the game starts, after login and loading. */
  loadComplete = false;
  /** 1 on the day of the registration, 2 afterwards. */
  newbieType: 1 | 2 = 1;
  newUser = false;
  H5Token: string | undefined;
  tokenRefreshTime: number | undefined;
  LoginSession: string | undefined;
  /** Key that encrypts the save. */
  SercretCode: string | undefined;
  hwUserId: string | undefined;
  /** Accounts of other services that are linked to this player. */
  bindMsg: { facebook?: unknown; googleplay?: unknown; apple?: unknown } | undefined;
  /** Rules by kind of ad: 1 banner, 2 interstitial. */
  adCfg: Readonly<Record<number, AdCfg>> | undefined;
  saveUserEvent = false;
  isTester = false;
  exchange = false;
  User_name: string | undefined;
  User_head: string | undefined;
  /** Login type that was last set in this run. It restores `loginType` after the host storage was cleared. */
  curLoginType: number | undefined;

  showPrivacy = true;
  showAdCtrl = false;
  needLocation = false;
  /** Whether the player's city gets no extra interstitials. Assumed until the city is known. */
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

  /** Detects the platform that runs the game and applies its settings. */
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

  /** Key that signs requests to the game server. Must never be logged. */
  get secret(): string {
    return this.signingKey;
  }

  getBannerCfg(): AdCfg | undefined {
    return this.adCfg?.[1];
  }

  getInsertCfg(): AdCfg | undefined {
    return this.adCfg?.[2];
  }

  /** Checks whether an account is linked, with which the player can continue on another device. */
  isBind(): boolean {
    return Boolean(this.bindMsg?.facebook || this.bindMsg?.googleplay || this.bindMsg?.apple);
  }

  /** Stored login type: 1 visitor without an account, 2 Facebook, 3 Google Play, 4 Apple. It is not part of the save. */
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

  /** Base path of the resources. */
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

  /** Folder of the sounds. On every platform they are delivered with the game's own files, not with the resources. */
  readonly soundDir = 'music/';

  soundPathDir(name: string): string {
    return this.soundDir + name;
  }
}

interface Platform {
  type: EnumPlatformType;
  /** Name of the global variable that holds the host's API object. */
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
