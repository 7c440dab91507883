import { ComposeManager } from '../../board';
import { EnumNewTrigger } from '../../core/enums';
import { Global } from '../../core/global';
import { joined, madeOnce } from '../../core/joined';
import { DataManager } from '../../core/records';
import { rowsOf } from '../../core/tables/rows';
import { onRenewal } from '../../items/record_renewal';
import { PanelManager } from '../../ui/panel_manager';
import { dueOffers } from '../due_offers';
import { GiftEntries } from './gift_entries';
import type { GiftRecord } from './gift_record';
import { NewGiftManager } from './new_gift_manager';
import { NewbiePack } from './newbie_pack';
import { OrderPacks } from './order_packs';
import { ShortagePacks } from './shortage_packs';

/** Starts packs, opens their panels, and registers packs that were delivered without a panel. */
class PackEvents {
  constructor(
    private readonly shortages: ShortagePacks,
    private readonly newbies: NewbiePack,
    private readonly orders: OrderPacks,
  ) {}

  init(): void {
    this.resume();
    onRenewal('local_gift', this, this.forget, this.resume);
    const { newbies, orders } = this;
    dueOffers.enter('newbie pack', {
      isDue: () => newbies.popNewbiepack,
      show: () => {
        newbies.popNewbiepack = false;
        PanelManager.ins.openPanel('top', 'NewbipackPanel');
      },
    });
    dueOffers.enter('order pack', {
      isDue: () => this.hasOrderPack && ComposeManager.inst.inMainBoard(),
      show: () => {
        orders.orderPackPop = false;
        PanelManager.ins.openPanel('top', 'OrderPackPanel');
      },
    });
  }

  /** Runs when an order appears on the main board for the first time (`kind` 2), or is completed on any board (`kind` 1). */
  checkOrderPackTrigger(order: number, kind: 1 | 2): void {
    if (!Global.openPurchase()) return;
    this.newbies.checkNewbiepackTrigger(`${kind}_${order}`);
    if (!this.newbies.popNewbiepack) {
      this.orders.beginOrderPack(`${kind}:${order}`);
      if (!this.hasOrderPack) beginGift(order, kind);
    }
    dueOffers.showNextOffer();
  }

  /** Runs when the order list has stopped moving. The panel of a new pack may open then. */
  checkOrderPackPop(): void {
    dueOffers.showNextOffer();
  }

  /** Marks a pack that was delivered without its panel as bought, and ends its offer. */
  notePackBought(goodsId: number): void {
    const isIt = ({ purchaseID }: { purchaseID: number | string }): boolean => Number(purchaseID) === goodsId;
    const { shortages, newbies, orders } = this;
    const shortage = rowsOf(shortages.respackCfg).find(isIt);
    const order = rowsOf(orders.orderpack).find(isIt);
    if (shortage) shortages.noteRespackBought(shortage);
    else if (order) orders.noteOrderPackBought(order.id);
    else if (newbies.newbiepack && isIt(newbies.newbiepack)) newbies.endNewbiepack();
  }

  /** Whether the panel of a pack waits to be opened, and the pack is still on sale. */
  private get hasOrderPack(): boolean {
    return this.orders.orderPackPop && NewGiftManager.ins.checkHaveOrderPack();
  }

  private forget(): void {
    this.newbies.popNewbiepack = false;
    this.orders.orderPackPop = false;
  }

  private resume(): void {
    this.orders.initOrderPackTimer();
    this.newbies.addNewbiepackTimer();
  }
}

function beginGift(order: number, kind: 1 | 2): void {
  NewGiftManager.ins.checkNewGiftTrigger(kind === 1 ? EnumNewTrigger.finishOrder : EnumNewTrigger.addOrder, order);
  NewGiftManager.ins.popNewGiftUIByGoodsID();
}

function build() {
  const record = DataManager.inst.getDataRecorde<GiftRecord>('local_gift');
  const [shortages, newbies, orders] = [new ShortagePacks(record), new NewbiePack(record), new OrderPacks(record)];
  return joined(new PackEvents(shortages, newbies, orders), shortages, newbies, orders, new GiftEntries(record, newbies, orders));
}

/** Manages the packs that the game offers by itself: to players who lack a currency, to new players, and for orders. */
export type GiftManager = ReturnType<typeof build>;

const made = madeOnce(build, (manager) => manager.init());

export const GiftManager = {
  get ins(): GiftManager {
    return made();
  },
};
