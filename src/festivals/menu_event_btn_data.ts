import { EnumMenuEventBtn } from '../core/enums';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds11 } from '../core/format';
import { serverTime } from '../core/server_time';
import type { Button, Controller } from '../toolkit';
import { CoinManager } from './coin_manager';

/** Shows the remaining time and red dot of a festival or the battle pass on its button. A tap opens the event. */
export class MenuEventBtnData {
  private id = '';

  constructor(
    private readonly button: Button,
    private readonly red?: Controller,
  ) {
    button.on('click', this, () => openEventUIByEnumId(this.id));
  }

  setData(id: string): void {
    this.clearData();
    this.id = id;
    this.checkRed();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  checkRed(): void {
    if (this.red) this.red.selectedIndex = CoinManager.inst.checkRed() ? 1 : 0;
  }

  private updateTime(): void {
    if (this.id !== EnumMenuEventBtn.bpass) {
      this.button.title = CoinManager.inst.updateTime();
      return;
    }
    const left = (features.bpass?.bpassEndTime ?? 0) - serverTime();
    this.button.title = left > 0 ? formatMilliseconds11(left) : '00h00m';
    if (left > 0) return;
    this.clearData();
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
  }
}

/** Returns the events that share a button on the main screen. Festivals have a button of their own. */
export function getMenuEventIDs(): string[] {
  return features.bpass?.checkBpassOpen() ? [EnumMenuEventBtn.bpass] : [];
}

/** Checks whether a reward of the battle pass can be claimed. */
export function getEventRed(): boolean {
  return features.bpass?.checkCanGetReward(false) ?? false;
}

export function getEventEndTimeByEnumId(id: string): number | undefined {
  return id === EnumMenuEventBtn.bpass ? features.bpass?.bpassEndTime : CoinManager.inst.getEndTime();
}

function openEventUIByEnumId(id: string): void {
  const { inst: festivals } = CoinManager;
  if (id === EnumMenuEventBtn.bpass) features.bpass?.openBpassMain();
  else if (festivals.unlockAndInTime) festivals.openEventPanel();
  else festivals.openEventPanelAndLast();
}
