import { EnumTips } from '../core/enums';
import type { Point } from '../core/geometry';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { PanelManager } from './panel_manager';
import { type Action, run } from './run';

type Handler = Action | null | undefined;

/** Something that flies from where the player saw it to where it belongs. */
export interface FlyData {
  /** The icon's address, which may come later. */
  url: string | Promise<string>;
  /** On the stage. */
  oriPoint: Point;
  /** The item; it decides where the icon flies to. */
  id: number;
  endHandler: Handler;
  /** How many icons. */
  num: number;
  scale: number;
  /** A single icon first hops aside and waits there so many milliseconds. */
  oneNumtweenAndPause: number;
}

/** By the item's id, or another key of the caller's. */
export type FlyRequest = Readonly<Record<string, FlyData>>;

/** The common small pop-ups, for everybody. Texts are ready to read unless a comment says otherwise. */
export class TipsManager {
  static readonly ins = new TipsManager();

  /** A line that floats by. The text may be the id of one, and the first parameter takes the place of its {0}. */
  showBuoyancyTips(desc: string, paramArr: readonly unknown[] = [], errorSound = false): void {
    const text = LangManager.ins.getTextById(desc, paramArr[0] ?? '');
    if (errorSound) SoundManager.ins.playSound('error');
    PanelManager.ins.openPanel('tipBroadcast', 'CommonTipsPanel', { panelData: [EnumTips.BUOYANCY, text] });
  }

  /** Rewards fly to their counters. With `waitEvent` each waits for the event `START_FLY` + its key. */
  showItemFlyTips(flyDataById: FlyRequest, showMask = false, closeHandler?: Handler, waitEvent = false, form = 0, playSound = true): void {
    const panelData = [flyDataById, showMask, waitEvent, form, playSound];
    PanelManager.ins.openPanel('tipBroadcast', 'CommonReward', { panelData, onCloseHandler: afterOthers(closeHandler) });
  }

  createFlyData(
    url: FlyData['url'],
    oriPoint: Point,
    id: number,
    endHandler: Handler = null,
    num = 1,
    scale = 1,
    oneNumtweenAndPause = 0,
  ): FlyData {
    return { url, oriPoint, id, endHandler, num, scale, oneNumtweenAndPause };
  }

  /** An alert with one button or two. */
  showAlertTip(
    affirmHandler: Handler,
    cancelHandler: Handler,
    btnCount: 1 | 2,
    affirmStr: string,
    cancelStr: string,
    descStr: string,
    titleStr: string,
  ): void {
    const panelData = [affirmHandler, cancelHandler, btnCount, affirmStr, cancelStr, descStr, titleStr];
    PanelManager.ins.openPanel('alert', 'CommonAlertPanel', { panelData });
  }

  /** Asks whether to go on; type 1 shows what it costs, a pair of item id and amount. */
  showTipsPanel(
    type: 0 | 1,
    titleStr: string,
    tipsStr: string,
    sureStr = '确认',
    cancelStr = '取消',
    sureHandler: Handler = null,
    cancelHandler: Handler = null,
    costInfo: readonly number[] = [],
  ): void {
    const panelData = [type, titleStr, tipsStr, sureStr, cancelStr, sureHandler, cancelHandler, costInfo];
    PanelManager.ins.openPanel('alert', 'CommonDiamondTipsPanel', { panelData });
  }

  /** The account is blocked. */
  showAccountError(uid: string): void {
    PanelManager.ins.openPanel('alert', 'AccountSuspendedPanel', { panelData: [uid] });
  }
}

/** Flights that join others under way end with them, and so do those who wait for either. */
function afterOthers(closeHandler: Handler): Handler {
  const others = PanelManager.ins.isShowing('CommonReward') && PanelManager.ins.getPanelInfoById('CommonReward')?.panelArgs?.onCloseHandler;
  if (!others) return closeHandler;
  return () => {
    run(others);
    run(closeHandler);
  };
}
