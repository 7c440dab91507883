import type { CloudRow } from './map_config';

export interface Reached {
  chapter: number;
  /** Whether the player can open the next chapter. */
  newChapterOpen: boolean;
  level: number;
}

/** Checks whether a cloud still covers its rooms. It lifts when the player reaches its chapter or its level. */
export function isFoggy({ chapter, lv }: CloudRow, reached: Reached): boolean {
  const begun = reached.newChapterOpen ? reached.chapter + 1 : reached.chapter;
  return !(chapter !== undefined && begun >= chapter) && !(lv !== undefined && reached.level >= lv);
}
