import { expect, it } from 'vitest';
import type { Pair } from '../../src/core/geometry';
import type { Skeleton } from '../../src/engine/skeleton';
import { Wanderer } from '../../src/home/effects/wanderer';
import { mapPoint } from '../world/places';
import { pieces } from '../world/sheets';
import { effectMapTable, type MapEffectRow } from './map_effects';

const fish = Object.values(effectMapTable.rows).filter(({ effect_name }) => effect_name.includes('fish'));
/** Map pixels from the lower edge of a pond's wall to the water. */
const wall = 45;

it.each(fish)('keeps the fish of row $id in their pond', ({ ui_id, position, speed = 0 }: MapEffectRow) => {
  const pond = pieces.find(({ numbers }) => numbers.includes(ui_id))!;
  const middle = mapPoint(pond.u + pond.wide / 2, pond.v + pond.deep / 2);
  const places = position.map((place) => place.split(',').map(Number) as unknown as Pair);
  let farthest = 0;
  const at = (x: number, y: number): void => {
    const [across, down] = [(x - middle.x) / 155.885, (y - middle.y + (pond.high > 0.1 ? wall : 0)) / 90];
    farthest = Math.max(farthest, Math.abs(down + across) / pond.wide, Math.abs(down - across) / pond.deep);
  };
  const figure = { alpha: 0, rotation: 0, position: { set: at } } as unknown as Skeleton;
  const wanderer = new Wanderer(figure, places, speed);
  for (let time = 0; time < 600_000; time += 100) wanderer.move(100);
  expect(farthest).toBeLessThan(1);
});
