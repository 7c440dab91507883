import { UI_ExtraItem } from '@views/Compose';
import { ComposeManager, LockType } from '../../board';
import { EnumWeakGuideIDType } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { ItemManager } from '../../items';
import { OrderManager } from '../order_manager';

const { ExtraItemClick } = EnumWeakGuideIDType;

/** Card of the granted items. Each tap places the next one on the board. */
export class ExtraItem extends UI_ExtraItem {
  private index = 0;

  override init(): void {
    this.m_loader_click.on('click', this, this.clickExtraItem);
    this.m_mc_light.timeScale = 0.6;
  }

  /** `queue` has the next item at its end; `index` is the card's place in the list. */
  override setData(queue: readonly number[], index: number): void {
    this.index = index;
    this.m_txt_count.text = queue.length;
    void this.m_laoder_icon.setUrl(ItemManager.inst.getItemByID(queue.at(-1)!)?.url2 ?? '');
    if (!this.m_mc_light.playing) this.m_mc_light.play(-1);
    features.guide?.checkFristExtraRewardGuide();
  }

  private clickExtraItem(): void {
    const orders = OrderManager.ins;
    // If the board is full, `findEmptyGrid` tells the player.
    if (orders.OrderIsMoving || !orders.extraOrderSpace || !ComposeManager.inst.findEmptyGrid()) return;
    const start = this.m_laoder_icon.localToGlobal(this.m_laoder_icon.width / 2, this.m_laoder_icon.height / 2);
    const item = orders.reduceExtraOrder()!;
    const { guide } = features;
    if (!orders.extraOrderSpace && guide?.checkWeakGuideDoing(ExtraItemClick)) guide.completeWeakGuide(ExtraItemClick, false);
    const cell = ComposeManager.inst.addGridData(item, LockType.free, null, null, false);
    if (cell) EventManager.ins.emit(EventType.MOVE_BOARD_ITEM_TWEEN, cell, start);
    EventManager.ins.emit(EventType.REMOVE_UNDO_DISPLAY);
    const { extraOrder } = orders;
    if (extraOrder.length) this.setData(extraOrder, this.index);
    else EventManager.ins.emit(EventType.EXTRA_ORDER_DISAPPEAR, this.index);
  }
}
