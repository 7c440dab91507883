import { MDebug } from '../core/debug';
import { Global } from '../core/global';
import { fitSafeArea, type SafeArea, type Size, safeAreaOfShell } from '../core/safe_area';
import { stage } from '../engine/stage';
import { SDKManager } from '../platform/sdk_manager';

interface MeasuringHost {
  getSystemInfo?(options: { success: (info: { screenWidth: number; screenHeight: number; safeArea?: SafeArea }) => void }): void;
}

/** Takes the size of the stage, then asks what of it is free of notches and bars. `changed` runs when a host or shell has answered. */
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

/** The safe area in units of the stage; all of it where the host tells none. */
function onReiseBySafeArea(screen: Size): void {
  const global = Global.ins;
  const { x, y, width, height } = fitSafeArea(global.designSize, global.stageSize, screen, global.safeArea);
  Object.assign(global, { safeX: x, safeY: y, safeWidth: width, safeHeight: height });
  MDebug.log('safe area', x, y, width, height);
}
