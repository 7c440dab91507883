import { UI_OrderPiggyItem } from '@views/Compose';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import type { Component, Label } from '../../toolkit';
import { showStage } from './bottle_stage';
import { PiggyBankManager } from './piggy_bank_manager';

const listeners = {
  [EventType.CHECK_BUNDLES_RED]: 'checkRed',
  [EventType.PLAY_PIGGY_INCREASE]: 'playIncrease',
  [EventType.UPDATE_ORDER_PIGGY]: 'updateData',
  [EventType.CHECK_PIGGY_IN_TIME]: 'checkTime',
} as const;

/** Card of the elf's bottle in the row of orders. */
export class OrderPiggyItem extends UI_OrderPiggyItem {
  override init(): void {
    this.on('click', this, () => PiggyBankManager.inst.openPiggyPanel());
    for (const [event, listener] of Object.entries(listeners)) EventManager.ins.addNotice(event, this, this[listener]);
  }

  override setData(): void {
    const piggy = PiggyBankManager.inst;
    this.m_cType.selectedIndex = piggy.getGoalType();
    this.checkRed();
    showStage(this.bottle, piggy.getProgress2());
    this.updateProgress();
    this.checkTime();
  }

  updateData(): void {
    this.setData();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private get bottle(): Component {
    return this.m_btn_bottle.getChild<Component>('comp_bottle')!;
  }

  private checkRed(): void {
    this.m_btn_bottle.getController('cRed')!.selectedIndex = PiggyBankManager.inst.checkRed() ? 1 : 0;
  }

  /** Plays the animation of gained stars. A gain of -1 means that the bottle is full. */
  private playIncrease(gain: number): void {
    const isFull = gain < 0;
    this.m_txt_increase.text = isFull ? LangManager.ins.getTextById('lang_full') : `+${gain}`;
    (isFull ? this.m_ts_increase2 : this.m_ts_increase).play();
    this.updateProgress();
  }

  private updateProgress(): void {
    const piggy = PiggyBankManager.inst;
    const stage = piggy.getProgress2();
    const isFull = piggy.checkFull();
    this.title = piggy.getProgress();
    this.m_btn_bottle.getChild<Label>('comp_count')!.title = String(piggy.getNowValue());
    if (stage !== piggy.getNumFlag()) {
      piggy.setNumFlag(stage);
      this.bottle.getTransition(`ts${stage}`)?.play();
    }
    const shake = this.m_btn_bottle.getTransition('ts_loop')!;
    this.m_cFull.selectedIndex = isFull ? 1 : 0;
    if (!isFull) shake.stop();
    else if (!shake.playing) shake.play(-1);
  }

  /** Shows the remaining time if the bottle is full. */
  private checkTime(): void {
    const inTime = PiggyBankManager.inst.inTime();
    for (const part of [this, this.m_btn_bottle]) part.getController('cTime')!.selectedIndex = inTime ? 1 : 0;
    this.clearData();
    if (!inTime) return;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  private updateTime(): void {
    this.m_btn_bottle.getChild('txt_time')!.text = PiggyBankManager.inst.getTimeStr();
  }
}
