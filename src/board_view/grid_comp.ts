import { UI_GridComp } from '@views/Compose';
import {
  ComposeManager,
  ComposeTimerManager,
  type GridDataArgs,
  GridItemManager,
  LockType,
  SpecialItemManager,
  UnlockState,
} from '../board';
import { boardTime } from '../board/board_time';
import type { Place } from '../board/grid_data';
import { EnumParticularItem } from '../core/enums';
import { features } from '../core/features';
import { formatMilliseconds1 } from '../core/format';
import { random } from '../core/random';
import { tweens } from '../engine/clock';
import { ItemManager } from '../items';
import type { Transition, UIObject } from '../toolkit';
import { showMarks } from './cell_marks';
import { FieldButton } from './field_button';
import { gridViews } from './grid_views';
import { EnumItemTween, itemTweens, loop } from './item_tweens';

type Cell = GridDataArgs;

const boxes = ['ui://Compose/box4', 'ui://Compose/box5', 'ui://Compose/box6'];
const firstFill = 0.01;
const dimmed = 0.2;
const [charger, chargedItem] = [1, 2];

/** View of a cell. It moves with its cell and never changes the cell's data. */
export class GridComp extends UI_GridComp {
  gridData!: Cell;
  button!: FieldButton;
  /** Url of the previous item's picture. */
  private gone = '';
  private isOver = false;
  private boo_showMergeTips = false;

  override init(): void {
    this.button = new FieldButton(this);
  }

  /** Assigns a cell to the view, and shows it. */
  override setData(cell: Cell): void {
    this.gridData = cell;
    this.resetItemScale();
    this.showItem();
    if (ComposeManager.inst.isBox(cell)) this.showClosedBox();
    this.refresh();
  }

  /** Updates the view after a change of its cell. */
  refresh(): void {
    const { gridData: cell } = this;
    showMarks(this.m_com_item, cell);
    this.visible = cell.lockType !== LockType.cloud;
    this.checkState();
    this.showCharge();
    this.checkItemInOrder();
  }

  /** Position of the view when it isn't being moved. */
  get home(): { x: number; y: number } {
    return { x: this.gridData.val * this.width, y: this.gridData.row * this.height };
  }

  /** Updates the marks after a change of the items that orders need. */
  showWanted(): void {
    showMarks(this.m_com_item, this.gridData);
    this.checkItemInOrder();
  }

  /** Marks the field if an order needs its item. */
  checkItemInOrder(): void {
    const { itemID, lockType } = this.gridData;
    const wanted = itemID !== undefined && lockType === LockType.free && features.orders?.set_have.has(itemID);
    const ground = gridViews.getCompBgByData(this.gridData);
    if (wanted) ground?.inOrder();
    else ground?.outOrder();
  }

  // The item's picture

  /** Shows the picture of the item. Pieces of gold look different during festivals. */
  showItem(): void {
    const { itemID, lockType } = this.gridData;
    const hidden = lockType === LockType.box || lockType === LockType.cloud || itemID === EnumParticularItem.limitStore;
    const data = itemID === undefined || hidden ? undefined : ItemManager.inst.getItemByID(itemID);
    const picture = this.m_com_item.m_loader_item.m_loader_item;
    this.gone = picture.url;
    if (data) void picture.setUrl(data.url2);
    else picture.url = '';
  }

  /** Url of the picture that the view shows. */
  get itemUrl(): string {
    return this.m_com_item.m_loader_item.m_loader_item.url;
  }

  resetItemScale(): void {
    const { m_com_item: item } = this;
    tweens.clear(item);
    this.m_ts_crossOverStop.stop();
    this.alpha = 1;
    item.alpha = 1;
    item.rotation = 0;
    item.setPosition(0, 0);
    item.setScale(1);
  }

  // Outputs and timers

  checkState(): void {
    const { gridData: cell } = this;
    const row = ComposeManager.inst.getBean(cell);
    const free = row !== undefined && cell.lockType === LockType.free;
    const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
    const gives = recover ? recover.capacity !== 0 : box?.unlockState === UnlockState.open;
    this.showTaps(free && gives, row?.consume !== 1);
    this.m_com_item.m_loader_drops.visible = free && auto !== undefined && auto.capacity !== 0;
    this.m_com_item.m_comp_remainCount.m_txt_remainCount.text = box?.capacity ?? '';
    this.showClock(free && (ComposeTimerManager.inst.isWaiting(cell) || SpecialItemManager.ins.checkChargerOn(cell)));
    this.floatBubble(cell.lockType === LockType.bubble);
    this.updateTime();
  }

