import { type BitmapAnswer, type BitmapOrder, readBitmap } from './bitmaps';

/** Reads pictures in a worker, so that animations on the page stay smooth. */
class BitmapReader {
  private worker: Worker | undefined;
  private isMissing = typeof Worker === 'undefined';
  private orders = 0;
  private readonly waiting = new Map<number, (answer: BitmapAnswer | undefined) => void>();

  async read(url: string, share: number): Promise<ImageBitmap> {
    const answer = this.isMissing ? undefined : await this.order(new URL(url, document.baseURI).href, share);
    if (!answer) return readBitmap(url, share);
    const [, bitmap, reason] = answer;
    if (!bitmap) throw new Error(reason);
    return bitmap;
  }

  private order(url: string, share: number): Promise<BitmapAnswer | undefined> {
    this.worker ??= this.start();
    this.orders += 1;
    const order: BitmapOrder = [this.orders, url, share];
    this.worker.postMessage(order);
    return new Promise((resolve) => this.waiting.set(this.orders, resolve));
  }

  private start(): Worker {
    const worker = new Worker(new URL('./bitmap_worker.ts', import.meta.url), { type: 'module' });
    worker.onmessage = ({ data }: MessageEvent<BitmapAnswer>) => {
      this.waiting.get(data[0])?.(data);
      this.waiting.delete(data[0]);
    };
    // Some pages can't start a worker. They read the pictures themselves.
    worker.onerror = () => {
      this.isMissing = true;
      for (const resolve of this.waiting.values()) resolve(undefined);
      this.waiting.clear();
    };
    return worker;
  }
}

export const bitmapReader = new BitmapReader();
