import { random } from '../core/random';
import { add, ft, kt, rol, SHA1hex } from '../core/sha1_steps';
import { _capitalLetter, _lowercaseLetter } from '../core/utils';

/**
 * Signs fields for the game server: sorts "name=value" pairs, joins them by "&" and appends the key. Leaves out a field named `sign`.
 * Signatures only show that a request has arrived intact, not who has sent it: every client has the keys.
 */
export function createSign(fields: Readonly<Record<string, unknown>>, key: string): string {
  const pairs = Object.entries(fields).filter(([name]) => name !== 'sign');
  const texts = pairs.map(([name, value]) => `${name}=${value}`);
  return sha1(texts.sort().join('&') + key);
}

/** Returns random letters of both cases. */
export function randomStr(length: number): string {
  const letter = (): string => (Math.random() > 0.5 ? _capitalLetter : _lowercaseLetter)[random(0, 26)]!;
  return Array.from({ length }, letter).join('');
}

/**
 * Returns the SHA-1 digest of the text, with one byte for each UTF-16 unit. This is the standard digest for Latin texts. The high half of
 * larger units changes the byte before.
 */
export function sha1(text: string): string {
  const state = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476, 0xc3d2e1f0].map((word) => word | 0);
  const words = AlignSHA1(text);
  for (let start = 0; start < words.length; start += 16) {
    const round = words.slice(start, start + 16);
    for (let t = 16; t < 80; t++) round[t] = rol(round[t - 3]! ^ round[t - 8]! ^ round[t - 14]! ^ round[t - 16]!, 1);
    let [a, b, c, d, e] = state as [number, number, number, number, number];
    for (let t = 0; t < 80; t++) {
      const next = add(add(rol(a, 5), ft(t, b, c, d)), add(add(e, round[t]!), kt(t)));
      [a, b, c, d, e] = [next, a, rol(b, 30), c, d];
    }
    for (const [index, word] of [a, b, c, d, e].entries()) state[index] = add(state[index]!, word);
  }
  return state.map(SHA1hex).join('');
}

/** Returns the text as 32-bit words, padded with a closing bit and its length to whole blocks of 16 words. */
export function AlignSHA1(text: string): number[] {
  const words = new Array<number>(((text.length + 8) >> 6) * 16 + 16).fill(0);
  const put = (place: number, unit: number): void => {
    words[place >> 2]! |= unit << (24 - (place % 4) * 8);
  };
  for (let i = 0; i < text.length; i++) put(i, text.charCodeAt(i));
  put(text.length, 0x80);
  words[words.length - 1] = text.length * 8;
  return words;
}