  /** Updates the displayed times. Called every second. */
  updateTime(): void {
    const { gridData: cell, m_com_item: item } = this;
    // The price falls with the remaining time.
    if (this.button.shown) this.button.check();
    if (cell.bubbleExtraData) item.m_txt_bubbleTime.text = secondsOfBubble(cell);
    else if (cell.itemID === EnumParticularItem.limitStore) {
      item.m_txt_limitDiscountTime.text = Math.max(Math.floor((features.limitDiscount?.getCd() ?? 0) / 1000), 0);
    } else if (item.m_ctrl_showTime.selectedIndex === 1) {
      const shown = ComposeTimerManager.inst.getCdAndAmount(cell);
      if (!shown) return;
      item.m_txt_time.text = formatMilliseconds1(shown[0]);
      item.m_comp_time.m_bar.fillAmount = shown[1];
    }
  }

  private showClock(on: boolean): void {
    const { m_comp_time: dial, m_ctrl_showTime: page } = this.m_com_item;
    const wasOn = page.selectedIndex === 1;
    if (on === wasOn) return;
    page.selectedIndex = on ? 1 : 0;
    if (on) dial.m_bar.fillAmount = firstFill;
    else this.button.hide();
  }

  /** Shows whether a tap gives an item and, with `flash`, that the tap costs energy. */
  private showTaps(on: boolean, flash = true): void {
    const { m_ctrl_showFlash: page, m_loader_taps: rings, m_mc_flash: spark, m_ts_createScale: breath } = this.m_com_item;
    page.selectedIndex = on && flash ? 1 : 0;
    if (rings.visible === on) return;
    rings.visible = on;
    for (const way of [spark, breath]) {
      if (on) way.play(-1);
      else way.stop();
    }
  }

  private floatBubble(on: boolean): void {
    const { m_loader_ball: ball, m_mc_ball: float } = this.m_com_item;
    if (on === float.playing) return;
    if (on) {
      ball.m_mc_breath.play();
      float.play(-1);
    } else float.stop();
  }

  /** Shows a bubble bursting, which leaves its item or gold. */
  closeBubble(): void {
    const { m_ctrl_bubble: page, m_loader_ball: ball, m_mc_afterBoom: leap, m_txt_bubbleTime: seconds } = this.m_com_item;
    seconds.text = '';
    page.selectedIndex = 1;
    leap.play();
    ball.m_mc_boom.play(1, 0, () => {
      page.selectedIndex = this.gridData.lockType === LockType.bubble ? 1 : 0;
    });
  }

  // Selection

  addSelect(): void {
    this.m_com_item.m_ctrl_select.selectedIndex = 1;
  }

  delSelect(): void {
    this.m_com_item.m_ctrl_select.selectedIndex = 0;
  }

  checkTime2(): void {
    this.button.check();
  }

  resetShowTime2(): void {
    this.button.hide();
  }

  getTime2OnTouch(): boolean {
    return this.button.held;
  }

  // Effects

  playAnimations(kind: EnumItemTween, ...args: unknown[]): void {
    itemTweens[kind]?.play?.(this, args);
  }

  stopAnimations(kind: EnumItemTween): void {
    itemTweens[kind]?.stop?.(this);
  }

  /** Animates a tapped item. Producers with outputs are already moving. */
  playClick(): void {
    const { m_ts_selectItem: pulse } = this.m_com_item;
    const moves = this.m_com_item.m_loader_taps.visible || this.m_com_item.m_loader_drops.visible;
    if (!moves && !pulse.playing) pulse.play();
  }

  /** Repeats an animation while a dragged item that fits this one is over it. */
  playOver(item: number): void {
    this.isOver = true;
    this.m_ctrl_showCrossOver.selectedIndex = 1;
    this.m_ts_crossOver.play(1, 0, () => {
      const { itemID, subExtraData } = this.gridData;
      if (this.isOver && (itemID === item || subExtraData)) this.playOver(item);
    });
  }

  stopOver(): void {
    if (!this.isOver) return;
    this.isOver = false;
    this.m_ts_crossOver.stop(false);
    this.m_ctrl_showCrossOver.selectedIndex = 0;
    this.m_ts_crossOverStop.play();
  }

  /** Shows a closed box, and undoes the burst of an earlier one: all boards share these views. */
  private showClosedBox(): void {
    const { m_loader_box: picture, m_mc_box: burst } = this.m_com_item.m_comp_box;
    burst.stop();
    picture.url = boxes[random(0, boxes.length)]!;
    picture.alpha = 1;
    picture.setScale(1);
  }

