import { BoardType, ComposeManager } from '../../board';
import { EnumFlyIcon, EnumItemId, EnumSubsidiaryEvent } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import type { Point } from '../../core/geometry';
import { SoundManager } from '../../core/sound_manager';
import { CommonManager } from '../../items';
import type { Component, UIObject } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import { MainOrderItem } from './main_order_item';
import type { OrderItem } from './order_item';
import { ticketIcon } from './reward_icons';

interface Flight {
  icon: string;
  /** A child of the header; the header itself when it has none. */
  aim: UIObject | undefined;
  landed: () => void;
}

const steps = 30;
/** Half of what flies, which is placed by its corner. */
const half = 60;

/**
 * What an order has paid flies from its card to the first one of the list, where it is counted. Who has the card by now keeps showing what
 * they will pay.
 */
export function flyReward(card: OrderItem, orderID: number, header: Component): void {
  const { icon, aim, landed } = flightTo(header);
  if (card.orderID === orderID) {
    if (aim) card.m_lab_num.text = '';
    card.m_img_star.visible = false;
  }
  AnimationManager.ins.playStarTween(cornerAt(card.m_img_star), cornerAt(aim ?? header), icon, steps, card, aim && landed);
}

function flightTo(header: Component): Flight {
  if (header instanceof MainOrderItem) {
    // What has been paid in the meantime shows when it lands itself.
    const total = CommonManager.ins.getCoinItemNumById(EnumItemId.Star);
    const landed = (): void => {
      SoundManager.ins.playSound('star');
      header.receiveStars(total);
    };
    return { icon: EnumFlyIcon.Star, aim: header.m_comp_star, landed };
  }
  const { subsidiary } = features;
  if (ComposeManager.inst.getBoardType() === BoardType.event && subsidiary?.eventId === EnumSubsidiaryEvent.birthDay) {
    const landed = (): void => {
      SoundManager.ins.playSound('star');
      EventManager.ins.emit(EventType.ADD_SUBSIDIARY_PRO);
    };
    return { icon: EnumFlyIcon.XP, aim: header.getChild('pb1'), landed };
  }
  const landed = (): void => {
    EventManager.ins.emit(EventType.UPDATE_LIMIT_TASK_PROGRESS);
    subsidiary?.checkWin();
  };
  return { icon: ticketIcon(), aim: header.getChild('loader_icon'), landed };
}

/** Where the corner of what flies is when its middle lies over an object's middle. */
function cornerAt(object: UIObject): Point {
  const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
  return { x: x - half, y: y - half };
}
