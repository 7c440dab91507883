import { MDebug } from './debug';
import { EnumPlatformType } from './enums';
import { features } from './features';
import { Global } from './global';

/** Methods of mini-game hosts that are used here. A host may lack any of them. */
interface MiniGameHost {
  loadSubpackage?(options: { name: string; success: () => void; fail: (result: unknown) => void }): LoadingTask | undefined;
  vibrateShort?(options: { type: 'light' }): void;
}

interface LoadingTask {
  onProgressUpdate?(listener: (progress: { totalBytesWritten: number; totalBytesExpectedToWrite: number }) => void): void;
}

function host(): MiniGameHost | undefined {
  return (Global.ins.platformInst as MiniGameHost | null) ?? undefined;
}

/** Loads a subpackage on a mini-game host. Resolves immediately on platforms without subpackages. */
export function loadSubPKG(name: string, onProgress?: (share: number) => void): Promise<void> {
  return new Promise((resolve, reject) => {
    const from = host();
    if (!from?.loadSubpackage) return resolve();
    const fail = (result: unknown) => {
      MDebug.log(`分包:${name}加载失败${JSON.stringify(result)}`);
      reject(result);
    };
    const task = from.loadSubpackage({ name, success: resolve, fail });
    if (onProgress) task?.onProgressUpdate?.((it) => onProgress(it.totalBytesWritten / (it.totalBytesExpectedToWrite || 1)));
  });
}

/** Vibrates briefly on WeChat if the player has enabled vibration. */
export function vibrateShort(): void {
  if (features.setting?.record._vibrate !== true || Global.ins.platformType !== EnumPlatformType.WX) return;
  host()?.vibrateShort?.({ type: 'light' });
}

/** Opens a web page inside a native shell. */
export function openNativeUrl(url: string): void {
  features.shell?.openWebView(url, 50, 50, 300, 400, true);
}
