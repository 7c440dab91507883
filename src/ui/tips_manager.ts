import { EnumTips } from '../core/enums';
import type { Point } from '../core/geometry';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { PanelManager } from './panel_manager';
import { type Action, run } from './run';

type Handler = Action | null | undefined;

/** A reward that flies from the place where the player saw it to the button or counter that it belongs to. */
export interface FlyData {
  /** Url of the icon. It can still be loading. */
  url: string | Promise<string>;
  /** Start on the stage. */
  oriPoint: Point;
  /** Id of the item. It decides where the icon flies to. */
  id: number;
  endHandler: Handler;
  /** Number of icons. */
  num: number;
  scale: number;
  /** Milliseconds that a single icon waits after a short hop, before it flies. With 0, it doesn't hop. */
  oneNumtweenAndPause: number;
}

/** Flights by item id or by another key. */
export type FlyRequest = Readonly<Record<string, FlyData>>;

/** Opens the common small pop-ups. Texts are translated texts, not ids, unless a comment says otherwise. */
export class TipsManager {
  static readonly ins = new TipsManager();

  /** Shows a short message that floats by. `desc` is a text or its id. The first parameter replaces {0}. */
  showBuoyancyTips(desc: string, paramArr: readonly unknown[] = [], errorSound = false): void {
    const text = LangManager.ins.getTextById(desc, paramArr[0] ?? '');
    if (errorSound) SoundManager.ins.playSound('error');
    PanelManager.ins.openPanel('tipBroadcast', 'CommonTipsPanel', { panelData: [EnumTips.BUOYANCY, text] });
  }

  /** Lets rewards fly to their counters. With `waitEvent`, each single icon waits for the event `START_FLY` + its key. */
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

  /** Shows an alert with one or two buttons. */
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

  /** Asks for confirmation. `type` 1 also shows the cost: `costInfo` is an item id and an amount. */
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

  /** Tells the player that the account is blocked. */
  showAccountError(uid: string): void {
    PanelManager.ins.openPanel('alert', 'AccountSuspendedPanel', { panelData: [uid] });
  }
}

/**
 * Combines the close handler with that of the flights that are already under way. All flights share one panel, which only keeps the latest
 * handler and closes after the last flight.
 */
function afterOthers(closeHandler: Handler): Handler {
  const others = PanelManager.ins.isShowing('CommonReward') && PanelManager.ins.getPanelInfoById('CommonReward')?.panelArgs?.onCloseHandler;
  if (!others) return closeHandler;
  return () => {
    run(others);
    run(closeHandler);
  };
}
