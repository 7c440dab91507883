import { ChapterRecord } from '../chapters/chapter_record';
import { DataManager } from '../core/records';
import { loader } from '../engine/loader';
import { MapManager } from '../home';
import { pictures } from '../home/ground/house_pictures';
import type { MapBaseComp } from '../home/layers/map_base_comp';
import { cellsOf } from '../home/layers/map_view_area';
import { packages, root } from '../toolkit';

/**
 * Shows the whole house at the beginning of a chapter, for `npm run look`: `house --chapter 12`. The number after the last chapter shows
 * the finished house.
 */
export async function showHouse(chapter: number): Promise<number> {
  await loader.load('res/tables.bundle.json');
  Object.assign(DataManager.inst.getDataRecorde(ChapterRecord.key), { mainChapterID: chapter, chapterTaskIdArr: [], taskOpenIdArr: [] });
  // Some fog depends on the level. Players gain about one level per chapter.
  Object.assign(DataManager.inst.getDataRecorde('local_lv'), { level: chapter });
  const { inst: house } = MapManager;
  await house.loadMap();
  const map = packages.create<MapBaseComp>('Home', 'MapBaseComp')!;
  map.setScale(Math.min(root.width / map.width, root.height / map.height));
  root.addChild(map);
  map.m_comp_map_subgrade.renderMap();
  map.setData(cellsOf({ left: 0, top: 0, right: map.width - 1, bottom: map.height - 1 }));
  // Hide the map until all its pictures have loaded.
  map.visible = false;
  while (!pictures.isComplete) await new Promise(requestAnimationFrame);
  map.visible = true;
  return 1;
}
