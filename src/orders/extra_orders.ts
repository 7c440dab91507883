import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import { onGrant, onRenewal } from '../items';
import type { OrderRecord } from './order_record';
import './order_record';

const mainBoard = 1;
/** An item of older versions, and the item that replaces it in saves. */
const [oldItem, itsSuccessor] = [201805, 201902];

/** Board items that the player was granted and has not placed on a board yet. */
export class ExtraOrders {
  private static made: ExtraOrders | undefined;
  readonly record = DataManager.inst.getDataRecorde<OrderRecord>('local_order');

  static get ins(): ExtraOrders {
    ExtraOrders.made ??= new ExtraOrders();
    return ExtraOrders.made;
  }

  private constructor() {
    this.fill();
    onRenewal('local_order', this, this.fill);
  }

  /** Adds an item. `target` is false for the current board, true for the main board and a number for the event's board. */
  addExtraOrder(item: number, refresh = true, target: boolean | number = false, log = true): void {
    this.queueFor(target).unshift(item);
    if (refresh && features.panels?.isShowing('ComposePanel')) EventManager.ins.emit(EventType.UPDATE_ORDER_LIST, true, 1);
    if (log) features.compose?.sendUserItemEvent2(item);
  }

  /** Items that wait for the current board. The last one is placed next. Bags come before all other items. */
  get extraOrder(): number[] {
    const { bag } = EnumParticularItem;
    const queue = this.queueFor(false);
    const others = queue.filter((item) => item !== bag);
    const bags = queue.length - others.length;
    if (bags && queue.slice(others.length).some((item) => item !== bag)) {
      queue.splice(0, queue.length, ...others, ...Array<number>(bags).fill(bag));
    }
    return queue;
  }

  get extraOrderSpace(): 0 | 1 {
    return this.queueFor(false).length ? 1 : 0;
  }

  reduceExtraOrder(): number | undefined {
    return this.queueFor(false).pop();
  }

  private queueFor(target: boolean | number): number[] {
    const onMain = target === true || (target === false && (features.compose?.getBoardType() ?? mainBoard) === mainBoard);
    return onMain ? this.record.extraOrderArr : this.record.extraOrderArr2;
  }

  private fill(): void {
    const queue = this.record.extraOrderArr;
    for (const [index, item] of queue.entries()) if (item === oldItem) queue[index] = itsSuccessor;
  }
}

onGrant('prop', ({ id, count, source, board }) => {
  for (let unit = 0; unit < count; unit++) ExtraOrders.ins.addExtraOrder(id, true, board, source !== undefined);
});
