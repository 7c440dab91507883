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

it('enciphers as everybody does', () => {
  expect(encrypt(text, '', key)).toBe(`ezip${cipher('aes-256-ecb', key, null)}`);
  expect(decryptCbc(cipher('aes-256-cbc', key, '0123456789abcdef'), '0123456789abcdef', key)).toBe(text);
});

it.each([
  ['enciphered', encrypt(text, '', key), save],
  ['enciphered after another login', encrypt(text, '', saveKey('facebook-1')), save],
  ['in the older form', `zip${swap('{"local_lv":{"level":10}}')}`, { local_lv: { level: 10 } }],
  ['plain', text, save],
  ['none', '', null],
  ['missing', undefined, null],
  ['without a key', '{}', null],
  ['said to be none', '{"code":-1}', null],
  ['of another player', encrypt(text, '', saveKey('ben')), Error],
  ['cut off', encrypt(text, '', key).slice(0, -30), Error],
  ['an error page', '<html>', Error],
  ['another record', '{"message":"busy"}', Error],
  ['a list', '[1]', Error],
])('reads a save that is %s', (_name, data, expected) => {
  const read = () => decodeSave(data, [key, saveKey('facebook-1')]);
  if (expected === Error) expect(read).toThrow();
  else expect(read()).toEqual(expected);
});

/** The ten pairs of the older form. */
function swap(plain: string): string {
  const pairs = '0k1x2e3v4a5R6n7c8t9h';
  return Array.from(plain, (character) => pairs[pairs.indexOf(character) ^ 1] ?? character).join('');
}
