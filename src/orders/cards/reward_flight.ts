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
  /** Child of the header that the icon flies to. If it is missing, the icon flies to the header itself. */
  aim: UIObject | undefined;
  landed: () => void;
}

const steps = 30;
/** Half the size of the flying icon, which is positioned by its top left corner. */
const half = 60;

/**
 * Lets the reward of an order fly from its card to the header, where it is counted. If the card already belongs to another customer, that
 * customer's reward stays visible.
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
    // Only count up to the current total. Rewards that are paid later are counted when they land.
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

/** Returns the position of the icon's top left corner at which the icon is centered on an object. */
function cornerAt(object: UIObject): Point {
  const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
  return { x: x - half, y: y - half };
}
