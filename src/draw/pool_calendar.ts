import { startOfDay, timeInYearOf } from '../core/days';
import type { CardPoolRow } from '../core/tables/reward_rows';

/** Period in which a pool is open. */
export interface PoolTurn {
  pool: number;
  start: number;
  end: number;
}

/** Year in which each pool had its own dates. Since then, the pools take turns. */
const datedYear = 2023;

/** Calculates when each pool is open. Counts calendar days, so that pools also open at midnight after a change to or from summer time. */
export class PoolCalendar {
  private readonly pools: readonly CardPoolRow[];
  private readonly open: number;
  private readonly closed: number;
  /** End of the last pool with its own dates, and the midnight from which the pools take turns. */
  readonly sixPoolEnd: number;
  readonly samsaraBegin: number;

  constructor(pools: readonly CardPoolRow[]) {
    this.pools = pools;
    this.open = pools[0]?.day ?? 7;
    this.closed = pools[0]?.Intervalday ?? 14;
    this.sixPoolEnd = timeInYearOf(new Date(datedYear, 0).getTime(), pools.at(-1)?.end ?? '1-1 00:00:00');
    this.samsaraBegin = daysAfter(this.sixPoolEnd, this.closed);
  }

  /** Returns the period of the pool that is open, or undefined if none is. */
  at(now: number): PoolTurn | undefined {
    return this.turns(now).find(({ start, end }) => start <= now && now < end);
  }

  /** Returns the next period that starts after this time. */
  after(now: number): PoolTurn | undefined {
    return this.turns(now).find(({ start }) => start > now);
  }

  /** Returns all periods that can matter at this time, in chronological order. */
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

/** Returns the midnight that is this number of calendar days later. */
function daysAfter(time: number, days: number): number {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime();
}
