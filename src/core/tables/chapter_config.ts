import { ConfigBase, res_assign } from '../config_base';
import { type Rows, rowsOf } from './rows';

/** x and y in map pixels. */
export type MapPlace = readonly [x: string, y: string];

export interface ChapterTaskRow {
  id: number;
  name: string;
  /** Stars. */
  cost: number;
  /** "item:count". */
  rewards: readonly string[];
  isstart: boolean;
  next: readonly number[];
  /** Tasks that must be done before another task can open this one. */
  condition?: readonly number[];
  /** Number of the furniture that the task brings. */
  decorate?: number;
  /** 2: placed at once; else the player chooses the style. */
  decoratetype?: number;
  story?: number;
  storyscript?: number;
  defaultscript?: number;
  picture?: string;
  /** Without a picture: 0 shows the furniture as it is, 1 its first style. */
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

  /** How many chapters there are, which is also the id of the last. */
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
