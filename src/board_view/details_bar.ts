import type { UI_ComposeItemDetailsComp } from '@views/Compose';
import { bubblePriceOf, ComposeManager, ComposeTimerManager, type GridDataArgs, LockType, SpecialItemManager } from '../board';
import type { fillData } from '../board/grid_data';
import { EnumParticularItem, EnumSpecialItemType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { formatMilliseconds3, formatSeconds } from '../core/format';
import { LangManager } from '../core/lang_manager';
import type { PropRow } from '../core/tables/item_config';
import { getFontSize } from '../core/text_layout';
import { ItemManager } from '../items';
import type { UIObject } from '../toolkit';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { EnumDetailDisplay, m_oneButton, pageOf, showTimeSelectIndexArr } from './detail_pages';
import type { FillItem } from './fill_item';
import { gridViews } from './grid_views';
import { showAfterTaps } from './show_after_taps';

const Page = EnumDetailDisplay;
const largestLetters = 24;
const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** The bar below the board, with the details of the selected cell and the buttons for it. */
export class DetailsBar {
  /** Cell that the bar shows. */
  m_selectedData: GridDataArgs | undefined;
  private m_fillArr: fillData[] = [];
  /** Shows the current details again, after a change of the language. */
  private tellAgain: () => void = () => {};
  /** Buttons that replace each other at the same place, so that a quick tap can hit the wrong one. */
  private readonly buttons: readonly UIObject[];

  constructor(readonly view: UI_ComposeItemDetailsComp) {
    view.m_list_fill.itemRenderer = (index, item) => (item as FillItem).setData(this.m_fillArr[index]!);
    view.m_btn_details.on('click', this, this.onDetailsInfoClick);
    const { m_btn_addSpeed, m_btn_addSpeedVideo, m_btn_sell, m_btn_undo, m_btn_unlock, m_btn_unlockBubble, m_btn_unlockBubbleVideo } = view;
    this.buttons = [m_btn_addSpeed, m_btn_addSpeedVideo, m_btn_sell, m_btn_undo, m_btn_unlock, m_btn_unlockBubble, m_btn_unlockBubbleVideo];
  }

  /** Updates all texts to the current language. */
  updateLang(): void {
    this.initText();
    this.tellAgain();
  }

  /** Sets the texts that are the same for all cells. Called each time the board opens. */
  initText(): void {
    const { view } = this;
    showLanguage(view.m_cLang);
    view.m_lang_noItem.text = text('lang_noItem');
    view.m_btn_sell.m_lang_sell.text = text('lang_sell');
    view.m_btn_undo.m_lang_undo.text = text('lang_undo');
    view.m_btn_unlock.m_lang_unlock.text = text('lang_unlock');
    for (const button of [view.m_btn_addSpeed, view.m_btn_addSpeedVideo]) button.m_lang_addSpeed.text = text('lang_addSpeed');
    for (const button of [view.m_btn_unlockBubble, view.m_btn_unlockBubbleVideo]) button.m_lang_addSpeed.text = text('lang_buy');
    for (const button of [view.m_btn_addSpeedVideo, view.m_btn_unlockBubbleVideo]) button.m_lang_free.text = text('lang_free');
  }

  /** Shows the details of a cell, or an empty bar. */
  updatePropDetails1(cell: GridDataArgs | undefined): void {
    this.m_selectedData = cell;
    this.tellAgain = () => this.updatePropDetails1(cell);
    this.view.m_comp_time.clearTime();
    const row = cell && ComposeManager.inst.getBean(cell);
    if (!row) {
      this.setDisplayController(Page.noItemDisplay);
      this.showDetailClock(false);
      EventManager.ins.emit(EventType.RESET_SELECT_STATE);
      return;
    }
    this.view.m_lab_name.text = `${ItemManager.inst.getNameByStr(row.name ?? '', true)} ${text('lang_lv', row.level)}`;
    this.view.m_btn_details.visible = row.id !== EnumParticularItem.limitStore;
    ComposeTimerManager.inst.updateItemTime(cell);
    this.updateDetailDisplay(cell, row);
  }

  /** Shows the price for ending the cell's timer. */
  updateDetailTimer(price: number): void {
    if (price < 0) return;
    this.view.m_btn_addSpeed.m_txt_value.text = price;
  }

  /** Updates the price every second, because it falls with the remaining time. */
  updateTimer(): void {
    const cell = this.m_selectedData;
    if (cell && ComposeManager.inst.isAvailable(cell)) ComposeTimerManager.inst.updateItemTime(cell);
  }

  playSpeedBtnScale(): void {
    this.view.m_ts_inCd.play();
  }

  /** Shows the button that undoes the last sale. */
  showUndo(row: PropRow): void {
    const { level, name } = row;
    this.tellAgain = () => this.showUndo(row);
    this.setDisplayController(Page.undoDisplay);
    this.showDetailClock(false);
    this.view.m_lab_name.text = text('lang_undoOperation');
    this.describe(text('lang_undoOperation2', LangManager.ins.getConfigById(name ?? ''), level));
  }

  removeUndoDisplay(): void {
    if (this.view.m_ctrl_show.selectedIndex === Page.undoDisplay) this.setDisplayController(Page.noItemDisplay);
  }

  setDisplayController(page: EnumDetailDisplay): void {
    const hidden = this.buttons.filter((button) => !button.showing);
    this.view.m_ctrl_show.selectedIndex = page;
    this.view.m_ctrl_local.selectedIndex = m_oneButton.includes(page) ? 0 : 1;
    for (const button of hidden) if (button.showing) showAfterTaps(button);
  }

  showDetailClock(show: boolean): void {
    this.view.m_ctrl_showTime.selectedIndex = show ? 1 : 0;
  }

  private updateDetailDisplay(cell: GridDataArgs, row: PropRow): void {
    const { view } = this;
    const page = pageOf(cell);
    this.setDisplayController(page);
    view.m_btn_sell.text = row.price ?? '';
    view.m_btn_unlock.m_txt_unlockTime.text = formatMilliseconds3((row.cooldown ?? 0) * 1000);
    if (cell.lockType === LockType.bubble) view.m_btn_unlockBubble.m_txt_value.text = bubblePriceOf(cell);
    if (page === Page.fillDisplay) this.updateFillItemInfo(cell);
    this.describe(descriptionOf(cell, row));
    const counts = showTimeSelectIndexArr.includes(page) || ComposeTimerManager.inst.isWaiting(cell);
    this.showDetailClock(counts);
    if (counts) view.m_comp_time.setTime(cell);
  }

  private updateFillItemInfo(cell: GridDataArgs): void {
    const fillers = cell.subExtraData?._fillData ?? {};
    this.m_fillArr = Object.values(fillers).sort((a, b) => a.id - b.id);
    this.view.m_list_fill.numItems = this.m_fillArr.length;
  }

  private describe(words: string): void {
    const { m_lab_des: field } = this.view;
    field.fontSize = Math.min(getFontSize(words, field.width, field.height) ?? largestLetters, largestLetters);
    field.text = words;
  }

  private onDetailsInfoClick(): void {
    const item = gridViews.getSelectComp()?.gridData.itemID ?? this.m_selectedData?.itemID;
    if (item !== undefined) PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item] });
  }
}

function descriptionOf(cell: GridDataArgs, { id }: PropRow): string {
  if (cell.lockType === LockType.bubble) return text('lang_bubbleTips');
  const words = ItemManager.inst.getDesById(id, true);
  if (SpecialItemManager.ins.getType(id) !== EnumSpecialItemType.BonusFreeTime || !cell.specialExtraData) return words;
  return words + text('remaining') + formatSeconds(cell.specialExtraData.bonusFreeTime ?? 0);
}
