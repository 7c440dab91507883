/** A connection that brings nothing for so long is dead, though the browser may wait for minutes. */
const patience = 15_000;

/** When the last byte of any file came. Those that wait for their turn behind others are not dead. */
let lastNews = 0;

/** Reads a file, and fails when it isn't there or stops coming. */
export async function download<Content>(url: string, read: (response: Response) => Promise<Content>): Promise<Content> {
  const dead = new AbortController();
  const heard = (): void => {
    lastNews = performance.now();
  };
  heard();
  const watch = setInterval(() => {
    if (performance.now() - lastNews > patience) dead.abort();
  }, 1000);
  try {
    const response = await fetch(url, { signal: dead.signal });
    if (!response.ok) throw new Error(`status ${response.status}`);
    const news = new TransformStream<Uint8Array, Uint8Array>({
      transform(bytes, controller) {
        heard();
        controller.enqueue(bytes);
      },
    });
    return await read(new Response(response.body?.pipeThrough(news), response));
  } finally {
    clearInterval(watch);
  }
}
