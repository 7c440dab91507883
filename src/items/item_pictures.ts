import { features } from '../core/features';
import { Global } from '../core/global';
import type { ItemRow, MapItemRow } from '../core/tables/item_config';
import { loader } from '../engine/loader';
import { festivalRuns } from './festival_gold';

/** Prefix of the picture names of gold. */
export const goldPrefix = '1002';
/** Prefix of the first items in the game. Their pictures are loaded from the folder of the UI packages. */
const firstGoods = '2001';

/** Pictures of gold: the usual ones, those that the board shows now, or those of the current festival. */
export type Look = 'plain' | 'board' | 'festival';

const prefixOf = (icon: string): string => icon.slice(0, 4);
const itemFolder = (): string => `${Global.ins.basePathDir}item/`;

/** Returns the URL of a board item's picture. Each chain has its own atlas. */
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

/**
 * Returns the URL of the furniture style that an item unlocks; empty if there is none. With `inRoom`, passes the furniture's `grid` to the
 * map.
 */
export async function furnitureUrl({ mapid, indexid }: MapItemRow, inRoom = false): Promise<string> {
  const { map } = features;
  if (map?.curMapID === undefined) return '';
  const slot = map.getFurnitureByID(map.curMapID, mapid);
  const style = slot?.itemIDArr?.[indexid];
  return style === undefined ? '' : ((await map.getMapItemUrl(map.curMapID, style, inRoom ? slot?.grid : 0)) ?? '');
}
