import { UI_RestoreBuyPanel } from '@views/Common';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import type { PaidOrder } from './native_pay_server';
import { deliverOrders } from './restore';

const found = 2;

/** Delivers purchases that were paid at an earlier start of the game but are missing. */
export class RestoreBuyPanel extends UI_RestoreBuyPanel {
  private orders: readonly PaidOrder[] = [];

  override init(): void {
    this.m_btn_close.on('click', this, () => this.clickClose1());
    this.m_btn_get.setFirstScale(this.m_btn_get.scaleX);
    this.m_btn_get.on('click', this, this.deliver);
  }

  override setData(_kind?: number, orders: readonly PaidOrder[] = []): void {
    this.orders = orders;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_lang_title.text = text('lang_restoreTitle');
    this.m_lang_msg.text = text('lang_restoreTips');
    this.m_btn_get.title = text('lang_receive');
  }

  override onOpen(): void {
    this.m_ctrl_reward.selectedIndex = found;
  }

  /** Delivers all orders. A second tap has no effect. */
  private deliver(): void {
    const { orders } = this;
    if (!orders.length) return;
    this.orders = [];
    deliverOrders(orders, () => {
      features.server?.saveRewardData();
      this.close();
    });
  }
}
