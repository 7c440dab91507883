import { download } from './download';

/** Reads a picture and scales it to a share of its width and height. */
export async function readBitmap(url: string, share = 1): Promise<ImageBitmap> {
  const whole = await createImageBitmap(await download(url, (response) => response.blob()));
  if (share >= 1) return whole;
  const [resizeWidth, resizeHeight] = [Math.ceil(whole.width * share), Math.ceil(whole.height * share)];
  const small = await createImageBitmap(whole, { resizeWidth, resizeHeight, resizeQuality: 'medium' });
  whole.close();
  return small;
}

export type BitmapOrder = [order: number, url: string, share: number];
export type BitmapAnswer = [order: number, bitmap: ImageBitmap | undefined, reason: string];
