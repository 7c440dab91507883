import { features } from '../../core/features';
import type { UIObject } from '../../toolkit';
import type { GuideHandItem } from '../../ui/cells/guide_hand_item';

/** Points the hand at a button if a video task has led the player to this section. Hides the hand otherwise. */
export function pointAt(hand: GuideHandItem, section: number, button: () => UIObject | undefined): void {
  const { freeGifts } = features;
  const isWanted = Boolean(freeGifts?.jumpGuide) && Number(freeGifts?.jumpShopGoods) === section;
  if (!isWanted) {
    hand.visible = false;
    hand.m_t10.stop();
    return;
  }
  const target = button();
  if (!target || !hand.parent) return;
  const middle = target.localToGlobal(target.width / 2, target.height / 2);
  const { x, y } = hand.parent.globalToLocal(middle.x, middle.y);
  hand.setPosition(x, y);
  hand.visible = true;
  if (!hand.m_t10.playing) hand.m_t10.play(-1);
}
