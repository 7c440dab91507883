import { DataProxy, data_bind } from '../core/records';

/** Progress in the story. `fillMissingFields` sets the fields that have no value here. */
@data_bind('local_chapter')
export class ChapterRecord extends DataProxy {
  static readonly key = 'local_chapter';

  /** Number of the current chapter. */
  declare mainChapterID: number;
  /** Ids of its completed tasks, in the order of their completion. */
  declare chapterTaskIdArr: number[];
  /** Ids of its open tasks, in the order in which they opened. */
  declare taskOpenIdArr: number[];
  /** Keys of the scenes that have been played, as "chapter_scene". */
  hasFinishMainScrpiteID: string[] = [];
  /** Whether the next chapter can be opened. */
  newChapterOpen = false;
  hasGetNowChapterReward = false;
}
