import { GameServer, type Question } from './game_server';
import type { Disk } from './players';

export const servers = { data_server: 'http://game.test/data', func_server: 'http://game.test/func' };

export function memoryDisk(): Disk {
  let written: string | undefined;
  return {
    read: () => written,
    write: (text) => {
      written = text;
    },
  };
}

/** Converts a request of the game into a question for the `GameServer`. */
export function questionOf(url: string, { method = 'GET', body }: RequestInit = {}): Question {
  const { pathname, searchParams } = new URL(url);
  return { method, name: pathname.split('/').at(-1)!, query: Object.fromEntries(searchParams), body: String(body ?? '') };
}

/** Connects the game to a new server without a network. Returns the server and the names of all requests. */
export function connect() {
  const server = new GameServer(memoryDisk());
  const asked: string[] = [];
  globalThis.fetch = (async (url: string, options?: RequestInit) => {
    const question = questionOf(url, options);
    asked.push(question.name);
    return new Response(server.answer(question));
  }) as typeof fetch;
  return { server, asked };
}

/** Returns the message for a failed trial, with the events that led to it. */
export function failureOf(seed: number, host: string, what: string, events: readonly string[]): string {
  const again = `Run only this trial again: npm run trials -- 1 ${seed}`;
  return `The trial with seed ${seed} failed on ${host}: ${what}\nWhat happened:\n  ${events.join('\n  ')}\n${again}\n`;
}
