import { features } from '../core/features';
import { Global } from '../core/global';
import type { ItemRow, MapItemRow } from '../core/tables/item_config';
import { loader } from '../engine/loader';
import { festivalRuns } from './festival_gold';

/** Pieces of gold carry this in front of their picture's name. */
export const goldPrefix = '1002';
/** The first goods of the game are loaded from beside the packages. */
const firstGoods = '2001';

/** How gold looks: as ever, as the board shows it now, or as the festival that is set has it. */
export type Look = 'plain' | 'board' | 'festival';

const prefixOf = (icon: string): string => icon.slice(0, 4);
const itemFolder = (): string => `${Global.ins.basePathDir}item/`;

/** A picture of a board item lies in the atlas of its chain. */
export function pictureOf(icon: string, folder = itemFolder()): string {
  return `${folder}${prefixOf(icon)}/${icon}.png`;
}

export async function itemUrl({ bean_item: row }: { readonly bean_item: ItemRow }, look: Look): Promise<string> {
  if (row.table !== 'prop') return Global.ins.getItemIcon(row.icon);
  const icon = iconOf(row, look);
  const besidePackages = look !== 'festival' && prefixOf(icon) === firstGoods;
  const folder = besidePackages ? 'ui/' : itemFolder();
  await loader.load(`${folder}${prefixOf(icon)}.atlas`, { patient: true });
  return pictureOf(icon, folder);
}

function iconOf(row: ItemRow, look: Look): string {
  const asEver = look === 'plain' || (look === 'board' && !(prefixOf(row.icon) === goldPrefix && festivalRuns()));
  const tag = asEver ? '' : (features.coinEvent?.getEventTag() ?? '');
  return (row as unknown as Readonly<Record<string, string | undefined>>)[tag] ?? row.icon;
}

/** The style that a furniture item brings, as the house shows it; from the room's own pictures when `inRoom`. */
export async function furnitureUrl({ mapid, indexid }: MapItemRow, inRoom = false): Promise<string> {
  const { map } = features;
  if (map?.curMapID === undefined) return '';
  const slot = map.getFurnitureByID(map.curMapID, mapid);
  const style = slot?.itemIDArr?.[indexid];
  return style === undefined ? '' : ((await map.getMapItemUrl(map.curMapID, style, inRoom ? slot?.grid : 0)) ?? '');
}
