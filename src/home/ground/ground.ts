import { loader } from '../../engine/loader';
import { mapFolder } from './house_pictures';
import { tilesFile } from './look_files';

const [columns, rows] = [8, 4];

/** The file of a tile of the painted ground, as one sees it from far away. The sharp one is a look. */
export function groundFile(map: string, row: number, column: number): string {
  return `${map}/map_${row}_${column}.jpg`;
}

/** The ground, and what the pictures of the house are made of. Answers whether all is there. */
export function loadGround(map: string, progress?: (share: number) => void): Promise<boolean> {
  const files = Array.from({ length: columns * rows }, (_, index) => groundFile(map, index % rows, Math.floor(index / rows)));
  return loader.load([mapFolder() + tilesFile, ...files], progress ? { progress } : {});
}
