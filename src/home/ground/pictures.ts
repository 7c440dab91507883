import { loader } from '../../engine/loader';
import type { Look } from '../map_config';
import { mapFolder } from './house_pictures';
import { iconFile, type TilesByLook, tilesFile } from './look_files';

/** The address of a look's picture for lists. Empty when there is none, or when the map isn't loaded yet. */
export function pictureAddress(look: Look): string {
  const places = loader.get<TilesByLook>(mapFolder() + tilesFile)?.[look];
  return places ? mapFolder() + iconFile(look, places.length / 4) : '';
}

/** The same, also while the map still loads. */
export async function fetchPicture(look: Look): Promise<string> {
  await loader.load(mapFolder() + tilesFile);
  return pictureAddress(look);
}
