import { ConfigBase, res_assign } from '../config_base';
import { type Rows, rowsOf } from './rows';

/** A position on the map, in pixels. */
export type MapPlace = readonly [x: string, y: string];

export interface ChapterTaskRow {
  id: number;
  name: string;
  /** Price in stars. */
  cost: number;
  /** Rewards as "item:count". */
  rewards: readonly string[];
  isstart: boolean;
  next: readonly number[];
  /** Tasks that must all be done before this one can open. */
  condition?: readonly number[];
  /** Id of the furniture that the task adds to the house. */
  decorate?: number;
  /** 2: the furniture is placed immediately. Otherwise the player chooses its style. */
  decoratetype?: number;
  story?: number;
  storyscript?: number;
  defaultscript?: number;
  picture?: string;
  /** Icon of a task without a picture: 0 the furniture in its original state, 1 its first style. */
  furniture?: number;
  position: MapPlace;
  addrole?: readonly string[];
  deleterole?: readonly string[];
}

export interface ChapterRow {
  id: number;
  name: string;
  describe: string;
  picture: string;
  rewards: readonly string[];
  startstory?: number;
  endstory?: number;
  startstoryscript?: number;
  startdefaultscript?: number;
  endstoryscript?: number;
  enddefaultscript?: number;
  startcood: MapPlace;
  endcood: MapPlace;
  tasks: Readonly<Record<string, ChapterTaskRow>>;
}

/** The chapters of the story and their tasks. */
export class ChapterConfig extends ConfigBase {
  static get ins(): ChapterConfig {
    return this.instance();
  }

  @res_assign('config/chapter') declare private readonly _mainChapterCfg: Rows<ChapterRow>;
  private readonly tasks = new Map<number, ChapterTaskRow[]>();

  _init_(): void {
    for (const chapter of rowsOf(this._mainChapterCfg)) this.tasks.set(chapter.id, rowsOf(chapter.tasks));
  }

  /** Number of chapters, which is also the id of the last one. */
  get maxChpater(): number {
    return this.tasks.size;
  }

  getMainChapterCfgById(id: number): ChapterRow | undefined {
    return this._mainChapterCfg[id];
  }

  getAllChapterCfg(): Rows<ChapterRow> {
    return this._mainChapterCfg;
  }

  getAllChapterTaskById(id: number): readonly ChapterTaskRow[] | undefined {
    return this.tasks.get(id);
  }

  getChapterTaskById(chapterId: number, taskId: number): ChapterTaskRow | undefined {
    return this.getAllChapterTaskById(chapterId)?.find((task) => task.id === taskId);
  }
}
