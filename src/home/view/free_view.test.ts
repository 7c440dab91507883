import '../../engine/node';
import { expect, it } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { ChapterConfig } from '../../core/tables/chapter_config';
import { rowsOf } from '../../core/tables/rows';
import { loader } from '../../engine/loader';
import { stage } from '../../engine/stage';
import { freeView } from './free_view';

const scale = 0.8;
/** Whether a marker stands beside the buttons when this point of the map is in the middle of the screen, and how far from the first. */
const isFree = (middle: { x: number; y: number }, [x, y]: readonly [number, number]): boolean => {
  const [left, bottom] = [stage.width / 2 + (x - 88 - middle.x) * scale, stage.height / 2 + (y - middle.y) * scale];
  return left >= 126 && left + 176 * scale <= stage.width - 126 && bottom - 142 * scale >= 200 && bottom <= stage.height - 344;
};

it.each([
  ['one alone', [[4000, 4000]], 1],
  [
    'two that stand apart',
    [
      [4000, 4000],
      [3560, 4100],
    ],
    2,
  ],
  [
    'two of which only one has room',
    [
      [4000, 4000],
      [3200, 4100],
    ],
    1,
  ],
  [
    'three, of which the nearer one has room',
    [
      [4000, 4000],
      [4500, 4000],
      [3600, 3900],
    ],
    2,
  ],
] as const)('%s: the first marker stands free, and as many others as can', (_, places, free) => {
  const middle = freeView(
    places.map(([x, y]) => ({ x, y })),
    scale,
  );
  expect(isFree(middle, places[0])).toBe(true);
  expect(places.filter((place) => isFree(middle, place))).toHaveLength(free);
});

it('no task of the story stands where its marker is always covered', async () => {
  await loader.load(subResUrls);
  const covered = rowsOf(ChapterConfig.ins.getAllChapterCfg()).flatMap((chapter) =>
    [chapter.startcood, chapter.endcood, ...rowsOf(chapter.tasks).map(({ position }) => position)]
      .map(([x, y]) => [Number(x), Number(y)] as const)
      .filter((place) => !isFree(freeView([{ x: place[0], y: place[1] }], scale), place)),
  );
  expect(covered).toEqual([]);
});
