import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { request } from './http';

let server: Server;
let address: string;

beforeAll(async () => {
  server = createServer((asked, answer) => {
    const status = Number(asked.url?.slice(1));
    if (!status) return answer.writeHead(200).write('half of ');
    answer.writeHead(status).end(status === 204 ? undefined : `${asked.method} ${status}`);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
});

afterAll(() => {
  server.closeAllConnections();
  server.close();
});

it.each([
  ['200', { outcome: 'ok', status: 200, text: 'POST 200' }],
  ['204', { outcome: 'ok', status: 204, text: '' }],
  ['399', { outcome: 'ok', status: 399, text: 'POST 399' }],
  ['404', { outcome: 'status', status: 404, text: 'POST 404' }],
  ['500', { outcome: 'status', status: 500, text: 'POST 500' }],
  ['an answer that never ends', { outcome: 'timeout', status: 0, text: '' }],
])('reports the outcome of a request: %s', async (path, reply) => {
  const timeout = reply.outcome === 'timeout' ? 200 : 5000;
  expect(await request(address + path, { method: 'POST', body: '{}', timeout })).toEqual(reply);
});

it('reports a missing network instead of throwing', async () => {
  expect(await request('http://127.0.0.1:1/', { timeout: 2000 })).toEqual({ outcome: 'network', status: 0, text: '' });
});
