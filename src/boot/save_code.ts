import { cbc, ecb } from '@noble/ciphers/aes.js';
import { isEZip, isZip } from '../core/utils';
import { isContainer } from '../core/watched';
import { fromBase64, toBase64 } from './base64';

/** A whole save: records and plain values by their keys in the local store. */
export type Save = Record<string, unknown>;

const keyLength = 32;
const filler = '#';

/** Digits and letters that are swapped in the older format. */
const swapped = ['0k', '1x', '2e', '3v', '4a', '5R', '6n', '7c', '8t', '9h'];
const swaps = new Map(swapped.flatMap(([digit, letter]) => [[digit!, letter!] as const, [letter!, digit!] as const]));

/** Returns the key for the save of a login id. Builds whose login provides no id use the key of an empty id. */
export function saveKey(loginId = ''): string {
  return loginId.slice(-keyLength).padEnd(keyLength, filler);
}

/** Encrypts a save for the server. This is no real protection: everyone who knows the login id has the key. */
export function encrypt(text: string, _iv: string, key: string): string {
  return `ezip${toBase64(ecb(keyBytes(key)).encrypt(utf8(text)))}`;
}

/** Decrypts a save. Throws if the text is damaged or has another key. */
export function decrypt(text: string, _iv: string, key: string): string {
  return textOf(ecb(keyBytes(key)).decrypt(fromBase64(text.slice(4))));
}

export function decryptCbc(text: string, iv: string, key: string): string {
  return textOf(cbc(keyBytes(key), utf8(iv)).decrypt(fromBase64(text)));
}

/** Decodes the older format, without its prefix. */
export function lzw_decode(text: string): string {
  return Array.from(text.slice(3), (character) => swaps.get(character) ?? character).join('');
}

/** Decodes a save from the server. Returns null if the server has none. Throws if the data are not a save or none of the keys fits. */
export function decodeSave(data: unknown, keys: readonly string[]): Save | null {
  if (data === undefined || data === null || data === '') return null;
  const save = typeof data === 'string' ? contentOf(data, keys) : data;
  if (!isContainer(save) || Array.isArray(save)) throw new Error('the save is not an object');
  if (Object.keys(save).length === 0 || save.code === -1) return null;
  if (!isContainer(save.local_user) && !isContainer(save.local_lv)) throw new Error('the save has no player');
  return save as Save;
}

function contentOf(data: string, [key = '', ...others]: readonly string[]): unknown {
  if (!isEZip(data)) return JSON.parse(isZip(data) ? lzw_decode(data) : data);
  try {
    return JSON.parse(decrypt(data, '', key));
  } catch (error) {
    if (!others.length) throw error;
    return contentOf(data, others);
  }
}

function utf8(text: string): Uint8Array {
  return new TextEncoder().encode(text);
}

function textOf(bytes: Uint8Array): string {
  return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
}

/** Returns the last 32 bytes, because ids with non-Latin letters have more bytes than characters. */
function keyBytes(key: string): Uint8Array {
  return utf8(key).slice(-keyLength);
}
