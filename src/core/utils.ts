import { packages } from '../toolkit/packages';

export * from './days';
export * from './format';
export * from './geometry';
export * from './host';
export * from './lists';
export * as MathUtils from './math_utils';
export * from './random';
export * from './sha1_steps';
export * from './text_code';
export * from './text_layout';
/** All shared functions in one namespace. */
export * as Utils from './utils';
export * from './waiting';

export const _capitalLetter = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
export const _lowercaseLetter = 'abcdefghijklmnopqrstuvwxyz';

/** Returns the n-th letter, counted from 1. */
export function numToCapitalLetter(n: number): string | undefined {
  return _capitalLetter[n - 1];
}

export function numToLowercaseLetter(n: number): string | undefined {
  return _lowercaseLetter[n - 1];
}

/** Loads a UI package, such as "ui/Common". Resolves to whether its components can be created. */
export function loadUI(path: string): Promise<boolean> {
  return packages.loadFirst(path);
}

/** Returns the time and three unpredictable numbers below 10,000, joined by "-". */
export function createUUID(time: number): string {
  const drawn = crypto.getRandomValues(new Uint32Array(3));
  return [time, ...Array.from(drawn, (value) => value % 10_000)].join('-');
}

/** Checks whether a save has the older format, in which digits and letters are swapped. */
export function isZip(save: unknown): save is string {
  return typeof save === 'string' && save.startsWith('zip');
}

/** Checks whether a save is encrypted. */
export function isEZip(save: unknown): save is string {
  return typeof save === 'string' && save.startsWith('ezip');
}
