import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { GameServer } from './game_server';

/** How the server replies until the next request named `mood`: normally, slowly, with errors or with broken data. */
interface Mood {
  is: 'well' | 'slow' | 'fail' | 'nonsense';
  /** Name of the only request that is affected, such as "time". Without a name, all are. */
  name?: string;
  milliseconds: number;
  times: number;
}

const largestBody = 8_000_000;
const loopback = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;
/** Replies of a broken server, or of a proxy in between. */
export const nonsense = [
  '<html>502</html>',
  '{"code":1',
  '{}',
  'null',
  '[1,2]',
  '"ok"',
  '{"time":5}',
  '{"code":1,"time":1,"data":"ezipAAAA"}',
];

export const moodHelp =
  "curl -X POST 'http://127.0.0.1:PORT/mood?is=slow&ms=3000&name=saveNewH5User&times=2'   (well, slow, fail, nonsense)";

/** Serves the game server on a port that only this machine can reach. */
export function listen(game: GameServer, port = 0): Promise<Server> {
  let mood: Mood = { is: 'well', milliseconds: 0, times: 0 };

  const reply = async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
    const end = (status: number, text = ''): void => void response.writeHead(status, { 'Content-Type': 'application/json' }).end(text);
    // Refuses pages of other sites, which may find this port, even through a host name of their own.
    const { host = '', origin } = request.headers;
    if (!loopback.test(host) || (origin && !loopback.test(origin.replace(/^https?:\/\//, '')))) return end(403);
    if (origin) response.setHeader('Access-Control-Allow-Origin', origin).setHeader('Vary', 'Origin');
    if (request.method === 'OPTIONS') {
      response.setHeader('Access-Control-Allow-Headers', 'Content-Type').setHeader('Access-Control-Max-Age', '600');
      return end(204);
    }
    const url = new URL(request.url ?? '/', 'http://localhost');
    const question = {
      method: request.method ?? 'GET',
      name: url.pathname.split('/').at(-1) ?? '',
      query: Object.fromEntries(url.searchParams),
      body: await bodyOf(request),
    };
    if (question.name === 'mood' && question.method === 'POST') {
      const { is = 'well', name, ms = 3000, times = Number.POSITIVE_INFINITY } = question.query;
      mood = { is: is as Mood['is'], milliseconds: Number(ms), times: Number(times), ...(name && { name }) };
      return end(204);
    }
    const concerned = mood.times > 0 && (!mood.name || mood.name === question.name);
    if (concerned) mood.times -= 1;
    const { is, milliseconds } = concerned ? mood : { is: 'well', milliseconds: 0 };
    if (is === 'fail') return end(500);
    if (is === 'nonsense') return end(200, nonsense[Math.floor(Math.random() * nonsense.length)]);
    const text = game.answer(question);
    if (is === 'slow') await new Promise((resolve) => setTimeout(resolve, milliseconds));
    end(text === undefined ? 404 : 200, text);
  };

  const server = createServer((request, response) => {
    reply(request, response).catch((error: Error) => {
      console.error(`${request.method} ${request.url?.replace(/\?.*/, '')}: ${error.message}`);
      if (!response.headersSent) response.writeHead(400);
      response.end();
    });
  });
  return new Promise((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', () => resolve(server));
  });
}

async function bodyOf(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of request as AsyncIterable<Buffer>) {
    size += part.length;
    if (size > largestBody) throw new Error(`the body is larger than ${largestBody / 1e6} MB`);
    parts.push(part);
  }
  return Buffer.concat(parts).toString();
}
