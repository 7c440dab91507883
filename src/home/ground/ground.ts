import { loader } from '../../engine/loader';
import { mapFolder } from './house_pictures';
import { tilesFile } from './look_files';

const [columns, rows] = [8, 4];

/** Returns the file of a ground tile in low resolution, for the view from far away. `HousePictures` loads the sharp tiles. */
export function groundFile(map: string, row: number, column: number): string {
  return `${map}/map_${row}_${column}.jpg`;
}

/** Loads the ground in low resolution and the list of the house's tiles. Returns whether all files have loaded. */
export function loadGround(map: string, progress?: (share: number) => void): Promise<boolean> {
  const files = Array.from({ length: columns * rows }, (_, index) => groundFile(map, index % rows, Math.floor(index / rows)));
  return loader.load([mapFolder() + tilesFile, ...files], progress ? { progress } : {});
}
