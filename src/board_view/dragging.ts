import {
  ComposeManager,
  checkFillerCrossOver,
  type DropResult,
  dropItem,
  type GridDataArgs,
  GridItemManager,
  LockType,
  SpecialItemManager,
  UnlockState,
} from '../board';
import { hourglass } from '../board/item_ids';
import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { Point } from '../core/geometry';
import { TempData } from '../core/temp_data';
import { tweens } from '../engine/clock';
import { stage } from '../engine/stage';
import { ItemManager, LevelManager } from '../items';
import type { UITouch } from '../toolkit';
import type { composeListComp } from './compose_list_comp';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';
import { EnumItemTween } from './item_tweens';

type Cell = Readonly<GridDataArgs>;

/** Distance that a finger must move for a drag. A shorter movement is a tap. */
const tapRoom = 10;
const stageEdge = 10;
const lifted = 1.12;

/** Handles the finger that taps an item or drags it to another cell. Ignores other fingers. */
export class Dragging {
  /** View that the finger holds. */
  private view: GridComp | undefined;
  private start: Point = { x: 0, y: 0 };
  /** Offset from the finger to the corner of the item. */
  private grip: Point = { x: 0, y: 0 };
  private over: GridComp | undefined;
  private hasMoved = false;
  private hasBegun = false;

  constructor(private readonly layer: composeListComp) {}

  press(view: GridComp, touch: UITouch): void {
    if (this.view) return;
    gridViews.resetAllShowTime2(false, view);
    const { gridData: cell } = view;
    if (cell.itemID === undefined || ComposeManager.inst.isBox(cell) || cell.lockType === LockType.cloud) return;
    gridViews.setChooseComp(view);
    gridViews.updatePropDetails(cell);
    if (!mayBeHeld(cell)) return;
    if (view.getIsInMergeTips()) this.layer.resetMergeTips();
    if (cell.lockType === LockType.cobweb) {
      gridViews.setSelectComp(view);
      gridViews.addSelect(view);
      view.playClick();
      return;
    }
    this.hold(view, touch);
  }

  move(touch: UITouch): void {
    const { view } = this;
    if (!view || this.tapsForGuide()) return;
    if (view.getTime2OnTouch()) {
      this.abandon();
      return;
    }
    const finger = this.layer.globalToLocal(touch.x, touch.y);
    this.hasMoved ||= isApart(finger, this.start);
    if (!this.hasBegun) this.begin(view);
    view.setPosition(finger.x + this.grip.x, finger.y + this.grip.y);
    this.layer.hand.follow(view);
    if (isAtEdge(touch)) this.abandon();
    else if (view.gridData.lockType === LockType.free) this.hover(view, finger);
  }

  end(touch: UITouch, lost: boolean): void {
    const { view } = this;
    if (!view) return;
    if (lost) {
      this.abandon();
      return;
    }
    const finger = this.layer.globalToLocal(touch.x, touch.y);
    const target = fieldUnder(finger, view);
    const taps = !this.hasMoved && !isApart(finger, this.start);
    const guided = this.tapsForGuide();
    this.letGo();
    if (guided) this.tapForGuide(view);
    else if (taps) {
      this.layer.settle(view);
      this.layer.onItemClick(view);
    } else if (target) this.drop(view, target);
    else this.sendBack(view);
  }

  /** Returns the item to its cell, and ignores the rest of the touch. */
  abandon(): void {
    const { view } = this;
    if (!view) return;
    this.letGo();
    this.sendBack(view);
  }

  /** Ends the touch if the held item was removed or replaced. */
  lose(view: GridComp): void {
    if (view !== this.view) return;
    this.letGo();
    this.layer.goHome(view);
  }

  private hold(view: GridComp, touch: UITouch): void {
    const { flights } = this.layer;
    this.view = view;
    this.over = view;
    this.hasMoved = false;
    this.hasBegun = false;
    // The item may still be moving back to its cell. It then stays where the finger has caught it.
    const { x, y } = view;
    flights.stop(view);
    view.setPosition(x, y);
    this.layer.bringToFront(view);
    for (const other of gridViews.gridItem) other.delSelect();
    view.addSelect();
    this.start = this.layer.globalToLocal(touch.x, touch.y);
    this.grip = { x: x - this.start.x, y: y - this.start.y };
    tweens.to<GridComp>(view, { scaleX: lifted, scaleY: lifted }, 90, { ease: 'quadOut' });
    touch.follow(this);
  }

