/** Times in milliseconds since the epoch; days are those of the device's time zone. */
export const day = 86_400_000;

/** The midnight that begins the day. */
export function startOfDay(time: number): number {
  return new Date(time).setHours(0, 0, 0, 0);
}

/** The last millisecond of the day. */
export function getEndingOfTheDay(time: number): number {
  return startOfDay(time) + day - 1;
}

/** Five in the morning after this day: until then it is still today for cards that pay once a day. */
export function nextMorning(time: number): number {
  return new Date(time).setHours(24 + 5, 0, 0, 0);
}

/** The midnight so many days later, each of 24 hours. */
export function getBeginningOfTheNextMoreDay(time: number, days: number): number {
  return startOfDay(time) + days * day;
}

/** The next midnight by the device's own clock. */
export function getNextDay(): number {
  return getBeginningOfTheNextMoreDay(Date.now(), 1);
}

/** How many days the first time's date lies after the second's. Not whole where the clocks were changed in between. */
export function daysDifference(time1: number, time2: number): number {
  return (startOfDay(time1) - startOfDay(time2)) / day;
}

/** The next full boundary of so many hours, counted from midnight. */
export function nextFixedTime(time: number, hours: number): number {
  const boundary = (Math.floor(new Date(time).getHours() / hours) + 1) * hours;
  return new Date(time).setHours(Math.min(boundary, 24), 0, 0, 0);
}

/** The next time that the clock shows this full hour. */
export function nextHour(time: number, hour: number): number {
  const target = hour >= 24 ? hour - 24 : hour;
  const next = new Date(time);
  if (next.getHours() >= target) next.setDate(next.getDate() + 1);
  return next.setHours(target, 0, 0, 0);
}

/** A text of month and day, such as "12-25" or "12-25 10:00:00", in the year of the given time; NaN if it can't be read. */
export function timeInYearOf(time: number, text: string): number {
  return new Date(`${new Date(time).getFullYear()}-${text}`.replaceAll('-', '/')).getTime();
}
