import type { MapItemRow } from '../../src/core/tables/item_config';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { type FurnitureItem, furnitureItems } from '../items/furniture';
import { slotNumbers } from '../world/places';
import { tasks } from '../world/sheets';

/** Task after which the gallery is open. Birthday furniture belongs to no task, and appears by itself after this one. */
const galleryOpen = '20-1';

function mapItemRow({ id, slot, style }: FurnitureItem): MapItemRow {
  const task = tasks.find((one) => one.slot === slot);
  const mapid = slotNumbers.get(slot);
  if (mapid === undefined)
    throw new Problem('content/items/furniture.tsv', String(id), `there is no piece ${slot} in content/world/rooms.tsv`);
  if (task) return { id, mapid, indexid: style, unlock: `${task.chapter}-${task.id}` };
  return { id, mapid, indexid: style, unlock: galleryOpen, unlockmap: mapid };
}

export const mapItemTable = table<MapItemRow>(
  'config/mapitem',
  Object.fromEntries(furnitureItems.map((item) => [item.id, mapItemRow(item)])),
);
