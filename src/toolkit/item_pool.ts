import { tweens } from '../engine/clock';
import type { Component } from './component';
import { packages } from './packages';

/** Keeps unused items of a list until a component of the same kind is needed again. */
export class ItemPool {
  private readonly items = new Map<string, Component[]>();

  /** Returns an item from the pool, with visibility, alpha and scale reset, or a new one. */
  take(address: string): Component | undefined {
    const item = this.items.get(packages.getTemplate(address)?.url ?? '')?.pop();
    if (!item) return packages.createFromUrl(address);
    tweens.clear(item);
    item.visible = true;
    item.alpha = 1;
    item.setScale(1);
    return item;
  }

  keep(item: Component): void {
    const alike = this.items.get(item.url) ?? [];
    this.items.set(item.url, alike);
    alike.push(item);
  }

  dispose(): void {
    for (const alike of this.items.values()) for (const item of alike) item.dispose();
    this.items.clear();
  }
}
