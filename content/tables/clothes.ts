import type { ClothBoxRow, ClothRow, SceneryRow } from '../../src/core/tables/item_config';
import { clothesDrawn } from '../../tools/art/people';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { clothes, clothSources, positionOf } from '../items/clothes';

export const clothTable = table<ClothRow>(
  'config/cloth',
  Object.fromEntries(
    clothes.map(({ id, from }) => {
      const position = positionOf(id);
      const drawn = clothesDrawn()[id];
      if (!drawn) throw new Problem('content/items/clothes.tsv', String(id), 'is not drawn yet. Run npm run art.');
      const { places, hides } = drawn;
      const row: ClothRow = {
        id,
        name: `item_${id}`,
        quality_number: 1,
        icon: String(id),
        slot: Object.keys(places).map((slot) => `${id}_${slot}`),
        ...(hides.length ? { hide_slot: hides } : {}),
        position,
        mutex: position === 7 ? 3 : position,
        unlock_condition: `cloth_unlock_${clothSources[from]}`,
      };
      return [id, row];
    }),
  ),
);

/** Returns the clothes of these suits that errands give. The dresses aren't among them, because chapters give those. */
const piecesOf = (...suits: number[]): number[] =>
  clothes.filter((cloth) => cloth.from === 'box' && suits.includes(cloth.suit)).map(({ id }) => id);

const backgrounds = [1000001, 1000002, 1000003, 1000004, 1000005, 1000006];
const effects = ['xuehua', 'rain', 'petals', 'fireflies', 'bubbles', 'paperstars', 'cloud'];

/** Contents of each box, and the number of pieces that it gives. Errands and chapters together give all of them. */
const boxes: Readonly<Record<number, { inside: number[]; count: number }>> = {
  900001: { inside: piecesOf(2), count: 1 },
  900002: { inside: piecesOf(2), count: 1 },
  900003: { inside: piecesOf(2, 3, 14), count: 2 },
  900004: { inside: piecesOf(3).slice(1), count: 2 },
  900005: { inside: piecesOf(5), count: 1 },
  900006: { inside: piecesOf(6), count: 2 },
  900007: { inside: piecesOf(5, 6), count: 1 },
  900008: { inside: piecesOf(8, 12), count: 2 },
  900009: { inside: piecesOf(14), count: 1 },
  900010: { inside: piecesOf(5, 6, 14), count: 2 },
  900011: { inside: backgrounds, count: 1 },
  900012: { inside: effects.map((_, index) => 1100001 + index), count: 1 },
};

export const clothBoxTable = table<ClothBoxRow>(
  'config/clo_box',
  Object.fromEntries(
    Object.entries(boxes).map(([id, { inside, count }]): [string, ClothBoxRow] => [
      id,
      {
        id: Number(id),
        cloth: inside,
        weight: Number(id) <= 900002 ? ['80', '15', '5'] : ['50', '35', '15'],
        number: count,
        showcloth: inside,
      },
    ]),
  ),
);

function scenery(id: number, name: string, resource: string, position: number): SceneryRow {
  return { id, name, resource, icon: String(id), quality_number: 1, position, mutex: position };
}

/** Backgrounds behind the player's character. */
export const backgroundTable = table<SceneryRow>(
  'config/bg',
  Object.fromEntries(backgrounds.map((id, index) => [id, scenery(id, `bgname_${index + 1}`, `bg${index + 1}`, 8)])),
);

/** Effects around the player's character. */
export const effectTable = table<SceneryRow>(
  'config/effect',
  Object.fromEntries(effects.map((resource, index) => [1100001 + index, scenery(1100001 + index, `Eeffect_00${index + 1}`, resource, 9)])),
);
