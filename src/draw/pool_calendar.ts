import { startOfDay, timeInYearOf } from '../core/days';
import type { CardPoolRow } from '../core/tables/reward_rows';

/** A pool and when it is open. */
export interface PoolTurn {
  pool: number;
  start: number;
  end: number;
}

/** In this year each pool had a date of its own; ever since they take turns. */
const datedYear = 2023;

/** When which pool is open. Days are those of the calendar, also where the clocks change. */
export class PoolCalendar {
  private readonly pools: readonly CardPoolRow[];
  private readonly open: number;
  private readonly closed: number;
  /** The end of the last dated pool, and the midnight from which the pools take turns. */
  readonly sixPoolEnd: number;
  readonly samsaraBegin: number;

  constructor(pools: readonly CardPoolRow[]) {
    this.pools = pools;
    this.open = pools[0]?.day ?? 7;
    this.closed = pools[0]?.Intervalday ?? 14;
    this.sixPoolEnd = timeInYearOf(new Date(datedYear, 0).getTime(), pools.at(-1)?.end ?? '1-1 00:00:00');
    this.samsaraBegin = daysAfter(this.sixPoolEnd, this.closed);
  }

  /** The pool that is open. */
  at(now: number): PoolTurn | undefined {
    return this.turns(now).find(({ start, end }) => start <= now && now < end);
  }

  /** The one that opens after that. */
  after(now: number): PoolTurn | undefined {
    return this.turns(now).find(({ start }) => start > now);
  }

  /** All turns that can matter now, in their order. */
  private turns(now: number): PoolTurn[] {
    if (now <= this.sixPoolEnd) return [...this.dated(now), this.turn(0)];
    const length = this.open + this.closed;
    const days = Math.round((startOfDay(now) - this.samsaraBegin) / 86_400_000);
    const current = Math.max(0, Math.floor(days / length));
    return [this.turn(current), this.turn(current + 1)];
  }

  private dated(now: number): PoolTurn[] {
    return this.pools
      .map(({ ID, start, end }) => ({ pool: ID, start: timeInYearOf(now, start), end: timeInYearOf(now, end) }))
      .sort((a, b) => a.start - b.start);
  }

  private turn(index: number): PoolTurn {
    const first = index * (this.open + this.closed);
    const start = daysAfter(this.samsaraBegin, first);
    return { pool: this.pools[index % this.pools.length]?.ID ?? 1, start, end: daysAfter(this.samsaraBegin, first + this.open) };
  }
}

/** The midnight so many dates later. */
function daysAfter(time: number, days: number): number {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime();
}
