import { DataProxy, data_bind } from '../core/records';

/** Where the player stands in the story. What has no value here is filled when the chapters begin. */
@data_bind('local_chapter')
export class ChapterRecord extends DataProxy {
  static readonly key = 'local_chapter';

  /** The current chapter. */
  declare mainChapterID: number;
  /** Its tasks that are done, in the order in which they were done. */
  declare chapterTaskIdArr: number[];
  /** Its tasks that wait, in the order in which they opened. */
  declare taskOpenIdArr: number[];
  /** Scenes that have been played, as "chapter_scene". */
  hasFinishMainScrpiteID: string[] = [];
  /** The next chapter waits to be opened. */
  newChapterOpen = false;
  hasGetNowChapterReward = false;
}
