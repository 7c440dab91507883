import { LangManager } from './lang_manager';

/** A duration in whole units. The plural fields are totals; the singular ones are the rest within the next larger unit. */
interface Duration {
  days: number;
  hours: number;
  minutes: number;
  hour: number;
  minute: number;
  second: number;
}

/** Splits a duration. Seconds are rounded up, so that a countdown shows its last second until it has passed. */
function partsOf(seconds: number): Duration {
  const all = Math.ceil(seconds);
  const [minutes, hours, days] = [60, 3600, 86_400].map((unit) => Math.floor(all / unit)) as [number, number, number];
  return { days, hours, minutes, hour: hours % 24, minute: minutes % 60, second: all % 60 };
}

function two(value: number): string {
  return value < 10 ? `0${value}` : `${value}`;
}

/** Formats as "03:05:09". Days are shown as hours: "100:00:00". */
export function formatMilliseconds1(milliseconds: number): string {
  const { hours, minute, second } = partsOf(milliseconds / 1000);
  return `${two(hours)}:${two(minute)}:${two(second)}`;
}

/** Formats as "00:09". Hours are shown as minutes: "65:03". */
export function formatMilliseconds3(milliseconds: number): string {
  const { minutes, second } = partsOf(milliseconds / 1000);
  return `${two(minutes)}:${two(second)}`;
}

/** Formats as "1h5min". */
export function formatMilliseconds10(milliseconds: number): string {
  const { hours, minute } = partsOf(milliseconds / 1000);
  return `${hours}h${minute}min`;
}

/** Formats as "3d5h", or as "5h07m" up to 24 hours. */
export function formatMilliseconds11(milliseconds: number): string {
  const { hours, minute } = partsOf(milliseconds / 1000);
  return daysAndHours(milliseconds) ?? `${hours}h${two(minute)}m`;
}

/** Formats as "3d5h", or as "03:05:09" up to 24 hours. */
export function formatMilliseconds12(milliseconds: number): string {
  return daysAndHours(milliseconds) ?? formatMilliseconds1(milliseconds);
}

/** Formats as "3d5h"; returns undefined up to 24 hours. Hour 0 is shown as hour 23 of the day before: "1d23h" for 2d0h. */
function daysAndHours(milliseconds: number): string | undefined {
  if (milliseconds <= 86_400_000) return undefined;
  const { days, hour } = partsOf(milliseconds / 1000);
  return hour === 0 ? `${days - 1}d23h` : `${days}d${hour}h`;
}

/** Formats as "1:05:09", or as "5:09" below an hour. */
export function formatMilliseconds13(milliseconds: number): string {
  const { hours, minutes, minute, second } = partsOf(milliseconds / 1000);
  return hours > 0 ? `${hours}:${two(minute)}:${two(second)}` : `${minutes}:${two(second)}`;
}

/** Formats the largest unit and the next one: "01d00h", "05h09m", "09m03s" or "00s". */
export function formatMilliseconds16(milliseconds: number): string {
  const { days, hour, minute, second } = partsOf(milliseconds / 1000);
  if (days > 0) return `${two(days)}d${two(hour)}h`;
  if (hour > 0) return `${two(hour)}h${two(minute)}m`;
  if (minute > 0) return `${two(minute)}m${two(second)}s`;
  return `${two(second)}s`;
}

/** Formats the two largest units in the player's language. */
export function formatSeconds(seconds: number): string {
  const { days, hour, minute, second } = partsOf(seconds);
  const months = Math.floor(days / 30);
  const text = (id: string, ...values: number[]) => LangManager.ins.getTextById(id, ...values.map(two));
  if (months > 0) return text('lang_maintime5', months, days % 30);
  if (days > 0) return text('lang_maintime', days, hour);
  if (hour > 0) return text('lang_maintime2', hour, minute);
  if (minute > 0) return text('lang_maintime3', minute, second);
  return text('lang_maintime4', second);
}

/** Formats as "2024-01-05 09:05:03". */
export function formatDateTime(date: Date): string {
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())} ${formatTimestamp(date.getTime())}`;
}

/** Formats the time of day as "09:05:03". */
export function formatTimestamp(time: number): string {
  const date = new Date(time);
  return `${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`;
}

/** Formats as "09:05:03  5/1/2024", with the day before the month. */
export function GetDate2(time: number): string {
  const date = new Date(time);
  return `${formatTimestamp(time)}  ${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()}`;
}

const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

/** Unit suffixes of large amounts, one for each factor of 1,000. */
export const unitArr: readonly string[] = [
  ...['', 'K', 'M', 'B', 'T'],
  ...letters.map((letter) => letter + letter),
  ...[3, 4, 5, 6, 7].flatMap((digit) => letters.map((letter) => letter + digit)),
  '???',
];

/** Formats an amount. From 10,000 on it has four digits and a unit, and is cut instead of rounded: 12,345 becomes "12.34K". */
export function numToStr1(amount: number): string {
  if (amount > 0 && amount < 1) return amount.toFixed(2);
  if (amount < 10_000) return `${Math.trunc(amount)}`;
  const [mantissa, power] = amount.toExponential().split('e') as [string, string];
  const digits = mantissa.replace('.', '').padEnd(4, '0');
  const exponent = Number(power);
  const whole = 1 + (exponent % 3);
  return `${digits.slice(0, whole)}.${digits.slice(whole, 4)}${unitArr[Math.floor(exponent / 3)] ?? unitArr.at(-1)}`;
}
