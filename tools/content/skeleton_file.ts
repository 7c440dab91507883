import type { SkeletonData } from '../../src/engine/skeleton_data';

/** What a skeleton file holds. Each animation is a text of its own, which the game reads when it first plays it. */
export function skeletonFileOf(skeleton: SkeletonData): string {
  const animations = Object.entries(skeleton.animations).map(([name, it]) => [name, JSON.stringify(it)]);
  return JSON.stringify({ ...skeleton, animations: Object.fromEntries(animations) });
}
