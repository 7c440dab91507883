import '../engine/node';
import { createCipheriv } from 'node:crypto';
import { expect, it } from 'vitest';
import { decodeSave, decryptCbc, encrypt, saveKey } from './save_code';

const save = { local_user: { user_lastOnlineTime: 5, name: 'Größe 🎁' }, language: 'de_De' };
const text = JSON.stringify(save);
const key = saveKey('device-7');

const cipher = (kind: string, secret: string, iv: string | null): string => {
  const made = createCipheriv(kind, secret, iv);
  return made.update(text, 'utf8', 'base64') + made.final('base64');
};

it('makes keys of 32 characters from the end of the login id', () => {
  expect(saveKey('0123456789')).toBe(`0123456789${key.at(-1)!.repeat(22)}`);
  expect(saveKey('x'.repeat(8) + 'y'.repeat(32))).toBe('y'.repeat(32));
  expect(saveKey()).toHaveLength(32);
});

it('encrypts and decrypts like standard AES', () => {
  expect(encrypt(text, '', key)).toBe(`ezip${cipher('aes-256-ecb', key, null)}`);
  expect(decryptCbc(cipher('aes-256-cbc', key, '0123456789abcdef'), '0123456789abcdef', key)).toBe(text);
});

it.each([
  ['reads an encrypted save', encrypt(text, '', key), save],
  ['reads a save that was encrypted after another login', encrypt(text, '', saveKey('facebook-1')), save],
  ['reads the older format', `zip${swap('{"local_lv":{"level":10}}')}`, { local_lv: { level: 10 } }],
  ['reads plain JSON', text, save],
  ['returns null for an empty text', '', null],
  ['returns null for missing data', undefined, null],
  ['returns null for an empty record', '{}', null],
  ['returns null if the server reports no save', '{"code":-1}', null],
  ['throws for the save of another player', encrypt(text, '', saveKey('ben')), Error],
  ['throws for a save that is cut off', encrypt(text, '', key).slice(0, -30), Error],
  ['throws for an error page', '<html>', Error],
  ['throws for another record', '{"message":"busy"}', Error],
  ['throws for a list', '[1]', Error],
])('%s', (_name, data, expected) => {
  const read = () => decodeSave(data, [key, saveKey('facebook-1')]);
  if (expected === Error) expect(read).toThrow();
  else expect(read()).toEqual(expected);
});

/** Swaps the ten pairs of characters of the older format. */
function swap(plain: string): string {
  const pairs = '0k1x2e3v4a5R6n7c8t9h';
  return Array.from(plain, (character) => pairs[pairs.indexOf(character) ^ 1] ?? character).join('');
}
