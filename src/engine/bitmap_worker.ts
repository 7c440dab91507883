import { type BitmapAnswer, type BitmapOrder, readBitmap } from './bitmaps';

/* The worker of `BitmapReader`: reads pictures for the page. */

const page = globalThis as unknown as { postMessage(answer: BitmapAnswer, given: Transferable[]): void };

addEventListener('message', async ({ data: [order, url, share] }: MessageEvent<BitmapOrder>) => {
  try {
    const bitmap = await readBitmap(url, share);
    page.postMessage([order, bitmap, ''], [bitmap]);
  } catch (error) {
    page.postMessage([order, undefined, error instanceof Error ? error.message : String(error)], []);
  }
});
