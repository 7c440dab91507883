import type { PlatformSettings, PlatformWord } from './platform_settings';

/** A case mark (below 0 a small letter, above 0 a capital, 0 none) and the letter's number, 1 to 26. */
export type LetterPair = readonly [mark: number, letter: number];

/**
 * What a page, a host's start script or a native shell says about this copy of the game, in `globalThis.deployment`, before the
 * game's own script runs. An ordinary web page says nothing.
 */
export interface Deployment {
  /** The mini-game host or the native shell's system that runs the game. */
  runtime?: 'wx' | 'qq' | 'tt' | 'bd' | 'oppo' | 'vivo' | 'ios' | 'android' | (string & {});
  /** The store's channel of a native build; "china" marks a domestic one. */
  channel?: string;
  /** Server addresses, ad units and versions in place of those in the settings table. */
  settings?: Partial<Record<PlatformWord, Partial<PlatformSettings>>>;
  /** Spells the key that signs requests. The game server holds the same key. */
  signingLetters?: readonly LetterPair[];
  /** Opens the testers' panel on web pages, as in "75,80|51,51"; an empty text keeps it shut. */
  testerKeys?: string;
  shareImgID?: string;
  shareImg?: string;
}

declare global {
  var deployment: Deployment | undefined;
}

/** The key of the server that stands in during development. */
export const developmentLetters: readonly LetterPair[] = [
  [1, 2],
  [-1, 18],
  [0, 5],
  [-1, 5],
  [1, 12],
  [0, 9],
  [-1, 12],
  [1, 15],
  [-1, 13],
  [0, 21],
  [-1, 1],
  [0, 3],
  [1, 18],
  [-1, 4],
];

export function currentDeployment(): Deployment {
  return globalThis.deployment ?? {};
}