  /** Shows a box opening and its item growing out of it. */
  playBoxBoomAnimation(): void {
    const { m_comp_box: box, m_ctrl_showBox: page, m_ts_smallToBig: grow } = this.m_com_item;
    page.selectedIndex = 1;
    grow.play();
    box.m_mc_box.play(1, 0, () => {
      page.selectedIndex = ComposeManager.inst.isBox(this.gridData) ? 1 : 0;
    });
  }

  /** Animates the picture of the removed item. The cell is already empty. */
  playLeaving(way: Transition): void {
    this.m_loader_gone.url = this.gone;
    way.play();
  }

  // Special items

  /** Dims the item because the dragged special item can't be used on it. */
  setSpecialEffectsAlpha(dragged: number): void {
    const { itemID } = this.gridData;
    if (itemID !== EnumParticularItem.bag && itemID !== dragged) this.alpha = dimmed;
  }

  /** Shows a special effect: 1 for scissors, 2 for added outputs, 0 for none. */
  showSpecialEffect(page: number): void {
    this.m_ctrl_specialEffects.selectedIndex = page;
  }

  /** Shows that outputs were added to the item. */
  playIncrease(): void {
    this.showSpecialEffect(2);
    const plus = this.m_comp_addTran.component;
    for (const name of ['mc_add', 'mc_loop']) plus?.getTransition(name)?.stop();
    plus?.getTransition('mc_onAdd')?.play(1, 0, () => this.showSpecialEffect(0));
  }

  resetSpecialEffects(): void {
    const { m_com_item: item } = this;
    this.alpha = 1;
    this.showSpecialEffect(0);
    for (const it of [item.m_t22, item.m_ts_doubleCoin, item.m_ts_bonusFreeTime]) it.stop();
    item.m_img_funnel.visible = false;
  }

  /** Shows which cells a charger charges, or that this cell is being charged. */
  showCharge(): void {
    const { gridData: cell, m_com_item: item } = this;
    const mark = GridItemManager.inst.getChargeMark(cell);
    if (!mark && !item.m_ctrl_charge.selectedIndex) return;
    // Moves a charger to the front, because its arrows extend over the neighbouring fields.
    if (mark === charger && item.m_ctrl_charge.selectedIndex !== charger) this.parent?.setChildIndex(this, this.parent.numChildren);
    item.m_ctrl_charge.selectedIndex = mark;
    const charged = mark === charger ? (SpecialItemManager.ins.getChargerMap(cell.specialExtraData!.chargerBuffId!) ?? []) : [];
    const directions = new Set(charged.map((entry) => entry._index));
    item.m_comp_chargerBuff.component?.children.forEach((arrow, index) => {
      arrow.visible = directions.has(index);
    });
    if (directions.size) this.playAnimations(EnumItemTween.chargerTween);
    else this.stopAnimations(EnumItemTween.chargerTween);
    if (mark === chargedItem) loop(item.m_ts_chargingLoop);
    else item.m_ts_chargingLoop.stop();
  }

  // Hints

  /** Shows that the item can be merged with `partner`, by leaning towards it. */
  showMergeTips(partner: Place): void {
    const { m_loader_item: picture, m_ts_createScale: breath, m_ts_mergeTips: lean } = this.m_com_item;
    const side = (way: number): number => (Math.sign(way) + 1) / 2;
    this.boo_showMergeTips = true;
    breath.stop();
    picture.movePivot(side(this.gridData.val - partner.val), side(this.gridData.row - partner.row));
    lean.play(-1);
  }

  hideMergeTips(): void {
    if (!this.boo_showMergeTips) return;
    this.boo_showMergeTips = false;
    const { m_loader_item: picture, m_ts_mergeTips: lean } = this.m_com_item;
    lean.stop();
    picture.setScale(1);
    picture.movePivot(0.5, 0.5);
  }

  getIsInMergeTips(): boolean {
    return this.boo_showMergeTips;
  }

  // The board closes

  override clearData(): void {
    this.hideMergeTips();
    this.stopOver();
    this.delSelect();
    this.resetShowTime2();
    this.resetSpecialEffects();
    this.showTaps(false);
    this.floatBubble(false);
  }

  /** Accepts touches only on the field and its button, not on effects that extend beyond them. */
  override hitLocal(x: number, y: number): UIObject | undefined {
    const onButton = this.button.shown ? this.m_com_item.m_comp_addSpeed.hitTest(x, y) : undefined;
    return onButton ?? (this.covers(x, y) ? this.m_btn_click : undefined);
  }
}

/** Returns the seconds left for a bubble. A tutorial can stop its time. */
function secondsOfBubble(cell: Cell): number | string {
  if (cell.pause) return ComposeManager.inst.m_bubbleTime;
  const left = Math.ceil((cell.bubbleExtraData!.bubbleTime! - boardTime()) / 1000);
  return left >= 0 ? left : '';
}
