import type { Look } from '../map_config';

/* File names of the house's pictures on the server. The content build uses the same functions. */

/** Tiles of each picture: x, y, width and height on the map, one tile after the other. Small pictures have a single tile. */
export type TilesByLook = Readonly<Record<Look, readonly number[]>>;

export const tilesFile = 'looks.json';

/** Returns the file of a tile, relative to the map's folder. */
export const tileFile = (look: Look, tile: number, tiles: number): string => (tiles === 1 ? `${look}.webp` : `${look}_${tile}.webp`);

/** Returns the file of the whole picture, for lists. A picture with a single tile is small enough to need no icon. */
export const iconFile = (look: Look, tiles: number): string => (tiles === 1 ? `${look}.webp` : `${look}_icon.webp`);
