import { mkdtempSync } from 'node:fs';
import { request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';
import { GameServer } from './game_server';
import { listen } from './listen';
import { fileDisk } from './players';

const file = join(mkdtempSync(join(tmpdir(), 'players-')), 'players.json');

async function serve() {
  const server = await listen(new GameServer(fileDisk(file)));
  const { port, address } = server.address() as AddressInfo;
  const ask = (path: string, options?: RequestInit) => fetch(`http://127.0.0.1:${port}/${path}`, options);
  return { server, port, address, ask };
}

it('remembers its players after a restart', async () => {
  const first = await serve();
  expect(first.address).toBe('127.0.0.1');
  await first.ask('func/saveServerName?id=p1&name=Anna');
  first.server.close();
  const second = await serve();
  expect(await (await second.ask('func/getUserName?id=p1')).json()).toBe('Anna');
  second.server.close();
});

it('replies slowly, with errors or with broken data as often as it is asked to', async () => {
  const { server, ask } = await serve();
  const time = async () => {
    const reply = await ask('data/time');
    return reply.ok && Number.isFinite(Number(await reply.text()));
  };
  await ask('mood?is=fail&name=time&times=2', { method: 'POST' });
  expect([await time(), await time(), await time()]).toEqual([false, false, true]);
  await ask('mood?is=nonsense&name=time', { method: 'POST' });
  expect((await ask('data/getCtrl?name=ctrl')).ok).toBe(true);
  expect(await time()).toBe(false);
  await ask('mood?is=slow&ms=60&times=1', { method: 'POST' });
  const start = performance.now();
  expect(await time()).toBe(true);
  expect(performance.now() - start).toBeGreaterThan(50);
  server.close();
});

it('refuses other sites and host names, and requests that are unknown, broken or too large', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { server, port, ask } = await serve();
  const statusFor = (headers: Record<string, string>) =>
    new Promise((resolve) => request({ port, host: '127.0.0.1', path: '/time', headers }, ({ statusCode }) => resolve(statusCode)).end());
  expect(await statusFor({ host: 'evil.test' })).toBe(403);
  expect(await statusFor({ origin: 'https://evil.test' })).toBe(403);
  expect(await statusFor({ origin: 'http://localhost:5173' })).toBe(200);
  const answers = await Promise.all([
    ask('data/unknown'),
    ask('data/constructor'),
    ask('data/saveNewH5User', { method: 'POST', body: '{"id":' }),
    ask('data/saveNewH5User', { method: 'POST', body: 'x'.repeat(9_000_000) }).catch(() => ({ status: 400 })),
  ]);
  expect(answers.map(({ status }) => status)).toEqual([404, 404, 400, 400]);
  server.close();
});
