import { EnumCoinEvent } from '../../src/core/enums';
import type { ItemRow, ItemTable } from '../../src/core/tables/item_config';
import { type Table, table } from '../../tools/content/table';
import { furnitureItems } from '../items/furniture';
import { propTable } from './board_items';
import { backgroundTable, clothBoxTable, clothTable, effectTable } from './clothes';
import { mapItemTable } from './furniture';
import { headTable, privilegeTable } from './privileges';

/** Pictures of the currencies 1 to 9; gold, gems and energy look like their smallest pieces. */
const currencyIcons = ['100201', '100101', '100301', '4', '5', '6', '7', '8', '400102'];

/** Ids of the boxes with better contents, which have a picture of their own. */
const finerBoxes = [900006, 900008, 900010, 900011, 900012];

const furnitureSlots = new Map(furnitureItems.map(({ id, slot }) => [id, slot]));

/** Returns the names and pictures of a piece of gold during each festival. Chain 3002 is for the first festival. */
function festivalLooks(goldPiece: number): Partial<ItemRow> {
  const columns = Object.values(EnumCoinEvent).flatMap((festival, index) => {
    const look = goldPiece + (2000 + index) * 100;
    return [
      [festival, String(look)],
      [`${festival}Name`, `item_${look}`],
      [`${festival}Describe`, [`item_des_${look}`]],
    ];
  });
  return Object.fromEntries(columns);
}

function rowsOf(
  name: ItemTable,
  details: Table<{ id: number; name?: string; icon?: string }>,
  look: Partial<Record<'name' | 'icon', (id: number) => string>> = {},
): ItemRow[] {
  return Object.values(details.rows).map((detail) => ({
    id: detail.id,
    name: look.name?.(detail.id) ?? detail.name ?? `item_${detail.id}`,
    icon: look.icon?.(detail.id) ?? detail.icon ?? String(detail.id),
    table: name,
  }));
}

const currencies = currencyIcons.map((icon, index): ItemRow => ({ id: index + 1, name: `item_${index + 1}`, icon }));
const boardItems = rowsOf('prop', propTable).map((row) => (Math.floor(row.id / 100) === 1002 ? { ...row, ...festivalLooks(row.id) } : row));

const rows: ItemRow[] = [
  ...currencies,
  ...boardItems,
  ...rowsOf('head', headTable),
  ...rowsOf('privilege', privilegeTable, { name: (id) => `item_${id}` }),
  ...rowsOf('mapitem', mapItemTable, { name: (id) => `item_${furnitureSlots.get(id)}` }),
  ...rowsOf('cloth', clothTable),
  ...rowsOf('clo_box', clothBoxTable, { icon: (id) => (finerBoxes.includes(id) ? 'clothbox3' : 'clothbox2') }),
  ...rowsOf('bg', backgroundTable),
  ...rowsOf('effect', effectTable),
];

/** All items that a player can own. */
export const itemTable = table<ItemRow>('config/item', Object.fromEntries(rows.map((row) => [row.id, row])));
