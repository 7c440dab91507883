import { MDebug } from '../core/debug';
import { Global } from '../core/global';
import { UIPkgUrlType } from '../core/ids';
import { loadUI } from '../core/utils';
import { loader } from '../engine/loader';
import { stage } from '../engine/stage';
import { GameInit } from './game_init';
import { retry, startOver } from './retry';

const languageFiles = ['local/lang/lang_zh_CN.json', 'local/lang/lang_th_TH.json'];
const versionFile = 'version.json';

interface QQHost {
  getSystemInfo?(options: { success: (info: { AppPlatform?: string }) => void }): void;
}

/** Starts the platform and the engine, and loads the first files. */
export class Main {
  constructor(private readonly canvas: HTMLCanvasElement) {
    loader.events.on('error', this, (path: string, reason: string) => MDebug.error(`${path} did not load: ${reason}`));
    Global.ins.initPlatform();
    this.checkFrom();
    this.start().catch(startOver);
  }

  private async start(): Promise<void> {
    if (Global.foreignMarket()) await retry(() => loader.load('quenzo.ttf'));
    await this.allLoad();
    // Request the pictures of the first screen now, because nothing else can run while the engine starts.
    await loader.load(`${UIPkgUrlType.Loading}.bin`);
    void loadUI(UIPkgUrlType.Loading);
    await new Promise((resolve) => setTimeout(resolve));
    await retry(() => stage.start(this.canvas));
    await new GameInit().start();
  }

  /** Detects on QQ whether the game runs in a partner's channel. */
  private checkFrom(): void {
    if (Global.ins.cfg.path !== 'qq') return;
    const host = Global.ins.platformInst as QQHost | undefined;
    host?.getSystemInfo?.({
      success: ({ AppPlatform }) => {
        Global.ins.isCooperation = AppPlatform !== 'qq';
      },
    });
  }

  private async allLoad(): Promise<void> {
    const versions = loader.load(versionFile);
    await retry(() => loader.load(languageFiles));
    await versions;
    loader.versions = loader.get<Record<string, string>>(versionFile) ?? {};
  }
}
