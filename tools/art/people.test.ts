import '../../src/engine/node';
import { expect, test } from 'vitest';
import { characterTable } from '../../content/tables/characters';
import { clothTable } from '../../content/tables/clothes';
import { SkeletonTemplate } from '../../src/engine/skeleton';
import { skeletonFile } from './people';

const actions = 'idle walk dingdan1 dingdan2 dingdan2_loop dingdan3 dingdan3_loop chuchang tuichang magic'.split(' ');
const faces = 'normal happy think surprise proud expect Blink idle libao'.split(' ');
/** The dog has no animation for sitting on a chair. */
const sits = (id: string) => (id === 'dog' ? [] : ['action_sit']);
const asked = [...actions.map((name) => `action_${name}`), '3_1', ...faces.map((name) => `impression_${name}`)];
/** Animations in front of the mirror, where only the player's own character stands. */
const mirror = [
  'action_idle_huanzhuang',
  'action_cheerup_huanzhuang',
  'action_happy_huangzhuang',
  'action_bow_huanzhuang',
  'action_clap_huanzhuang',
];

test.each(Object.keys(characterTable.rows))('gives %s all animations that screens and stories use', async (id) => {
  const data = await skeletonFile(id);
  expect(Object.keys(data.animations)).toEqual(expect.arrayContaining([...asked, ...sits(id), ...(id === 'eileen' ? mirror : [])]));
  expect(Object.keys(data.animations)[0]).toBe('action_idle');
  const { action_idle, action_magic, action_tuichang } = data.animations;
  expect(action_idle!.duration).toBeGreaterThan(1680);
  expect(action_magic!.duration).toBeGreaterThan(1300);
  expect(action_tuichang).toMatchObject({ duration: 3150, labels: [[expect.any(Number), 'tuichang']] });
  const shown = Object.values(data.animations).flatMap(({ slots = {} }) =>
    Object.values(slots).flatMap(({ picture = [] }) => picture.map(([, name]) => name)),
  );
  expect(shown.filter((name) => name && !data.pictures[name])).toEqual([]);
  expect(() => new SkeletonTemplate(data)).not.toThrow();
});

test('has the slots of every piece of clothing, and uses each slot for only one part of the body', async () => {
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
