import type { CloudRow } from './map_config';

export interface Reached {
  chapter: number;
  /** The next chapter waits to be opened. */
  newChapterOpen: boolean;
  level: number;
}

/** Whether house fog still lies over these rooms. */
export function isFoggy({ chapter, lv }: CloudRow, reached: Reached): boolean {
  const begun = reached.newChapterOpen ? reached.chapter + 1 : reached.chapter;
  return !(chapter !== undefined && begun >= chapter) && !(lv !== undefined && reached.level >= lv);
}
