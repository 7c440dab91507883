/** Milliseconds in a day. All times here are milliseconds since the epoch, and days are those of the device's time zone. */
export const day = 86_400_000;

/** Returns the midnight at which the day of `time` begins. */
export function startOfDay(time: number): number {
  return new Date(time).setHours(0, 0, 0, 0);
}

/** Returns the last millisecond of the day of `time`. */
export function getEndingOfTheDay(time: number): number {
  return startOfDay(time) + day - 1;
}

/** Returns 5:00 on the following day. Cards that pay once a day start their new day at that hour. */
export function nextMorning(time: number): number {
  return new Date(time).setHours(24 + 5, 0, 0, 0);
}

/** Returns the midnight at which the day of `time` begins, plus `days` times 24 hours. */
export function getBeginningOfTheNextMoreDay(time: number, days: number): number {
  return startOfDay(time) + days * day;
}

/** Returns the next midnight by the device's own clock. */
export function getNextDay(): number {
  return getBeginningOfTheNextMoreDay(Date.now(), 1);
}

/** Returns the number of days from the date of `time2` to that of `time1`. It is not whole if the clocks were changed in between. */
export function daysDifference(time1: number, time2: number): number {
  return (startOfDay(time1) - startOfDay(time2)) / day;
}

/** Returns the next full hour that is a multiple of `hours`, at the latest the next midnight. */
export function nextFixedTime(time: number, hours: number): number {
  const boundary = (Math.floor(new Date(time).getHours() / hours) + 1) * hours;
  return new Date(time).setHours(Math.min(boundary, 24), 0, 0, 0);
}

/** Returns the next time at which the clock shows this full hour. Hours from 24 on are counted past midnight: 29 means 5:00. */
export function nextHour(time: number, hour: number): number {
  const target = hour >= 24 ? hour - 24 : hour;
  const next = new Date(time);
  if (next.getHours() >= target) next.setDate(next.getDate() + 1);
  return next.setHours(target, 0, 0, 0);
}

/** Parses a month and day, such as "12-25" or "12-25 10:00:00", in the year of `time`. Returns NaN for an invalid text. */
export function timeInYearOf(time: number, text: string): number {
  return new Date(`${new Date(time).getFullYear()}-${text}`.replaceAll('-', '/')).getTime();
}
