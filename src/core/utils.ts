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
/** All shared functions under one name. */
export * as Utils from './utils';
export * from './waiting';

export const _capitalLetter = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';
export const _lowercaseLetter = 'abcdefghijklmnopqrstuvwxyz';

/** The n-th letter, from 1 on. */
export function numToCapitalLetter(n: number): string | undefined {
  return _capitalLetter[n - 1];
}

export function numToLowercaseLetter(n: number): string | undefined {
  return _lowercaseLetter[n - 1];
}

/** Loads a UI package, such as "ui/Common". Answers whether its components can be made now. */
export function loadUI(path: string): Promise<boolean> {
  return packages.loadFirst(path);
}

/** The time and three numbers below 10,000 that nobody can guess, joined by "-". */
export function createUUID(time: number): string {
  const drawn = crypto.getRandomValues(new Uint32Array(3));
  return [time, ...Array.from(drawn, (value) => value % 10_000)].join('-');
}

/** Whether a saved game has the older form, with digits and letters exchanged. */
export function isZip(save: unknown): save is string {
  return typeof save === 'string' && save.startsWith('zip');
}

/** Whether a saved game is enciphered. */
export function isEZip(save: unknown): save is string {
  return typeof save === 'string' && save.startsWith('ezip');
}
