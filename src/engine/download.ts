/** Milliseconds without any data after which a download is cancelled. Browsers may wait for minutes. */
const patience = 15_000;

/** When data last arrived, for any file: a file that only waits for its turn behind others is not cancelled. */
let lastNews = 0;

/** Downloads a file. Fails if the file is missing or its data stops arriving. */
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
