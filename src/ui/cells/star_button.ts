import type { UI_NewMainOrderItem } from '@views/Common';
import { loopWhile } from '../loop_while';

/** Animates the button with the stars while the player has enough of them for a task. */
export function moveStars(button: UI_NewMainOrderItem, canPay: boolean): void {
  loopWhile(canPay, button.m_mc_loop);
  loopWhile(canPay, button.m_comp_mainOrder.m_comp_tran.getTransition('ts0'));
}
