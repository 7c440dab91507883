import { ConfigBase, res_assign } from '../core/config_base';
import { spokenLanguage } from '../core/language';
import { type Rows, rowsOf } from '../core/tables/rows';
import { clock, timers } from '../engine/clock';
import { loader } from '../engine/loader';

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

/** Scenes come when they are needed: those of a chapter, of all errands, or what people do by themselves. */
export type ScenePart = number | 'errands' | 'idle';

/** What is said, by the keys that scenes have for it. */
type Lines = Readonly<Record<string, string>>;

const scenesOf = (part: ScenePart): string => `res/scenes/${part}.bundle.json`;
const linesOf = (part: ScenePart): string => `res/scenes/${spokenLanguage()}/${part}.json`;

/** Milliseconds in which scenes are asked for again and again, and between two tries. */
const [patience, pause] = [10_000, 1000];
/** Nobody waits yet for what is loaded ahead. */
const later = 2;

/** All that characters do on the home map, as lists of instructions. Whoever asks for scenes loads their part before. */
export class ScriptMainConfig extends ConfigBase {
  static get ins(): ScriptMainConfig {
    return this.instance();
  }

  @res_assign('config/script_change') declare private readonly _changeCfg: Rows<ChapterScripts>;
  @res_assign('config/script_ai_act') declare private readonly _aiActCfg: Rows<IdleActRow>;
  private readonly acts = new Map<string, IdleActRow[]>();
  /** What was read before, by its rows. */
  private readonly known = new WeakMap<object, { lines: Lines; scenes: Scenes }>();

  _init_(): void {
    for (const act of rowsOf(this._aiActCfg)) this.acts.set(act.character, [...(this.acts.get(act.character) ?? []), act]);
  }

  /** Answers whether the scenes are there. After a chapter the next one comes too, for which nobody waits. */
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

  /** A scene of a chapter's story. */
  getCfgByChapterID(chapter: number, story: number): readonly ScriptAction[] | undefined {
    return this.getCfgByCID(chapter)?.get(story);
  }

  getCfgByCID(chapter: number): Scenes | undefined {
    return this.read(chapter, loader.get<ChapterScripts>(`res/config/script_main/${chapter}.json`)?.director);
  }

  /** What the scenes of a chapter's story change in the house, which is there from the start. */
  getChangesByCID(chapter: number): Scenes {
    return scenesIn(this._changeCfg[chapter]?.director);
  }

  /** What goes on between the scenes of the story. */
  getDefaultCfgByChapterID(chapter: number, scene: number): readonly ScriptAction[] | undefined {
    return this.read(chapter, loader.get<DefaultScripts>(`res/config/script_default/${chapter}.json`)?.directorDefault)?.get(scene);
  }

  /** A scene of an errand. */
  getSideCfgByChapterID(chain: number, story: number): readonly ScriptAction[] | undefined {
    return this.read('errands', loader.get<Rows<SideScripts>>('res/config/script_side.json')?.[chain]?.side_director)?.get(story);
  }

  /** What a character does when nothing else happens. */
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

  /** Scenes in the words of the player's language. */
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

/** Instructions in the order of their numbers, scene by scene. Without a scene they belong to none, unless `all` are wanted. */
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
