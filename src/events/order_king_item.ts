import { UI_OrderKingItem } from '@views/Compose';
import { EnumSubsidiaryEvent } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { Customer } from '../orders/cards/customer';
import { showHand } from '../orders/cards/hand';
import { SubsidiaryManager } from './subsidiary_manager';

/** Card of the king, with a button that starts the challenge. The challenge begins when the king has left. */
export class OrderKingItem extends UI_OrderKingItem {
  private king!: Customer;

  override init(): void {
    this.king = new Customer(this.m_comp_model.getChild('loader_icon')!, () => {
      if (!this.king.isLeaving) this.king.playSkAni('waits');
    });
    this.m_btn_start.on('click', this, () => this.king.leave(begin));
    EventManager.ins.addNotice(EventType.SHOW_ROYAL_WEAK_GUIDE, this, this.pointAtStart, [true]);
    EventManager.ins.addNotice(EventType.HIDE_ROYAL_WEAK_GUIDE, this, this.pointAtStart, [false]);
  }

  override setData(): void {
    this.m_btn_start.title = LangManager.ins.getTextById('lang_start1');
    void this.king.addRole(SubsidiaryManager.inst.m_king, true);
  }

  override clearData(): void {
    this.king.delRole();
    this.pointAtStart(false);
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  private pointAtStart(points: boolean): void {
    showHand(this.m_comp_hand, points);
    SubsidiaryManager.inst.isShowGuide = points;
  }
}

function begin(): void {
  SubsidiaryManager.inst.openEvent(EnumSubsidiaryEvent.challenge);
  EventManager.ins.emit(EventType.UPDATE_PREPARE_MASK);
}
