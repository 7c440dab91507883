import type { MapItemRow } from '../../src/core/tables/item_config';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { type FurnitureItem, furnitureItems } from '../items/furniture';
import { slotNumbers } from '../world/places';
import { tasks } from '../world/sheets';

/** Birthday furniture stands where no task works: it comes by itself once the gallery is open. */
const galleryOpen = '20-1';

function mapItemRow({ id, slot, style }: FurnitureItem): MapItemRow {
  const task = tasks.find((one) => one.slot === slot);
  const mapid = slotNumbers.get(slot);
  if (mapid === undefined) throw new Problem('content/items/furniture.tsv', String(id), `rooms.tsv has no piece ${slot}`);
  if (task) return { id, mapid, indexid: style, unlock: `${task.chapter}-${task.id}` };
  return { id, mapid, indexid: style, unlock: galleryOpen, unlockmap: mapid };
}

export const mapItemTable = table<MapItemRow>(
  'config/mapitem',
  Object.fromEntries(furnitureItems.map((item) => [item.id, mapItemRow(item)])),
);
