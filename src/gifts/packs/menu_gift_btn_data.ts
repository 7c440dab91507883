import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { formatMilliseconds11, formatMilliseconds16 } from '../../core/format';
import { serverTime } from '../../core/server_time';
import type { Button } from '../../toolkit';

export type GiftId = 'newbipack' | 'orderpack';

const formats = { newbipack: formatMilliseconds11, orderpack: formatMilliseconds16 } as const;

/** Shows the remaining time of a pack on its button. A tap opens the panel of the pack. */
export class MenuGiftBtnData {
  constructor(
    private readonly button: Button,
    readonly giftID: GiftId,
  ) {
    button.on('click', this, () => features.gifts?.openGiftUIByEnumId(giftID));
  }

  setData(): void {
    this.clearData();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.update);
    this.update();
  }

  clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.update);
  }

  private update(): void {
    const left = (features.gifts?.getGiftEndTimeByEnumId(this.giftID) ?? 0) - serverTime();
    this.button.title = left > 0 ? formats[this.giftID](left) : '0h00m';
    if (left > 0) return;
    this.clearData();
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST_BTN);
  }
}
