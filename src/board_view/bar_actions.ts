import {
  ComposeManager,
  ComposeTimerManager,
  type GridDataArgs,
  GridItemManager,
  openBubble,
  sellItem,
  speedUp,
  speedUpForVideo,
  startUnlocking,
  UnlockState,
  undoSale,
} from '../board';
import { boardTime } from '../board/board_time';
import { EnumVideoType } from '../core/enums';
import { features } from '../core/features';
import { root, type UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { flyGold } from './currency_flights';
import { EnumDetailDisplay } from './detail_pages';
import type { DetailsBar } from './details_bar';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';

type Cell = GridDataArgs;

/** Actions of the buttons in the details bar and on the fields. They apply to the selected cell. */
export class BarActions {
  constructor(
    private readonly bar: DetailsBar,
    /** Restarts the wait for the next merge hint. */
    private readonly resetHints: () => void,
  ) {
    const { view } = bar;
    const buttons: readonly (readonly [UIObject, () => void])[] = [
      [view.m_btn_addSpeed, this.onAddSpeedClick],
      [view.m_btn_addSpeedVideo, this.onAddSpeedVideoClick],
      [view.m_btn_sell, this.onSellClick],
      [view.m_btn_undo, this.onUndoClick],
      [view.m_btn_unlock, this.onUnlockClick],
      [view.m_btn_unlockBubble, this.onUnlockBubbleClick],
      [view.m_btn_unlockBubbleVideo, this.onUnlockBubbleVideoClick],
    ];
    for (const [button, action] of buttons) button.on('click', this, action);
  }

  onAddSpeedClick(): void {
    const view = gridViews.getSelectComp();
    if (!view || isHurriedTap()) return;
    speedUp(view.gridData);
    this.afterAddSpeed(view);
  }

  onAddSpeedVideoClick(): void {
    const view = gridViews.getSelectComp();
    const kind = view && videoKindOf(view.gridData);
    if (!view || !kind) return;
    const { gridData: cell } = view;
    const { itemID } = cell;
    // The cell may hold another item after the video.
    const watched = (): void => {
      if (cell.itemID === itemID && speedUpForVideo(cell)) this.afterAddSpeed(view);
    };
    features.sdk?.showVideo(this, watched, undefined, kind, String(itemID));
  }

  /** Sells the selected item. For an important item, the player must confirm the sale. */
  onSellClick(): void {
    const view = gridViews.getSelectComp();
    const { itemID } = view?.gridData ?? {};
    if (!view || itemID === undefined) return;
    if (!GridItemManager.inst.isImportant(itemID)) {
      this.sellItem(view);
      return;
    }
    const answer = (sure: boolean): void => {
      if (sure && view.gridData.itemID === itemID) this.sellItem(view);
    };
    PanelManager.ins.openPanel('top', 'SellTipsPanel', { panelData: [view.gridData, answer] });
  }

  onUndoClick(): void {
    const cell = undoSale();
    if (!cell) return;
    gridViews.getCompBgByData(cell)?.stopSellTween();
    this.bar.setDisplayController(EnumDetailDisplay.noItemDisplay);
    features.guide?.updateComposeWeakGuide();
  }

  onUnlockClick(): void {
    const cell = gridViews.getSelectComp()?.gridData;
    if (cell && startUnlocking(cell)) this.bar.updatePropDetails1(cell);
  }

  onUnlockBubbleClick(): void {
    const cell = gridViews.getSelectComp()?.gridData;
    if (cell && !isHurriedTap()) openBubble(cell);
  }

  /** Plays a video that frees the item in a bubble. The time of the bubble stops during the video. */
  onUnlockBubbleVideoClick(): void {
    const cell = gridViews.getSelectComp()?.gridData;
    const end = cell?.bubbleExtraData?.bubbleTime;
    if (!cell || end === undefined) return;
    const timers = ComposeTimerManager.inst;
    const left = end - boardTime();
    timers.m_inBubbleVideo = cell;
    const goOn = (act: () => void) => (): void => {
      timers.m_inBubbleVideo = undefined;
      act();
    };
    const open = goOn(() => timers.bubbleUnlock(cell));
    const wait = goOn(() => timers.continueBubbleCdAfterVideo(cell, left));
    if (features.sdk) features.sdk.showVideo(this, open, wait, EnumVideoType.videoBubbleBuy, String(cell.itemID));
    else wait();
  }

  private sellItem(view: GridComp): void {
    const row = ComposeManager.inst.getBean(view.gridData);
    const gold = sellItem(view.gridData);
    if (!row || !gold) return;
    flyGold(view, gold);
    this.bar.showUndo(row);
    this.resetHints();
    features.guide?.updateComposeWeakGuide();
  }

  private afterAddSpeed(view: GridComp): void {
    if (gridViews.isSelected(view)) this.bar.updatePropDetails1(view.gridData);
    view.checkTime2();
  }
}

/** Checks whether a tap is too quick to spend gems, because it was probably meant for the previous content. Tutorials are exempt. */
function isHurriedTap(): boolean {
  return root.touches.isHurried && !features.guide?.IsInGuide;
}

function videoKindOf({ autoExtraData: auto, recoverExtraData: store, unlockExtraData: box }: Cell): string | undefined {
  if (store?.capacity === 0) return EnumVideoType.videoMotherPropAddSpeed;
  if (auto?.capacity === 0) return EnumVideoType.videoAutoProp;
  return box?.unlockState === UnlockState.unlocking ? EnumVideoType.videoBoxAddSpeed : undefined;
}