  /** Prepares the board for a drag, at the first movement of the finger. */
  private begin(view: GridComp): void {
    const { gridData: cell } = view;
    this.hasBegun = true;
    gridViews.removeSelect();
    view.delSelect();
    view.resetShowTime2();
    gridViews.getCompBgByData(cell)?.outOrder();
    this.layer.resetMergeTips();
    if (ItemManager.inst.getItemByID(cell.itemID!)?.specialDraggable) {
      ComposeManager.inst.dragSpecial = true;
      SpecialItemManager.ins.checkItemSpecial(cell);
      EventManager.ins.emit(EventType.USE_SPEICAL_PROP_UPDATE_WEAKGUIDE);
    }
    if (SpecialItemManager.ins.checkChargerOn(cell)) GridItemManager.inst.checkCharger(cell);
  }

  /** Animates the item under the finger if it can take the dragged one. */
  private hover(view: GridComp, finger: Point): void {
    const under = fieldUnder(finger, view);
    if (under === this.over) return;
    this.over?.stopAnimations(EnumItemTween.crossOverTween);
    this.over = under;
    const item = view.gridData.itemID!;
    const isOpening = view.gridData.unlockExtraData?.unlockState === UnlockState.unlocking;
    this.layer.openBag(under !== view && under?.gridData.itemID === EnumParticularItem.bag && !isOpening);
    if (under && under !== view && isPartner(view.gridData, under.gridData)) under.playAnimations(EnumItemTween.crossOverTween, item);
  }

  private letGo(): void {
    this.over?.stopAnimations(EnumItemTween.crossOverTween);
    this.view = undefined;
    this.over = undefined;
    this.layer.openBag(false);
    ComposeManager.inst.dragSpecial = false;
    for (const view of gridViews.gridItem) view.resetSpecialEffects();
  }

  private drop(view: GridComp, target: GridComp): void {
    const result = dropItem(view.gridData, target.gridData);
    const item = view.gridData.itemID;
    if (item !== undefined && ItemManager.inst.getItemByID(item)?.specialDraggable) {
      EventManager.ins.emit(EventType.USE_SPEICAL_PROP_UPDATE_WEAKGUIDE);
    }
    this.play(result, view, target);
  }

  private play(result: DropResult, view: GridComp, target: GridComp): void {
    if (!result) this.sendBack(view);
    else if (result[0] === 'scissors') {
      gridViews.setSelectComp(undefined);
      this.layer.goHome(view);
    } else if (result[0] === 'exchange') {
      this.sendBack(view);
      this.layer.returnHome(target);
    } else {
      this.layer.goHome(view);
      this.layer.goHome(target);
      this.layer.bringToFront(target);
      gridViews.setSelectComp(target);
      gridViews.addSelect(target, true);
      target.playAnimations(result[0] === 'increase' ? EnumItemTween.onIncreaseTween : EnumItemTween.composeTween);
      if (result[0] === 'compose') this.layer.flights.setInAnimation();
    }
  }

  /** Moves an item back to its cell and selects it there. */
  private sendBack(view: GridComp): void {
    gridViews.setSelectComp(view);
    this.layer.returnHome(view, () => {
      if (view.gridData.itemID !== undefined) gridViews.addSelect(view);
      view.checkItemInOrder();
      GridItemManager.inst.checkCharger();
    });
  }

  private tapsForGuide(): boolean {
    return TempData.ins.lesson?.wantsTap ?? false;
  }

  private tapForGuide(view: GridComp): void {
    gridViews.setSelectComp(view);
    this.layer.goHome(view);
    if (this.layer.onItemClick(view)) EventManager.ins.emit(EventType.GUIDE_START_NEXT);
  }
}

/** Checks whether the item may be picked up. A tutorial can exclude it, and some items need a higher player level. */
function mayBeHeld(cell: Cell): boolean {
  return (TempData.ins.lesson?.allows(cell, false) ?? true) && cell.openLevel <= LevelManager.ins.level;
}

function isPartner(dragged: Cell, other: Cell): boolean {
  const charges = SpecialItemManager.ins.checkChargerOn(dragged) || SpecialItemManager.ins.checkChargerOn(other);
  if (charges) return false;
  if (checkFillerCrossOver(other, dragged)) return true;
  const open = other.lockType === LockType.free || other.lockType === LockType.cobweb;
  const merges = dragged.itemID === hourglass || ItemManager.inst.getItemByID(dragged.itemID!)?.nextID !== undefined;
  return open && merges && other.itemID === dragged.itemID;
}

/** Returns the field under the finger. All fields have the same size. */
function fieldUnder(finger: Point, { height, width }: GridComp): GridComp | undefined {
  return gridViews.getCompByRowAndVal(Math.floor(finger.y / height), Math.floor(finger.x / width));
}

function isApart(a: Point, b: Point): boolean {
  return Math.abs(a.x - b.x) >= tapRoom || Math.abs(a.y - b.y) >= tapRoom;
}

function isAtEdge({ x, y }: Point): boolean {
  return x <= stageEdge || y <= stageEdge || x >= stage.width - stageEdge || y >= stage.height - stageEdge;
}
