import { ImageSource, type TextureSource } from 'pixi.js';
import { bitmapReader } from './bitmap_reader';
import { readBitmap } from './bitmaps';
import { download } from './download';

/** Reads files on the current host. Every method fails if the file is missing or has the wrong format. */
export interface Files {
  /** A `packed` file may be gzipped, because few servers compress files that aren't named `.json`. */
  json(url: string, packed?: boolean): Promise<unknown>;
  /**
   * `scale` is the number of pixels of the file per unit of the stage. With a `share`, the picture is scaled to that share of its width and
   * height, and is read in a worker where the host has one.
   */
  picture(url: string, scale: number, share?: number): Promise<TextureSource>;
  font(family: string, url: string): Promise<void>;
}

/** First byte of gzipped files. No other file that the game reads begins with it. */
export const gzipMark = 0x1f;

export const webFiles: Files = {
  json: (url, packed) => download(url, async (response) => (packed ? await unpacked(response) : response).json()),
  picture: async (url, scale, share) => {
    const resource = await (share ? bitmapReader.read(url, share) : readBitmap(url));
    // Mipmaps, because pictures are often shown much smaller than they are: people on the map, icons in lists.
    const resolution = scale * (share ?? 1);
    return new ImageSource({ resource, resolution, alphaMode: 'premultiply-alpha-on-upload', autoGenerateMipmaps: true });
  },
  font: async (family, url) => {
    document.fonts.add(await new FontFace(family, `url("${url}")`).load());
  },
};

async function unpacked(response: Response): Promise<Response> {
  const content = await response.blob();
  const [first] = new Uint8Array(await content.slice(0, 1).arrayBuffer());
  return new Response(first === gzipMark ? content.stream().pipeThrough(new DecompressionStream('gzip')) : content);
}
