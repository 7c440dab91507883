import './node';
import { gzipSync } from 'node:zlib';
import { afterEach, expect, it, vi } from 'vitest';
import { webFiles } from './files';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Returns a `fetch` that delivers one byte every `seconds` seconds. */
function connection(text: string, seconds: number): typeof fetch {
  return async (_url, options) => {
    const bytes = [...new TextEncoder().encode(text)];
    const body = new ReadableStream<Uint8Array>({
      start: (controller) => options?.signal?.addEventListener('abort', () => controller.error(new Error('given up'))),
      async pull(controller) {
        await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
        const next = bytes.shift();
        if (next === undefined) controller.close();
        else controller.enqueue(Uint8Array.of(next));
      },
    });
    return new Response(body);
  };
}

it.each([
  ['waits for a slow connection', 10, '[1,2,3]'],
  ['gives up on a dead connection', 3600, 'given up'],
])('%s', async (_name, seconds, outcome) => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', connection('[1,2,3]', seconds));
  const result = webFiles.json('tables.json').then(JSON.stringify, (error: Error) => error.message);
  await vi.advanceTimersByTimeAsync(100_000);
  expect(await result).toBe(outcome);
});

it.each([
  ['packed', gzipSync('{"a":[1]}')],
  ['plain', '{"a":[1]}'],
])('reads a %s file', async (_name, content) => {
  vi.stubGlobal('fetch', async () => new Response(content));
  expect(await webFiles.json('Common.bin', true)).toEqual({ a: [1] });
});
