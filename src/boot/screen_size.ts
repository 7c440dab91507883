import { MDebug } from '../core/debug';
import { Global } from '../core/global';
import { fitSafeArea, type SafeArea, type Size, safeAreaOfShell } from '../core/safe_area';
import { stage } from '../engine/stage';
import { SDKManager } from '../platform/sdk_manager';

interface MeasuringHost {
  getSystemInfo?(options: { success: (info: { screenWidth: number; screenHeight: number; safeArea?: SafeArea }) => void }): void;
}

/** Reads the size of the stage, then asks the host or shell for the area without notches and bars. Calls `changed` after the answer. */
export function updateSafeArea(changed: () => void): void {
  const global = Global.ins;
  global.designSize = { width: stage.designWidth, height: stage.designHeight };
  global.stageSize = { width: stage.width, height: stage.height };
  const answered = (screen: Size, safeArea?: SafeArea): void => {
    global.safeArea = safeArea;
    onReiseBySafeArea(screen);
    changed();
  };
  onReiseBySafeArea({ width: stage.screenWidth, height: stage.screenHeight });
  if (global.platformInst) {
    const host = global.platformInst as MeasuringHost;
    host.getSystemInfo?.({
      success: ({ screenWidth, screenHeight, safeArea }) => answered({ width: screenWidth, height: screenHeight }, safeArea),
    });
  } else if (global.isIOS() || global.isAndroid()) {
    void SDKManager.ins.getSafeArea().then((answer) => {
      if (!answer) return;
      const { screen, safeArea } = safeAreaOfShell(answer);
      answered(screen, safeArea);
    });
  }
}

/** Sets the safe area in units of the stage. It is the whole stage if the host reports none. */
function onReiseBySafeArea(screen: Size): void {
  const global = Global.ins;
  const { x, y, width, height } = fitSafeArea(global.designSize, global.stageSize, screen, global.safeArea);
  Object.assign(global, { safeX: x, safeY: y, safeWidth: width, safeHeight: height });
  MDebug.log('safe area', x, y, width, height);
}
