import { expect, it } from 'vitest';
import { hiddenAt, inTheWay, spotBefore } from './floor';
import { readScenes, type Scene, type Step, writtenChapters } from './scenes';
import { tasks } from './sheets';

const files = [...writtenChapters().map((chapter) => `scenes-${chapter}.md`), 'moments.md', 'errands.md', 'idle.md'];

/** Returns whether the person of a step sits down at the place to which it brings them. */
function sitsAfter(steps: readonly Step[], at: number): boolean {
  const who = steps[at]!.parameters[0];
  const next = steps
    .slice(at + 1)
    .find((it) => it.parameters[0] === who && /^character_(create|move|changemovement)$/.test(it.instruction));
  return next?.parameters[1] === 'action_sit';
}

it.each(files)('puts all people in %s on free floor', (file) => {
  const kind = { 'moments.md': 'Moment', 'errands.md': 'Errand', 'idle.md': '' }[file] ?? 'Story';
  const misplaced = readScenes(file, kind).flatMap(({ name, steps }) =>
    steps.flatMap(({ instruction, parameters: [who, x, y] }, at) => {
      if (!/^character_(create|move)$/.test(instruction)) return [];
      const obstacle = inTheWay({ x: Number(x), y: Number(y) }, sitsAfter(steps, at));
      return obstacle ? `${name}: ${who} at ${x},${y} is in ${obstacle}` : [];
    }),
  );
  expect(misplaced).toEqual([]);
});

/** Heights in metres of people who are smaller than 1.75 m. */
const heights: Record<string, number> = { lily: 1.35, james: 1.4, dog: 0.8, mary: 1.6, joe: 1.6 };
/** George, the captain of the duck pond, may be hidden in his boat, which shows him from the belt up. */
const aboard = 'gardenA_boat';
/** Largest share of a person that may be hidden, standing and sitting. A table hides half of the people who sit at it. */
const [hidden, hiddenAtTable] = [0.4, 0.6];

/** Returns the people who are mostly hidden during a line of a dialogue. */
function unseenIn({ name, steps }: Scene): string[] {
  const places = new Map<string, { x: number; y: number; shows: boolean; sits: boolean }>();
  const unseen = new Set<string>();
  for (const [at, { instruction, parameters }] of steps.entries()) {
    const [who = '', x, y] = parameters;
    const place = places.get(who);
    if (instruction === 'character_create') places.set(who, { x: Number(x), y: Number(y), shows: false, sits: sitsAfter(steps, at) });
    else if (instruction === 'character_delete') places.delete(who);
    else if (place && instruction === 'character_move') Object.assign(place, { x: Number(x), y: Number(y), sits: sitsAfter(steps, at) });
    else if (place && /^character_(show|hide)$/.test(instruction)) place.shows = instruction === 'character_show';
    if (instruction !== 'dialogue_talk') continue;
    for (const [person, it] of places) {
      const { share, by } = it.shows ? hiddenAt(it, heights[person] ?? 1.75) : { share: 0, by: [] };
      if (share > (it.sits ? hiddenAtTable : hidden) && !by.includes(aboard))
        unseen.add(`${name}: ${person} at ${it.x},${it.y} is behind ${by.join(' and ')}`);
    }
  }
  return [...unseen];
}

it.each(writtenChapters())('keeps people in the dialogues of chapter %i visible', (chapter) => {
  expect(readScenes(`scenes-${chapter}.md`, 'Story').flatMap(unseenIn)).toEqual([]);
});

it('keeps people who speak of new furniture visible', () => {
  const unseen = tasks.flatMap(({ chapter, id, slot, aside }) => {
    const at = aside && (aside.at ?? spotBefore(slot));
    const { share, by } = at ? hiddenAt(at, heights[aside.who] ?? 1.75) : { share: 0, by: [] };
    return share > hidden && !by.includes(aboard) ? [`${chapter}_${id}: ${aside!.who} is behind ${by.join(' and ')}`] : [];
  });
  expect(unseen).toEqual([]);
});
