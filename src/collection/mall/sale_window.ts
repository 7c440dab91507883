import { timeInYearOf } from '../../core/days';
import type { ClothTimeRow } from '../../core/tables/cloth_mall_rows';

export interface SaleWindow {
  start: number;
  end: number;
}

const hour = 3_600_000;

/** Returns the current period of a yearly sale, or else that of this year. Returns undefined for a row without an end. */
export function windowAt(now: number, { startdate, enddate, hour: hours }: ClothTimeRow): SaleWindow | undefined {
  const year = new Date(now).getFullYear();
  const begunIn = (begin: number): SaleWindow | undefined => {
    const timeIn = (date: string, wanted: number): number => timeInYearOf(new Date(wanted, 6).getTime(), date);
    const start = timeIn(startdate, begin);
    if (enddate) {
      const end = timeIn(enddate, begin);
      return { start, end: end > start ? end : timeIn(enddate, begin + 1) };
    }
    return hours ? { start, end: start + hours * hour } : undefined;
  };
  const last = begunIn(year - 1);
  return last && now < last.end ? last : begunIn(year);
}
