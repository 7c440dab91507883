import { tweens } from '../engine/clock';
import type { Component } from './component';
import type { GearValues } from './definition';
import type { UIObject } from './object';
import type { Gear } from './template';

type Key = keyof GearValues;
type Value = GearValues[Key];

/** Properties of objects whose names differ from those in `GearValues`. */
const NAMES: Partial<Record<Key, string>> = { stroke: 'strokeColor' };

/** Applies the values of a controller's pages to one child. */
export class GearState {
  /** The child's own values, which it gets back on pages without values. */
  private readonly own = new Map<Key, Value>();

  constructor(
    private readonly gear: Gear,
    private readonly child: UIObject,
  ) {}

  turn(from: number, to: number, animated: boolean): void {
    const left = this.gear.values[from];
    const values = this.gear.values[to];
    tweens.complete(this);
    const ways: [key: Key, start: number, end: number][] = [];
    for (const key of this.gear.keys) {
      const present = read(this.child, key, this.gear);
      if (left?.[key] === undefined) this.own.set(key, present);
      const value = values?.[key] ?? this.own.get(key);
      if (value === undefined || value === present) continue;
      if (animated && this.gear.tween && typeof value === 'number' && typeof present === 'number') ways.push([key, present, value]);
      else write(this.child, key, value);
    }
    if (ways.length) this.animate(ways);
  }

  stop(): void {
    tweens.clear(this);
  }

  private animate(ways: readonly [key: Key, start: number, end: number][]): void {
    const { duration, ease = 'quadOut', delay = 0 } = this.gear.tween!;
    const move = (share: number) => {
      for (const [key, start, end] of ways) write(this.child, key, start + (end - start) * share);
    };
    tweens.value(this, 0, 1, duration, move, { ease, delay });
  }
}

function read(child: UIObject, key: Key, gear: Gear): Value {
  if (key !== 'pages') return (child as unknown as Record<string, Value>)[NAMES[key] ?? key];
  const names = new Set(gear.values.flatMap((it) => Object.keys(it?.pages ?? {})));
  const controllers = [...names].flatMap((name) => (child as Component).getController?.(name) ?? []);
  return Object.fromEntries(controllers.map((it) => [it.name, it.selectedIndex]));
}

function write(child: UIObject, key: Key, value: Value): void {
  if (key === 'pages') (child as Component).setPages?.(value as Record<string, string | number>);
  else (child as unknown as Record<string, Value>)[NAMES[key] ?? key] = value;
}
