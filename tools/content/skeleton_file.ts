import type { SkeletonData } from '../../src/engine/skeleton_data';

/**
 * Returns the content of a skeleton file. Each animation is a string with JSON, which the game parses when it first plays the animation.
 */
export function skeletonFileOf(skeleton: SkeletonData): string {
  const animations = Object.entries(skeleton.animations).map(([name, it]) => [name, JSON.stringify(it)]);
  return JSON.stringify({ ...skeleton, animations: Object.fromEntries(animations) });
}
