import { timeInYearOf } from '../core/days';
import type { FestivalRow } from '../core/tables/coin_config';

export interface FestivalWindow {
  start: number;
  end: number;
}

/** Returns the dates of a festival if it is running. It may have started in the previous year. */
export function windowAt(now: number, { start, end }: Pick<FestivalRow, 'start' | 'end'>): FestivalWindow | undefined {
  const year = new Date(now).getFullYear();
  const dateIn = (text: string, of: number): number => timeInYearOf(new Date(of, 0).getTime(), text);
  const overNewYear = dateIn(end, year) < dateIn(start, year) ? 1 : 0;
  return [year - overNewYear, year]
    .map((first) => ({ start: dateIn(start, first), end: dateIn(end, first + overNewYear) }))
    .find((it) => it.start <= now && now < it.end);
}
