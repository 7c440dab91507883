import { clock } from '../../engine/clock';
import type { ColorFilter } from '../../engine/filters';
import type { UIObject } from '../../toolkit';

/** Milliseconds for which each filter stays. */
const pace = 10;

/** Pictures that go forwards and backwards through a list of filters until `stop` is called. */
export interface Pulse {
  readonly targets: readonly UIObject[];
  stop(): void;
}

export function startPulse(targets: readonly UIObject[], filters: readonly ColorFilter[]): Pulse {
  const swing = 2 * (filters.length - 1);
  let time = 0;
  const step = (milliseconds: number): void => {
    time += milliseconds;
    const at = (Math.floor(time / pace) - 1) % swing;
    const filter = filters[at < filters.length ? at : swing - at];
    if (filter) for (const target of targets) target.filters = [filter];
  };
  clock.addMover(step);
  return { targets, stop: () => clock.removeMover(step) };
}
