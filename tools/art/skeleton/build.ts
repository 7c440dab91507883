import { mannerOf } from '../../../content/art/people/manners';
import { MIRROR_MOVES, MOVES, type Move, SITTING } from '../../../content/art/people/moves';
import type { SkeletonAnimation, SkeletonData } from '../../../src/engine/skeleton_data';
import { animate, isLoop } from './animate';
import { dogAnimations } from './dog';
import { type Figure, figureOf, type Parts } from './figure';
import { sit } from './sit';
import { walk } from './walk';

/** Animations whose times other code relies on. All people play them at the same speed. */
const FIXED = new Set(['action_idle', 'action_tuichang', 'action_magic', '3_1']);

function atTempo(move: Move, tempo: number): Move {
  const time = <T>(keys: [number, T][]): [number, T][] => keys.map(([at, value]) => [at / tempo, value]);
  const scaled = Object.entries(move).map(([key, value]) => {
    if (key === 'duration') return [key, Math.round((value as number) / tempo)];
    if (key === 'blinks') return [key, (value as number[]).map((at) => at / tempo)];
    return [key, Array.isArray(value) ? time(value as [number, unknown][]) : value];
  });
  const result = Object.fromEntries(scaled) as Move;
  // Rounding must not move the last keys away from the end.
  for (const keys of Object.values(result)) {
    const last = Array.isArray(keys) ? keys.at(-1) : undefined;
    if (Array.isArray(last) && Math.abs((last[0] as number) - result.duration) < 1) last[0] = result.duration;
  }
  return result;
}

function animationsOf(id: string, figure: Figure): Record<string, SkeletonAnimation> {
  const manner = mannerOf(id);
  if (id === 'dog') return dogAnimations(figure, manner);
  const moves = id === 'eileen' ? { ...MOVES, ...MIRROR_MOVES } : MOVES;
  const made = Object.entries(moves).map(([name, move]): [string, SkeletonAnimation] => {
    // Gestures differ only half as much in speed as walks, so that slow people don't delay dialogues.
    const tempo = FIXED.has(name) ? 1 : (1 + manner.tempo) / 2;
    return [name, animate(figure, manner, atTempo(move, tempo), isLoop(name))];
  });
  const [idle, ...others] = made;
  return Object.fromEntries([idle!, ['action_walk', walk(figure, manner)], ['action_sit', sit(figure, manner, SITTING)], ...others]);
}

/** Returns the skeleton file of a person. `prepare` can change the figure before the animations are made. */
export function skeletonOf(
  id: string,
  parts: Parts,
  unitsPerMetre: number,
  scale: number,
  prepare = (it: Figure): Figure => it,
): SkeletonData {
  const figure = prepare(figureOf(parts, unitsPerMetre));
  const { bones, pictures, slots } = figure;
  return {
    image: `${id}.webp`,
    scale,
    // Screens shift a portrait by a quarter of this width, which centers the figure at a width of 120.
    width: 120,
    height: Math.round(-Math.min(...Object.values(figure.joints).map(({ y }) => y))),
    bones,
    pictures,
    slots,
    animations: animationsOf(id, figure),
  };
}
