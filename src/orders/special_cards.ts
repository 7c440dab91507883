import { EnumSpecialOrderType as Card } from '../core/enums';
import { features } from '../core/features';
import { ExtraOrders } from './extra_orders';

/** Cards of the main board that are not orders, in the order of the list, with the condition for each card. */
const gates: readonly (readonly [card: Card, shows: () => boolean | undefined])[] = [
  [Card.BpassEnter, () => features.bpass?.checkBpassEnterShow(true)],
  [Card.OrderPackEnterComp, () => features.newGifts?.checkHaveOrderPack()],
  [Card.Newbipack, () => features.gifts?.checkNewbipackIsAlive()],
  [Card.CoinEventItem, () => features.coinEvent?.inCoinEvent()],
  [Card.SideOrder, () => features.sideTasks?.checkHasNoActivateOpenSideTask()],
  [Card.ExtarItem, () => ExtraOrders.ins.extraOrderSpace === 1],
  [Card.PiggyItem, () => features.piggyBank?.inEvent()],
];

/** Returns the cards to show. The event's board only has the card of granted items. */
export function specialCards(onMainBoard: boolean): Card[] {
  return gates.filter(([card, shows]) => (onMainBoard || card === Card.ExtarItem) && shows()).map(([card]) => card);
}
