import type { UI_CompTime } from '@views/Compose';
import { bubblePriceOf, ComposeManager, ComposeTimerManager, LockType } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { timers } from '../engine/clock';
import type { GridComp } from './grid_comp';
import { showAfterTaps } from './show_after_taps';

/** Milliseconds after a release during which the button still counts as held. */
const rest = 200;

/** Button on a field that ends an item's timer or buys the item in a bubble. */
export class FieldButton {
  /** Whether a finger is on the button, or has just left it. */
  held = false;

  private made: UI_CompTime | undefined;

  constructor(private readonly view: GridComp) {}

  /** Returns the button. Adds its listeners at the first use. */
  private get button(): UI_CompTime {
    if (this.made) return this.made;
    const button = this.view.m_com_item.m_comp_addSpeed.component as UI_CompTime;
    this.made = button;
    button.on('press', this, this.onDown);
    for (const event of ['release', 'leave']) button.on(event, this, this.onUp);
    button.m_btn_addSpeed.on('click', this, () => this.ask(EventType.ON_UNLOCK_BUBBLE_CLICK, EventType.ON_ADDSPEED_CLICK));
    button.m_btn_addSpeedVideo.on('click', this, () => this.ask(EventType.ON_UNLOCK_BUBBLE_VIDEO_CLICK, EventType.ON_ADDSPEEDVIDEO_CLICK));
    return button;
  }

  get shown(): boolean {
    return this.view.m_com_item.m_ctrl_showTime2.selectedIndex === 1;
  }

  /** Shows the button with its price if the player can spend gems on the cell, and hides it otherwise. */
  check(): void {
    const price = this.price();
    if (price === undefined) {
      this.hide();
      return;
    }
    const { button } = this;
    const appears = !this.shown;
    this.view.m_com_item.m_ctrl_showTime2.selectedIndex = 1;
    if (appears) showAfterTaps(button);
    button.m_ct_type.selectedIndex = 0;
    button.m_btn_addSpeed.m_txt_value.text = price;
  }

  hide(): void {
    this.view.m_com_item.m_ctrl_showTime2.selectedIndex = 0;
  }

  private price(): number | undefined {
    const { gridData: cell, m_com_item: item } = this.view;
    const timersOfBoard = ComposeTimerManager.inst;
    if (timersOfBoard.checkItemInCharging(cell)) return undefined;
    if (cell.lockType === LockType.bubble) return bubblePriceOf(cell);
    const waits = item.m_ctrl_showTime.selectedIndex === 1 && !ComposeManager.inst.isSpecialItem(cell);
    // A tap on a producer with outputs must give one, even if the producer also waits for its next drop.
    if (!waits || cell.recoverExtraData?.capacity) return undefined;
    timersOfBoard.updateItemTime(cell);
    const price = timersOfBoard.getSpeedCost();
    return price < 0 ? undefined : price;
  }

  /** Emits an event, so that the board's screen performs the action for the selected cell. */
  private ask(ofBubble: string, ofOthers: string): void {
    EventManager.ins.emit(this.view.gridData.lockType === LockType.bubble ? ofBubble : ofOthers);
  }

  private onDown(): void {
    timers.clear(this, this.release);
    this.held = true;
  }

  private onUp(): void {
    timers.once(rest, this, this.release);
  }

  private release(): void {
    this.held = false;
  }
}
