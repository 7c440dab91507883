import { ExtensionType, extensions, type GlTexture, Rectangle, Texture, TextureSource } from 'pixi.js';
import { type Place, Shelves } from './shelves';

/** Width and height of a sheet in pixels: room for four tiles of the map side by side, at half size. */
const side = 1184;
/** Maximum width and height of a picture in pixels. Larger ones would leave too much of a sheet empty. */
const largest = 400;
const uploader = 'sheet';

interface Part {
  readonly place: Place;
  readonly picture: ImageBitmap;
}

/** A texture that is shared by many pictures. */
class Sheet extends TextureSource {
  readonly shelves = new Shelves(side);
  readonly parts = new Set<Part>();
  /** Pictures that are not in the graphics memory yet. */
  fresh: Part[] = [];

  constructor() {
    super({ width: side, height: side, alphaMode: 'premultiply-alpha-on-upload' });
    this.uploadMethodId = uploader;
  }
}

/**
 * Packs pictures that are often added and removed into shared textures. Switching between textures costs more than drawing, and about a
 * hundred of the map's pictures are visible at a time.
 */
class Sheets {
  private readonly sheets = new Set<Sheet>();
  private readonly parts = new Map<Texture, Part>();

  /** Adds a picture to a shared texture. Returns undefined if it is too large. Call `giveBack` before the picture is closed. */
  add(picture: ImageBitmap): Texture | undefined {
    if (Math.max(picture.width, picture.height) > largest) return undefined;
    const [width, height] = [picture.width + 2, picture.height + 2];
    let [sheet, place] = this.find(width, height);
    if (!sheet || !place) {
      sheet = new Sheet();
      this.sheets.add(sheet);
      place = sheet.shelves.take(width, height)!;
    }
    const part = { place, picture };
    sheet.parts.add(part);
    sheet.fresh.push(part);
    sheet.update();
    const texture = new Texture({ source: sheet, frame: new Rectangle(place.x + 1, place.y + 1, picture.width, picture.height) });
    this.parts.set(texture, part);
    return texture;
  }

  giveBack(texture: Texture): void {
    const part = this.parts.get(texture);
    if (!part) return;
    const sheet = texture.source as Sheet;
    this.parts.delete(texture);
    sheet.parts.delete(part);
    sheet.fresh = sheet.fresh.filter((it) => it !== part);
    sheet.shelves.giveBack(part.place);
    texture.destroy();
    if (!sheet.shelves.isEmpty) return;
    this.sheets.delete(sheet);
    sheet.destroy();
  }

  private find(width: number, height: number): [Sheet, Place] | [] {
    for (const sheet of this.sheets) {
      const place = sheet.shelves.take(width, height);
      if (place) return [sheet, place];
    }
    return [];
  }
}

export const sheets = new Sheets();

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: uploader },
  id: uploader,
  upload(sheet: Sheet, texture: GlTexture, gl: WebGL2RenderingContext, version: number): void {
    const { target, internalFormat, format, type } = texture;
    const isNew = texture.width !== side;
    if (isNew) gl.texImage2D(target, 0, internalFormat, side, side, 0, format, type, null);
    texture.width = texture.height = side;
    for (const { place, picture } of isNew ? sheet.parts : sheet.fresh) {
      const { width, height } = picture;
      const [left, top] = [place.x + 1, place.y + 1];
      gl.texSubImage2D(target, 0, left, top, format, type, picture);
      if (version < 2) continue;
      // Repeats the outermost pixels around the picture, so that its neighbours don't show at its edges.
      const repeat = (x: number, y: number, from: [x: number, y: number], wide: number, high: number): void => {
        gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, from[0]);
        gl.pixelStorei(gl.UNPACK_SKIP_ROWS, from[1]);
        gl.texSubImage2D(target, 0, x, y, wide, high, format, type, picture);
      };
      repeat(left - 1, top, [0, 0], 1, height);
      repeat(left + width, top, [width - 1, 0], 1, height);
      repeat(left, top - 1, [0, 0], width, 1);
      repeat(left, top + height, [0, height - 1], width, 1);
      gl.pixelStorei(gl.UNPACK_SKIP_PIXELS, 0);
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
    }
    sheet.fresh = [];
  },
});
