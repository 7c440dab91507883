import { expect, it } from 'vitest';
import { inTheWay } from './floor';
import { readScenes, writtenChapters } from './scenes';

const files = [...writtenChapters().map((chapter) => `scenes-${chapter}.md`), 'moments.md', 'errands.md', 'idle.md'];

it.each(files)('everybody in %s stands and walks on free floor', (file) => {
  const kind = { 'moments.md': 'Moment', 'errands.md': 'Errand', 'idle.md': '' }[file] ?? 'Story';
  const places = readScenes(file, kind).flatMap(({ name, steps }) =>
    steps.filter(({ instruction }) => /^character_(create|move)$/.test(instruction)).map(({ parameters }) => ({ name, parameters })),
  );
  const misplaced = places.flatMap(({ name, parameters: [who, x, y] }) => {
    const obstacle = inTheWay({ x: Number(x), y: Number(y) });
    return obstacle ? `${name}: ${who} at ${x},${y} is in ${obstacle}` : [];
  });
  expect(misplaced).toEqual([]);
});
