import { ImageSource, type TextureSource } from 'pixi.js';

/** How files are read on this host. Each of them fails when the file isn't there or isn't what it should be. */
export interface Files {
  json(url: string): Promise<unknown>;
  /** `scale` is how many pixels of the file make one unit of the stage, `share` how much of its width and height is kept in memory. */
  picture(url: string, scale: number, share?: number): Promise<TextureSource>;
  font(family: string, url: string): Promise<void>;
}

export const webFiles: Files = {
  json: (url) => fetched(url, (response) => response.json()),
  picture: async (url, scale, share = 1) => {
    const whole = await createImageBitmap(await fetched(url, (response) => response.blob()));
    const resource = share < 1 ? await shrunk(whole, share) : whole;
    // Pictures are often shown much smaller than they are: people on the map, icons in lists.
    return new ImageSource({ resource, resolution: scale * share, alphaMode: 'premultiply-alpha-on-upload', autoGenerateMipmaps: true });
  },
  font: async (family, url) => {
    document.fonts.add(await new FontFace(family, `url("${url}")`).load());
  },
};

async function shrunk(whole: ImageBitmap, share: number): Promise<ImageBitmap> {
  const [resizeWidth, resizeHeight] = [Math.ceil(whole.width * share), Math.ceil(whole.height * share)];
  const small = await createImageBitmap(whole, { resizeWidth, resizeHeight, resizeQuality: 'medium' });
  whole.close();
  return small;
}

/** A connection that brings nothing for so long is dead, though the browser may wait for minutes. */
const patience = 15_000;

/** When the last byte of any file came. Those that wait for their turn behind others are not dead. */
let lastNews = 0;

async function fetched<Content>(url: string, read: (response: Response) => Promise<Content>): Promise<Content> {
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
