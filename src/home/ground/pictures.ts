import { loader } from '../../engine/loader';
import type { Look } from '../map_config';
import { mapFolder } from './house_pictures';
import { iconFile, type TilesByLook, tilesFile } from './look_files';

/** Returns the address of a look's picture for lists. Empty if there is none, or if the list of tiles hasn't loaded yet. */
export function pictureAddress(look: Look): string {
  const places = loader.get<TilesByLook>(mapFolder() + tilesFile)?.[look];
  return places ? mapFolder() + iconFile(look, places.length / 4) : '';
}

/** Loads the list of tiles if needed, and returns the same address as `pictureAddress`. */
export async function fetchPicture(look: Look): Promise<string> {
  await loader.load(mapFolder() + tilesFile);
  return pictureAddress(look);
}
