import { afterEach, expect, it, vi } from 'vitest';
import { HttpWWW, queryOf } from './http_www';

const url = 'http://game.test/time';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it.each([
  ['a record', new Response('{"code":-2}'), { code: 1, data: { code: -2 } }],
  ['a bare number', new Response('1700000000000'), { code: 1, data: 1700000000000 }],
  ['an empty reply', new Response(null, { status: 204 }), { code: 1, data: null }],
  ['a page instead of JSON', new Response('<html>'), { errorCode: -1, msg: 200 }],
  ['a bad status', new Response('{"code":1}', { status: 500 }), { errorCode: -1, msg: 500 }],
  ['no connection', new TypeError('refused'), { errorCode: -2, msg: `onerror:${url}` }],
])('returns one answer for every outcome: %s', async (_name, outcome, answer) => {
  const fetch = vi.fn(async () => {
    if (outcome instanceof Error) throw outcome;
    return outcome;
  });
  vi.stubGlobal('fetch', fetch);
  expect(await HttpWWW.Send(url, { a: 1 }, 'POST', ['X-Kind', 'b'])).toEqual(answer);
  const headers = { 'X-Kind': 'b', 'Content-Type': 'application/json' };
  expect(fetch).toHaveBeenCalledExactlyOnceWith(url, expect.objectContaining({ method: 'POST', body: '{"a":1}', headers }));
});

it('gives up after eight seconds', async () => {
  vi.useFakeTimers();
  const silent = (_url: string, { signal }: RequestInit) =>
    new Promise((_resolve, reject) => signal?.addEventListener('abort', () => reject(new Error('aborted'))));
  vi.stubGlobal('fetch', silent);
  const answer = HttpWWW.Send(url);
  await vi.advanceTimersByTimeAsync(8000);
  expect(await answer).toEqual({ errorCode: -3, msg: `ontimeout:${url}` });
});

it('escapes the values of a query and leaves out missing ones', () => {
  expect(queryOf({ id: 'a&b=#1', type: 2, code: undefined })).toBe('?id=a%26b%3D%231&type=2');
});
