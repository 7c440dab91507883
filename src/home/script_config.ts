import { ConfigBase, res_assign } from '../core/config_base';
import { type Rows, rowsOf } from '../core/tables/rows';

/** One instruction of a scene. */
export interface ScriptAction {
  id: number;
  /** The scene that it belongs to. */
  mainid?: number;
  followid?: number;
  instruction?: string;
  parameters?: readonly (string | number)[];
}

/** When a character may do what while nothing else happens. */
export interface IdleActRow {
  id: number;
  character: string;
  /** "1:chapter-task" that task is done, "2:chapter" that chapter is over, "3:chapter" it has been reached. All of them must hold. */
  condition?: readonly string[];
  /** None of them may hold. */
  endcondition?: readonly string[];
  /** 1 alone, 2 with partners. */
  type: number;
  interaction?: readonly string[];
  /** The character's scene. */
  scriptid: number;
}

interface ChapterScripts {
  id: number;
  director?: Rows<ScriptAction>;
}

interface DefaultScripts {
  id: number;
  directorDefault?: Rows<ScriptAction>;
}

interface SideScripts {
  id: number;
  side_director?: Rows<ScriptAction>;
}

interface IdleScripts {
  characterID: string;
  directorAI?: Rows<ScriptAction>;
}

/** Scenes by their number. */
export type Scenes = ReadonlyMap<number, readonly ScriptAction[]>;

/** All that characters do on the home map, as lists of instructions. */
export class ScriptMainConfig extends ConfigBase {
  static get ins(): ScriptMainConfig {
    return this.instance();
  }

  @res_assign('config/script_main') declare private readonly _mainCfg: Rows<ChapterScripts>;
  @res_assign('config/script_default') declare private readonly _defaultCfg: Rows<DefaultScripts>;
  @res_assign('config/script_side') declare private readonly _sideCfg: Rows<SideScripts>;
  @res_assign('config/script_ai') declare private readonly _aiCfg: Rows<IdleScripts>;
  @res_assign('config/script_ai_act') declare private readonly _aiActCfg: Rows<IdleActRow>;
  private main!: ReadonlyMap<number, Scenes>;
  private byDefault!: ReadonlyMap<number, Scenes>;
  private side!: ReadonlyMap<number, Scenes>;
  private idle!: ReadonlyMap<string, Scenes>;
  private readonly acts = new Map<string, IdleActRow[]>();

  _init_(): void {
    this.main = new Map(rowsOf(this._mainCfg).map(({ id, director }) => [id, scenesOf(director)]));
    this.byDefault = new Map(rowsOf(this._defaultCfg).map(({ id, directorDefault }) => [id, scenesOf(directorDefault)]));
    this.side = new Map(rowsOf(this._sideCfg).map(({ id, side_director }) => [id, scenesOf(side_director)]));
    this.idle = new Map(rowsOf(this._aiCfg).map(({ characterID, directorAI }) => [characterID, scenesOf(directorAI, true)]));
    for (const act of rowsOf(this._aiActCfg)) this.acts.set(act.character, [...(this.acts.get(act.character) ?? []), act]);
  }

  /** A scene of a chapter's story. */
  getCfgByChapterID(chapter: number, story: number): readonly ScriptAction[] | undefined {
    return this.main.get(chapter)?.get(story);
  }

  getCfgByCID(chapter: number): Scenes | undefined {
    return this.main.get(chapter);
  }

  /** What goes on between the scenes of the story. */
  getDefaultCfgByChapterID(chapter: number, scene: number): readonly ScriptAction[] | undefined {
    return this.byDefault.get(chapter)?.get(scene);
  }

  /** A scene of an errand. */
  getSideCfgByChapterID(chain: number, story: number): readonly ScriptAction[] | undefined {
    return this.side.get(chain)?.get(story);
  }

  /** What a character does when nothing else happens. */
  getAICfgByCharacterID(character: string, script: number): readonly ScriptAction[] | undefined {
    return this.idle.get(character)?.get(script);
  }

  getAIActCfgsByCharacterID(character: string): readonly IdleActRow[] | undefined {
    return this.acts.get(character);
  }

  getAIActByID(id: number): IdleActRow | undefined {
    return this._aiActCfg[id];
  }
}

/** Instructions in the order of their numbers, scene by scene. Without a scene they belong to none, unless `all` are wanted. */
function scenesOf(rows: Rows<ScriptAction> = {}, all = false): Scenes {
  const scenes = new Map<number, ScriptAction[]>();
  for (const action of rowsOf(rows)) {
    const scene = action.mainid ?? 0;
    if (!scene && !all) continue;
    const actions = scenes.get(scene);
    if (actions) actions.push(action);
    else scenes.set(scene, [action]);
  }
  return scenes;
}
