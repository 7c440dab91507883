import { ConfigBase, res_assign } from '../core/config_base';
import { spokenLanguage } from '../core/language';
import { type Rows, rowsOf } from '../core/tables/rows';
import { clock, timers } from '../engine/clock';
import { loader } from '../engine/loader';

/** One instruction of a scene. */
export interface ScriptAction {
  id: number;
  /** Id of the scene that the instruction belongs to. */
  mainid?: number;
  followid?: number;
  instruction?: string;
  parameters?: readonly (string | number)[];
}

/** An idle act of a character, and when it may start. */
export interface IdleActRow {
  id: number;
  character: string;
  /** Rules that must all hold: "1:chapter-task" the task is done, "2:chapter" the chapter is over, "3:chapter" the chapter has begun. */
  condition?: readonly string[];
  /** Rules of which none may hold. */
  endcondition?: readonly string[];
  /** 1 alone, 2 with partners. */
  type: number;
  interaction?: readonly string[];
  /** Id of the scene among those of the character. */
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

/** Instructions by the ids of their scenes. */
export type Scenes = ReadonlyMap<number, readonly ScriptAction[]>;

/** Scenes that are loaded together when they are needed: those of a chapter, those of all errands, or the idle acts. */
export type ScenePart = number | 'errands' | 'idle';

/** Spoken lines, by the keys that scenes use for them. */
type Lines = Readonly<Record<string, string>>;

const scenesOf = (part: ScenePart): string => `res/scenes/${part}.bundle.json`;
const linesOf = (part: ScenePart): string => `res/scenes/${spokenLanguage()}/${part}.json`;

/** Milliseconds for which a failed load is repeated, and between two attempts. */
const [patience, pause] = [10_000, 1000];
/** Loading priority of the next chapter, which isn't needed yet. */
const later = 2;

/** The scripts of the characters on the home map. A part must be loaded with `load` before its scenes are read. */
export class ScriptMainConfig extends ConfigBase {
  static get ins(): ScriptMainConfig {
    return this.instance();
  }

  @res_assign('config/script_change') declare private readonly _changeCfg: Rows<ChapterScripts>;
  @res_assign('config/script_ai_act') declare private readonly _aiActCfg: Rows<IdleActRow>;
  private readonly acts = new Map<string, IdleActRow[]>();
  /** Scenes that were read before, by their rows. */
  private readonly known = new WeakMap<object, { lines: Lines; scenes: Scenes }>();

  _init_(): void {
    for (const act of rowsOf(this._aiActCfg)) this.acts.set(act.character, [...(this.acts.get(act.character) ?? []), act]);
  }

  /** Loads a part and returns whether that was successful. After a chapter, the next one starts to load in the background. */
  async load(part: ScenePart): Promise<boolean> {
    const end = clock.now + patience;
    while (!(await loader.load([scenesOf(part), linesOf(part)]))) {
      if (clock.now > end) return false;
      await new Promise<void>((resolve) => timers.once(pause, {}, resolve));
    }
    const next = Number(part) + 1;
    if (this._changeCfg[next]) void loader.load([scenesOf(next), linesOf(next)], { priority: later });
    return true;
  }

  /** Returns a scene of a chapter's story. */
  getCfgByChapterID(chapter: number, story: number): readonly ScriptAction[] | undefined {
    return this.getCfgByCID(chapter)?.get(story);
  }

  getCfgByCID(chapter: number): Scenes | undefined {
    return this.read(chapter, loader.get<ChapterScripts>(`res/config/script_main/${chapter}.json`)?.director);
  }

  /** Returns the changes that the scenes of a chapter make in the house. They are available without `load`. */
  getChangesByCID(chapter: number): Scenes {
    return scenesIn(this._changeCfg[chapter]?.director);
  }

  /** Returns the actions that run between two scenes of the story. */
  getDefaultCfgByChapterID(chapter: number, scene: number): readonly ScriptAction[] | undefined {
    return this.read(chapter, loader.get<DefaultScripts>(`res/config/script_default/${chapter}.json`)?.directorDefault)?.get(scene);
  }

  /** Returns a scene of an errand. */
  getSideCfgByChapterID(chain: number, story: number): readonly ScriptAction[] | undefined {
    return this.read('errands', loader.get<Rows<SideScripts>>('res/config/script_side.json')?.[chain]?.side_director)?.get(story);
  }

  /** Returns the scene of an idle act. */
  getAICfgByCharacterID(character: string, script: number): readonly ScriptAction[] | undefined {
    const people = rowsOf(loader.get<Rows<IdleScripts>>('res/config/script_ai.json') ?? {});
    return this.read('idle', people.find(({ characterID }) => characterID === character)?.directorAI, true)?.get(script);
  }

  getAIActCfgsByCharacterID(character: string): readonly IdleActRow[] | undefined {
    return this.acts.get(character);
  }

  getAIActByID(id: number): IdleActRow | undefined {
    return this._aiActCfg[id];
  }

  /** Returns scenes with the lines of the player's language, or undefined if a file hasn't loaded. */
  private read(part: ScenePart, rows: Rows<ScriptAction> | undefined, all = false): Scenes | undefined {
    const lines = loader.get<Lines>(linesOf(part));
    if (!rows || !lines) return undefined;
    const known = this.known.get(rows);
    if (known?.lines === lines) return known.scenes;
    const scenes = scenesIn(rows, lines, all);
    this.known.set(rows, { lines, scenes });
    return scenes;
  }
}

/** Groups instructions by scene, in the order of their ids. Skips instructions without a scene, unless `all` is set. */
function scenesIn(rows: Rows<ScriptAction> = {}, lines: Lines = {}, all = false): Scenes {
  const scenes = new Map<number, ScriptAction[]>();
  for (const { parameters, ...action } of rowsOf(rows)) {
    const scene = action.mainid ?? 0;
    if (!scene && !all) continue;
    const said = { ...action, ...(parameters && { parameters: parameters.map((it) => lines[it] ?? it) }) };
    const actions = scenes.get(scene);
    if (actions) actions.push(said);
    else scenes.set(scene, [said]);
  }
  return scenes;
}
