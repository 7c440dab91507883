import type { PlatformSettings, PlatformWord } from './platform_settings';

/** One letter of a key: its number from 1 to 26, and a mark that is negative for lower case, positive for upper case and 0 to skip it. */
export type LetterPair = readonly [mark: number, letter: number];

/**
 * Settings of this copy of the game. A page, a host's start script or a native shell sets them in `globalThis.deployment` before the game's
 * own script runs. An ordinary web page sets none.
 */
export interface Deployment {
  /** Mini-game host that runs the game, or operating system of the native shell. */
  runtime?: 'wx' | 'qq' | 'tt' | 'bd' | 'oppo' | 'vivo' | 'ios' | 'android' | (string & {});
  /** Store channel of a native build; "china" marks a build for the Chinese market. */
  channel?: string;
  /** Server addresses, ad units and versions that replace those in `platform_settings.ts`. */
  settings?: Partial<Record<PlatformWord, Partial<PlatformSettings>>>;
  /** Letters of the key that signs requests. The game server holds the same key. */
  signingLetters?: readonly LetterPair[];
  /** Key codes that open the testers' panel on web pages, as in "75,80|51,51": two keys, one after the other. An empty text disables it. */
  testerKeys?: string;
  shareImgID?: string;
  shareImg?: string;
}

declare global {
  var deployment: Deployment | undefined;
}

/** Key of the stand-in server that is used during development. */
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
