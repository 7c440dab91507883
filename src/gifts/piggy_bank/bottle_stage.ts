import type { Component } from '../../toolkit';

/** Shows at once the stars that lie in a small bottle; it can be empty or up to four steps full. */
export function showStage(bottle: Component, stage: number): void {
  for (const part of bottle.children) if (part.name.startsWith('img_star')) part.alpha = 0;
  for (let filled = 1; filled <= stage; filled++) bottle.getTransition(`ts${filled}_0`)?.play();
}
