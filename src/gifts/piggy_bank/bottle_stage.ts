import type { Component } from '../../toolkit';

/** Shows the stars of a small bottle without an animation. Stages go from 0 (empty) to 4 (full). */
export function showStage(bottle: Component, stage: number): void {
  for (const part of bottle.children) if (part.name.startsWith('img_star')) part.alpha = 0;
  for (let filled = 1; filled <= stage; filled++) bottle.getTransition(`ts${filled}_0`)?.play();
}
