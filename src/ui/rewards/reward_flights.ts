import { EnumFlyIcon, EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import type { Loader } from '../../toolkit';
import { type FlyData, TipsManager } from '../tips_manager';
import type { RewardCell } from './reward_rows';

/** Rewards that the player claims. Furniture is passed to the house. All other rewards fly to their buttons or counters. */
export interface Claim {
  flights: Record<string, FlyData>;
  furniture: number[];
}

/** Sorts the rewards into flights and furniture. Rewards with the same item id fly together. */
export function claimOf(cells: readonly RewardCell[], starIcon: 'common' | 'own'): Claim {
  const claim: Claim = { flights: {}, furniture: [] };
  for (const cell of cells) {
    const item = cell._itemData;
    if (!item) continue;
    const icon = item.id === EnumItemId.Star && starIcon === 'common' ? EnumFlyIcon.Star : item.url;
    if (item.table === 'mapitem') claim.furniture.push(item.id);
    else claim.flights[item.id] = flightFrom(cell.m_loader_item, icon, item.id);
  }
  return claim;
}

/** Returns the flight of the bonus gems. It starts at the gem that the player sees. */
export function bonusFlight(gem: Loader): FlyData | undefined {
  const item = features.items?.getItemByID(EnumItemId.Diamond);
  return item && flightFrom(gem, item.url, item.id);
}

/** Returns a flight whose icon starts with the place and size of a shown picture. */
export function flightFrom(shown: Loader, icon: string | Promise<string>, id: number): FlyData {
  const { width, height } = shown;
  const [own, ownHeight] = [shown.contentWidth || width, shown.contentHeight || height];
  const scale = Math.min(width / own, height / ownHeight);
  const start = shown.localToGlobal((width - own * scale) / 2, (height - ownHeight * scale) / 2);
  const end = shown.localToGlobal((width + own * scale) / 2, (height - ownHeight * scale) / 2);
  return TipsManager.ins.createFlyData(icon, start, id, null, 1, Math.hypot(end.x - start.x, end.y - start.y) / own);
}
