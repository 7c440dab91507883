import { UI_composeListComp } from '@views/Compose';
import { ComposeManager } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { timers, tweens } from '../engine/clock';
import { packages, type UIObject } from '../toolkit';
import { TipsManager } from '../ui/tips_manager';
import { BoardListener } from './board_listener';
import { Dragging } from './dragging';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';
import { ItemFlights } from './item_flights';
import { PointingHand } from './pointing_hand';
import { act } from './taps';

/**
 * Durations in milliseconds: an item's return to its cell, the pause after a tap (also the shrinking of the bag), and the growth of the
 * bag.
 */
const wayHome = 200;
const tapPause = 100;
const bagOpens = 300;

/** Layer with the items of the board, which the player can tap and drag. */
export class composeListComp extends UI_composeListComp {
  flights!: ItemFlights;
  hand!: PointingHand;
  dragging!: Dragging;
  private listener!: BoardListener;
  private _clickCool = false;
  private bagIsOpen = false;

  override init(): void {
    this.flights = new ItemFlights(this);
    this.hand = new PointingHand(this.m_comp_hand);
    this.dragging = new Dragging(this);
    this.listener = new BoardListener(this);
    this.m_mask.on('click', this, this.onMaskClick);
  }

  /** Creates the views of all cells when the board's screen opens for the first time. */
  override setData(): void {
    for (const line of ComposeManager.inst.gridData ?? []) {
      for (const cell of line) {
        const view = packages.create('Compose', 'GridComp') as GridComp;
        view.gridData = cell;
        view.setPosition(view.home.x, view.home.y);
        gridViews.setGridItem(view);
        this.addChild(view);
        view.m_btn_click.on('press', this.dragging, this.dragging.press, [view]);
      }
    }
    this.updateGrid();
  }

  /** Updates the views each time the screen opens. It may show another board than before. */
  updateGrid(): void {
    for (const line of ComposeManager.inst.gridData ?? []) {
      for (const cell of line) {
        const view = gridViews.getCompByData(cell)!;
        view.setData(cell);
        this.flights.stop(view);
      }
    }
    this.listener.listen();
    ComposeManager.inst.placeOnStage = (cell) => gridViews.getCompByData(cell)?.localToGlobal();
    this.checkMaskShow();
  }

  override clearData(): void {
    this.dragging.abandon();
    this.listener.stop();
    ComposeManager.inst.placeOnStage = undefined;
    this.flights.clear();
    for (const view of gridViews.gridItem) view.clearData();
    gridViews.setSelectComp(undefined);
    timers.clearAll(this);
    this._clickCool = false;
  }

  // Moving views

  bringToFront(view: UIObject): void {
    this.setChildIndex(view, this.numChildren);
  }

  /** Moves a view to its cell immediately, unless it is flying. */
  goHome(view: GridComp): void {
    if (!this.flights.isFlying(view)) this.flights.stop(view);
  }

  /** Puts a tapped item down at its cell, with an animation from its lifted size. */
  settle(view: GridComp): void {
    const { scaleX } = view;
    this.goHome(view);
    view.setScale(scaleX);
    tweens.to<GridComp>(view, { scaleX: 1, scaleY: 1 }, 180, { ease: 'backOut' });
  }

  returnHome(view: GridComp, done?: () => void): void {
    if (this.flights.isFlying(view)) return;
    tweens.to<GridComp>(view, { ...view.home, scaleX: 1, scaleY: 1 }, wayHome, {
      ease: 'quadOut',
      onUpdate: () => this.hand.follow(view),
      ...(done && { onComplete: done }),
    });
  }

  /** Enlarges the bag while an item is dragged over it. */
  openBag(open: boolean): void {
    if (this.bagIsOpen === open) return;
    this.bagIsOpen = open;
    const bag = gridViews.getBagItem()?.m_com_item;
    const scale = open ? 1.5 : 1;
    if (bag) tweens.to<typeof bag>(bag, { scaleX: scale, scaleY: scale }, open ? bagOpens : tapPause);
  }

  resetMergeTips(): void {
    ComposeManager.inst.resetMergeTipsTimer();
    for (const view of gridViews.gridItem) view.hideMergeTips();
  }

  // Taps

  /** Selects an item at the first tap, and uses it at the next one. Returns whether the tap counted. */
  onItemClick(view: GridComp): boolean {
    if (view.gridData.itemID === undefined) return false;
    const isFirst = !gridViews.isSelected(view);
    gridViews.removeSelect();
    gridViews.setSelectComp(view);
    gridViews.addSelect(view, true);
    view.checkItemInOrder();
    view.playClick();
    view.checkTime2();
    if (isFirst) return true;
    if (this._clickCool) return false;
    this._clickCool = true;
    timers.once(tapPause, this, this.endPause);
    act(view, this.flights);
    return true;
  }

  private endPause(): void {
    this._clickCool = false;
  }

  // Mask over an event's board while the event is being prepared

  checkMaskShow(): void {
    const closed = ComposeManager.inst.inSubBoard() && features.subsidiary?.checkPrepare() === true;
    this.m_mask.visible = closed;
    if (closed) this.bringToFront(this.m_mask);
  }

  private onMaskClick(): void {
    TipsManager.ins.showBuoyancyTips('lang_royalTips2');
    EventManager.ins.emit(EventType.SHOW_ROYAL_WEAK_GUIDE);
  }
}
