import { EnumPlatformType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { loadSubPKG } from '../core/host';
import { PanelIdType, PanelLayerType } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import { stage } from '../engine/stage';
import { SDKManager } from '../platform/sdk_manager';
import { settings } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { saveWhenHidden, setLifeEvent } from './host_events';
import { logInToHost } from './host_login';
import { stopForLaterPages } from './other_pages';
import { loadPackageOf } from './panel_packages';
import { type ProgressLabel, reportProgress } from './progress';
import { loadSubResourcesRes } from './resources';
import { retry, startOver } from './retry';
import { updateSafeArea } from './screen_size';
import { isPage } from './server_clock';
import { followLanguage } from './texts';

declare module '../core/features' {
  interface Features {
    sdk?: SDKManager;
  }
}

/** Subpackages of mini-game hosts, in the order in which they load. Each one fills a tenth of the progress bar. */
const subPackages: readonly [name: string, label: ProgressLabel][] = [
  ['res', 'lang_configure'],
  ['ui', 'lang_resources'],
  ['music', 'lang_music'],
  ['map1', 'lang_map'],
];

/** Milliseconds to wait for the code of the game before the attempt counts as failed. */
const patience = 60_000;

/** Starts the game behind the loading screen. Runs one step after another, and repeats each until it succeeds. */
export class GameInit {
  /** Whether the login has begun. */
  private _loadComplete = false;
  /** Whether the host keeps most of the game in subpackages. */
  private readonly hasSubPackages = Global.ins.platformInst !== undefined;

  constructor() {
    const global = Global.ins;
    global.init();
    features.sdk = SDKManager.ins;
    updateSafeArea(emitResize);
    settings.buttonSound = `${global.soundDir}click.${SoundManager.ins.isOgg() ? 'ogg' : 'm4a'}`;
    stage.background = '#9C877A';
    void registerPanels();
    stage.events.on('resize', this, this.onResize);
    if (global.platformType !== EnumPlatformType.OPPO && global.platformType !== EnumPlatformType.VIVO) {
      setLifeEvent(() => this._loadComplete);
    }
    saveWhenHidden();
    if (isPage()) stopForLaterPages();
    this.initLanguage();
    followLanguage();
  }

  /** Resolves when the game can be played. */
  async start(): Promise<void> {
    const rest = loadGame();
    if (!this.hasSubPackages) this.sendForAll();
    await retry(() => loadPackageOf(PanelIdType.LoadingPanel));
    PanelManager.inst.openPanel(PanelLayerType.loadView, PanelIdType.LoadingPanel);
    await retry(logInToHost);
    // The features register further files to load, so their code must come first.
    const { gameLogin } = await rest;
    await this.loadSubResourceRes();
    this._loadComplete = true;
    await gameLogin();
  }

  /** Starts all downloads at once. The steps of the start then wait for their own files and handle failures. */
  private sendForAll(): void {
    void loadPackageOf(PanelIdType.LoadingPanel);
    void loadSubResourcesRes(() => {});
    for (const id of [PanelIdType.MenuPanel, PanelIdType.CommonCoinPanel]) void loadPackageOf(id);
  }

  /** Sets the language for the first start: the device's language in the shells for foreign markets, English elsewhere. */
  private initLanguage(): void {
    const { ins } = LangManager;
    if (!ins.language) {
      if (Global.foreignMarket()) ins.getLoacalLanguage();
      else ins.language = 'en_US';
    }
    ins.initLanguage();
  }

  private async loadSubResourceRes(): Promise<void> {
    if (this.hasSubPackages) {
      for (const [index, [name, label]] of subPackages.entries()) {
        reportProgress(0, index / 10, label);
        await retry(() => loadSubPKG(name, (share) => reportProgress(share, (index + share) / 10, label)));
      }
    }
    const begin = this.hasSubPackages ? 0.5 : 0.1;
    reportProgress(0, this.hasSubPackages ? 0.4 : begin, 'lang_cache');
    await retry(() => loadSubResourcesRes((share) => reportProgress(share, begin + share / 10, 'lang_cache')));
    reportProgress(1, 0.3, 'lang_data', 0);
  }

  private onResize(): void {
    updateSafeArea(emitResize);
    emitResize();
  }
}

/** Loads the code of the game. Pages remember a failed import, so they must be reloaded before the next try. */
async function loadGame(): Promise<typeof import('../game')> {
  try {
    const silence = new Promise<never>((_resolve, reject) => timers.once(patience, loadGame, reject, [new Error('no answer')]));
    return await Promise.race([import('../game'), silence]);
  } catch (error) {
    await startOver(error);
    return loadGame();
  }
}

function emitResize(): void {
  EventManager.ins.emit(EventType.RESIZE);
}
