import { EnumFlyIcon, EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { ItemManager } from '../../items';

/** Returns the url of the picture for an order's reward. */
export function rewardIcon(item: number): string | Promise<string> {
  if (item === EnumItemId.Star) return EnumFlyIcon.Star;
  if (item === EnumItemId.XP) return EnumFlyIcon.XP;
  if (item === EnumItemId.TKT) return ticketIcon();
  return ItemManager.inst.getItemByID(item)?.url ?? '';
}

export function ticketIcon(): string {
  return Global.ins.getItemIcon(features.subsidiary?.m_royalIcon ?? '');
}
