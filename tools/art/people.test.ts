import '../../src/engine/node';
import { expect, test } from 'vitest';
import { characterTable } from '../../content/tables/characters';
import { clothTable } from '../../content/tables/clothes';
import { SkeletonTemplate } from '../../src/engine/skeleton';
import { skeletonFile } from './people';

const asked = [
  'action_idle',
  'action_walk',
  'action_dingdan1',
  'action_dingdan2',
  'action_dingdan2_loop',
  'action_dingdan3',
  'action_dingdan3_loop',
]
  .concat(['action_chuchang', 'action_tuichang', 'action_magic', '3_1'])
  .concat(['normal', 'happy', 'think', 'surprise', 'proud', 'expect', 'Blink', 'idle', 'libao'].map((face) => `impression_${face}`));

test.each(Object.keys(characterTable.rows))('%s can do everything that screens and stories ask for', async (id) => {
  const data = await skeletonFile(id);
  expect(Object.keys(data.animations)).toEqual(expect.arrayContaining(asked));
  expect(Object.keys(data.animations)[0]).toBe('action_idle');
  const { action_idle, action_tuichang } = data.animations;
  expect(action_idle!.duration).toBeGreaterThan(1680);
  expect(action_tuichang).toMatchObject({ duration: 3150, labels: [[expect.any(Number), 'tuichang']] });
  const shown = Object.values(data.animations).flatMap(({ slots = {} }) =>
    Object.values(slots).flatMap(({ picture = [] }) => picture.map(([, name]) => name)),
  );
  expect(shown.filter((name) => name && !data.pictures[name])).toEqual([]);
  expect(() => new SkeletonTemplate(data)).not.toThrow();
});

test('every piece of clothing finds its slots, and no two parts of the body share one', async () => {
  const { slots, pictures } = await skeletonFile('eileen');
  const names = new Set(slots.map(({ name }) => name));
  const positions = new Map<string, Set<number>>();
  for (const { slot, position } of Object.values(clothTable.rows)) {
    for (const entry of slot) {
      const name = entry.slice(entry.indexOf('_') + 1);
      expect([entry, names.has(name), entry in pictures]).toEqual([entry, true, true]);
      positions.set(name, (positions.get(name) ?? new Set()).add(position));
    }
  }
  expect([...positions].filter(([, at]) => at.size > 1)).toEqual([]);
});
