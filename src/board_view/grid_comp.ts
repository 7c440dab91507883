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

/** One field of the board. It shows a cell, goes where its cell goes, and changes nothing in it. */
export class GridComp extends UI_GridComp {
  gridData!: Cell;
  button!: FieldButton;
  /** The picture of what was here before. */
  private gone = '';
  private isOver = false;
  private boo_showMergeTips = false;

  override init(): void {
    this.button = new FieldButton(this);
  }

  /** Shows a cell from now on. */
  override setData(cell: Cell): void {
    this.gridData = cell;
    this.resetItemScale();
    this.showItem();
    if (ComposeManager.inst.isBox(cell)) this.m_com_item.m_comp_box.m_loader_box.url = boxes[random(0, boxes.length)]!;
    this.refresh();
  }

  /** Follows a change of its cell. */
  refresh(): void {
    const { gridData: cell } = this;
    showMarks(this.m_com_item, cell);
    this.visible = cell.lockType !== LockType.cloud;
    this.checkState();
    this.showCharge();
    this.checkItemInOrder();
  }

  /** Its place on the board when nobody moves it. */
  get home(): { x: number; y: number } {
    return { x: this.gridData.val * this.width, y: this.gridData.row * this.height };
  }

  /** Other things are wanted now. */
  showWanted(): void {
    showMarks(this.m_com_item, this.gridData);
    this.checkItemInOrder();
  }

  /** A customer wants what lies here. */
  checkItemInOrder(): void {
    const { itemID, lockType } = this.gridData;
    const wanted = itemID !== undefined && lockType === LockType.free && features.orders?.set_have.has(itemID);
    const ground = gridViews.getCompBgByData(this.gridData);
    if (wanted) ground?.inOrder();
    else ground?.outOrder();
  }

  // The item's picture

  /** Gold changes its look with the festivals. */
  showItem(): void {
    const { itemID, lockType } = this.gridData;
    const hidden = lockType === LockType.box || lockType === LockType.cloud || itemID === EnumParticularItem.limitStore;
    const data = itemID === undefined || hidden ? undefined : ItemManager.inst.getItemByID(itemID);
    const picture = this.m_com_item.m_loader_item.m_loader_item;
    this.gone = picture.url;
    if (data) void picture.setUrl(data.url2);
    else picture.url = '';
  }

  /** Of the item that it shows. */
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

  // What it gives, and for what it waits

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

  /** Each second. */
  updateTime(): void {
    const { gridData: cell, m_com_item: item } = this;
    // The less there is to wait, the less it costs.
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

  /** With `flash` a tap costs energy. */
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

  /** It bursts, and what was in it, or gold, is free. */
  closeBubble(): void {
    const { m_ctrl_bubble: page, m_loader_ball: ball, m_mc_afterBoom: leap, m_txt_bubbleTime: seconds } = this.m_com_item;
    seconds.text = '';
    page.selectedIndex = 1;
    leap.play();
    ball.m_mc_boom.play(1, 0, () => {
      page.selectedIndex = this.gridData.lockType === LockType.bubble ? 1 : 0;
    });
  }

  // Chosen by the player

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

  /** A producer moves by itself already. */
  playClick(): void {
    const { m_ts_selectItem: pulse } = this.m_com_item;
    const moves = this.m_com_item.m_loader_taps.visible || this.m_com_item.m_loader_drops.visible;
    if (!moves && !pulse.playing) pulse.play();
  }

  /** The item dragged over it could go in: again and again while the finger stays. */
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

  /** A box opens, and what was in it grows out. */
  playBoxBoomAnimation(): void {
    const { m_comp_box: box, m_ctrl_showBox: page, m_ts_smallToBig: grow } = this.m_com_item;
    page.selectedIndex = 1;
    grow.play();
    box.m_mc_box.play(1, 0, () => {
      page.selectedIndex = ComposeManager.inst.isBox(this.gridData) ? 1 : 0;
    });
  }

  /** The cell is free already: a picture of what was there goes. */
  playLeaving(way: Transition): void {
    this.m_loader_gone.url = this.gone;
    way.play();
  }

  // Special items

  /** The dragged one does not work here. */
  setSpecialEffectsAlpha(dragged: number): void {
    const { itemID } = this.gridData;
    if (itemID !== EnumParticularItem.bag && itemID !== dragged) this.alpha = dimmed;
  }

  /** 1 scissors, 2 an addition, 0 none. */
  showSpecialEffect(page: number): void {
    this.m_ctrl_specialEffects.selectedIndex = page;
  }

  /** It holds more now. */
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

  /** What it charges, or that it is charged. */
  showCharge(): void {
    const { gridData: cell, m_com_item: item } = this;
    const mark = GridItemManager.inst.getChargeMark(cell);
    if (!mark && !item.m_ctrl_charge.selectedIndex) return;
    // Its arrows reach over the neighbours.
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

  /** It could be merged with another one, towards which it leans. */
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

  /** Only its square takes touches, whatever effects reach beyond it. */
  override hitLocal(x: number, y: number): UIObject | undefined {
    const onButton = this.button.shown ? this.m_com_item.m_comp_addSpeed.hitTest(x, y) : undefined;
    return onButton ?? (this.covers(x, y) ? this.m_btn_click : undefined);
  }
}

/** Whole seconds; the first bubble of a tutorial waits. */
function secondsOfBubble(cell: Cell): number | string {
  if (cell.pause) return ComposeManager.inst.m_bubbleTime;
  const left = Math.ceil((cell.bubbleExtraData!.bubbleTime! - boardTime()) / 1000);
  return left >= 0 ? left : '';
}
