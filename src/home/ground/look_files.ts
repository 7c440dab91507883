import type { Look } from '../map_config';

/* How the pictures of the house lie on the server. The content build writes them by the same names. */

/** Large pictures are cut into tiles: x, y, width and height of each on the map, one after the other. */
export type TilesByLook = Readonly<Record<Look, readonly number[]>>;

export const tilesFile = 'looks.json';

/** The file of a tile, from the map's folder. */
export const tileFile = (look: Look, tile: number, tiles: number): string => (tiles === 1 ? `${look}.webp` : `${look}_${tile}.webp`);

/** The whole of a picture, for lists. One in a single piece is small enough itself. */
export const iconFile = (look: Look, tiles: number): string => (tiles === 1 ? `${look}.webp` : `${look}_icon.webp`);
