import { ImageSource, type TextureSource } from 'pixi.js';

/** How files are read on this host. Each of them fails when the file isn't there or isn't what it should be. */
export interface Files {
  json(url: string): Promise<unknown>;
  /** `scale` is how many pixels make one unit of the stage. */
  picture(url: string, scale: number): Promise<TextureSource>;
  font(family: string, url: string): Promise<void>;
}

export const webFiles: Files = {
  json: async (url) => (await fetched(url)).json(),
  picture: async (url, scale) => {
    const resource = await createImageBitmap(await (await fetched(url)).blob());
    // Pictures are often shown much smaller than they are: people on the map, icons in lists.
    return new ImageSource({ resource, resolution: scale, alphaMode: 'premultiply-alpha-on-upload', autoGenerateMipmaps: true });
  },
  font: async (family, url) => {
    document.fonts.add(await new FontFace(family, `url("${url}")`).load());
  },
};

async function fetched(url: string): Promise<Response> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`status ${response.status}`);
  return response;
}
