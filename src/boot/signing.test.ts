import '../engine/node';
import { createHash } from 'node:crypto';
import { expect, it } from 'vitest';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { Server } from './server';
import { createSign, sha1 } from './signing';

const digest = (text: string): string => createHash('sha1').update(text, 'latin1').digest('hex');

it.each([0, 3, 55, 56, 63, 64, 119, 1000])('returns the standard SHA-1 digest for Latin texts of %i letters', (length) => {
  const text = 'Brellómar &='.repeat(100).slice(0, length);
  expect(sha1(text)).toBe(digest(text));
});

it('signs sorted pairs followed by the key, and leaves out the field "sign"', () => {
  const fields = { openid: 'host-7', sign: 'x', id: null, token: undefined, idle: 1 };
  expect(createSign(fields, 'abc')).toBe(digest('id=null&idle=1&openid=host-7&token=undefinedabc'));
});

it('signs requests for the save as the server expects', () => {
  Global.ins.init();
  Global.ins.H5Token = 'token-1';
  LocalStorage.setItem('openid', 'player-9');
  Server.curOpenId = 'host-7';
  const body = Server.signedBody({ openid: Server.curOpenId });
  expect(body).toMatchObject({
    id: 'player-9',
    openid: 'host-7',
    notice: digest(`id=player-9&openid=host-7&token=token-1${Global.ins.secret}`),
  });
  expect(body.secret).toMatch(/^[A-Za-z]{15}$/);
  expect(JSON.stringify(body)).not.toContain('token-1');
});
