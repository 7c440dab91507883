import { ChapterManager } from '../../chapters';
import { MDebug } from '../../core/debug';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { Model, WardrobeManager } from '../../wardrobe';
import { type IdleActRow, type ScriptAction, ScriptMainConfig } from '../script_config';
import { drawAct, isAllowed, withoutPartners } from './idle_acts';

/** State of the characters in scenes of the story and of errands. They are separate from the residents of the house. */
export const storyState = 4;
/** States of a resident who acts alone, and of one who acts with partners. */
const [alone, together] = [2, 3];

interface Cast {
  readonly models: Map<string, Model>;
  /** Characters whose skeletons are loading. */
  readonly coming: Map<string, Promise<Model | undefined>>;
  visible: boolean;
}

const newCast = (): Cast => ({ models: new Map(), coming: new Map(), visible: true });

/** The people on the map: the characters of a scene, and the residents of the house. */
export class MapPeople {
  private readonly story = newCast();
  private readonly home = newCast();
  /** States of the residents who are busy: `alone` or `together`. */
  readonly roleState = new Map<string, number>();

  /**
   * Loads a character, which the caller places on the map. Returns undefined if there is no such figure, or if it was removed in the
   * meantime.
   */
  async addRoleModel(id: string, url: string, _x: number, _y: number, npc: boolean, state: number): Promise<Model | undefined> {
    const cast = this.castOf(state);
    let coming = cast.coming.get(id);
    if (!cast.models.has(id) && !coming) {
      coming = this.load(cast, id, url, npc);
      cast.coming.set(id, coming);
    }
    await coming;
    const model = cast.models.get(id);
    if (model) Object.assign(model, { state, actionState: 'action_idle' });
    return model;
  }

  getRoleModel(id: string, state: number): Model | undefined {
    return this.castOf(state).models.get(id);
  }

  getAllModel(state: number): ReadonlyMap<string, Model> {
    return this.castOf(state).models;
  }

  destroyScriptModel(id: string): void {
    remove(this.story, id);
  }

  destroyMapModel(id: string): void {
    remove(this.home, id);
    this.roleState.delete(id);
  }

  /** Removes people by kind. 1, 2 and 3: residents; 4: characters of a scene; -1: all. */
  destroyRole(kind: number): void {
    if (kind === storyState || kind === -1) this.destroyScriptRole();
    if ([1, 2, 3, -1].includes(kind)) this.destroyMapRole();
  }

  destroyMapRole(): void {
    for (const id of peopleOf(this.home)) this.destroyMapModel(id);
  }

  destroyScriptRole(): void {
    for (const id of peopleOf(this.story)) this.destroyScriptModel(id);
  }

  /** Shows or hides people by kind, including those who are added later. 1: residents; 2: characters of a scene; 3: both. */
  setModelVisible(kind: number, visible: boolean): void {
    if (kind === 1 || kind === 3) this.setMapRoleVisible(visible);
    if (kind === 2 || kind === 3) this.setScriptRoleVisible(visible);
  }

  setMapRoleVisible(visible: boolean): void {
    show(this.home, visible);
  }

  setScriptRoleVisible(visible: boolean): void {
    show(this.story, visible);
  }

  // Clothes of the player's character

  updateCloth(): void {
    const worn = Object.values(WardrobeManager.ins.getCurrentCloth());
    for (const model of this.leading()) for (const id of worn) model.DressCloth(id);
  }

  unDressCloth(id: number): void {
    for (const model of this.leading()) model.UnDressCloth(id, true);
  }

  updateModelEffect(): void {
    for (const model of this.leading()) model.updateEffect(WardrobeManager.ins.curEffect);
  }

  // Scenes

  getScriptCfgByCharacterID(chapter: number, story: number): readonly ScriptAction[] | undefined {
    return ScriptMainConfig.ins.getCfgByChapterID(chapter, story);
  }

  getSideScriptCfgByCharacterID(chain: number, story: number): readonly ScriptAction[] | undefined {
    return ScriptMainConfig.ins.getSideCfgByChapterID(chain, story);
  }

  /** Returns the actions that run between scenes. Without ids, those that match the player's progress. */
  getDefaultScript(
    chapter: number = ChapterManager.ins.record.mainChapterID,
    scene: number | undefined = ChapterManager.ins.getCurScriptID(),
  ): [chapter: number, scene: number | undefined, actions: readonly ScriptAction[] | undefined] {
    return [chapter, scene, scene === undefined ? undefined : ScriptMainConfig.ins.getDefaultCfgByChapterID(chapter, scene)];
  }

  // Idle acts

  /** Chooses and starts idle acts for all residents. */
  playAIAction(): void {
    this.roleState.clear();
    const acts = new Map<string, IdleActRow>();
    for (const id of ChapterManager.ins.getChapterRole()) {
      const row = this.roleState.has(id) ? undefined : this.randAIRoleModel(id);
      if (!row) continue;
      acts.set(id, row);
      this.roleState.set(id, row.interaction?.length ? together : alone);
      if (row.interaction?.length) this.callTogether(id, row.interaction);
    }
    for (const row of withoutPartners(acts)) this.startAct(row);
  }

  /** Starts the scene of an idle act. Returns whether the scene exists. */
  startAct({ character, type, scriptid }: IdleActRow): boolean {
    const actions = ScriptMainConfig.ins.getAICfgByCharacterID(character, scriptid);
    if (actions) EventManager.ins.emit(EventType.AI_ACTION, [type === 1 ? alone : together, character, scriptid, actions]);
    return actions !== undefined;
  }

  randAIRoleModel(id: string): IdleActRow | undefined {
    const { ins: chapters } = ChapterManager;
    const { mainChapterID, chapterTaskIdArr, hasGetNowChapterReward } = chapters.record;
    const isOver = chapters.checkChapterFinish() && hasGetNowChapterReward;
    const progress = { chapter: mainChapterID, isDone: (task: number) => chapterTaskIdArr.includes(task), isOver };
    return this.randAIAct((ScriptMainConfig.ins.getAIActCfgsByCharacterID(id) ?? []).filter((row) => isAllowed(row, progress)));
  }

  randAIAct(rows: readonly IdleActRow[]): IdleActRow | undefined {
    const present = ChapterManager.ins.getChapterRole();
    return drawAct(rows, (partner) => present.includes(partner) && this.roleState.get(partner) !== together);
  }

  getInteractionModel(id: string, script: number): readonly string[] | undefined {
    return ScriptMainConfig.ins.getAIActCfgsByCharacterID(id)?.find(({ scriptid }) => scriptid === script)?.interaction;
  }

  /** Interrupts the walks of all participants. Each of them stops at the end of the current step. */
  private callTogether(id: string, partners: readonly string[]): void {
    const first = this.home.models.get(id);
    if (first) first.autoKey = null;
    for (const partner of partners) {
      this.roleState.set(partner, together);
      const model = this.home.models.get(partner);
      if (!model) continue;
      void model.PlayAnimation('action_idle', true);
      model.autoKey = null;
    }
  }

  private castOf(state: number): Cast {
    return state === storyState ? this.story : this.home;
  }

  private async load(cast: Cast, id: string, url: string, npc: boolean): Promise<Model | undefined> {
    const model = new Model(npc, !npc);
    model.roleID = id;
    const loaded = await model.Load(url);
    const wanted = cast.coming.delete(id);
    if (!loaded || !wanted) {
      if (!loaded) MDebug.error(`there is no figure of ${id} at ${url}`);
      model.Destroy();
      return undefined;
    }
    cast.models.set(id, model);
    if (model.sk) model.sk.visible = cast.visible;
    return model;
  }

  private leading(): Model[] {
    return [this.story, this.home].flatMap(({ models }) => models.get('eileen') ?? []);
  }
}

const peopleOf = ({ models, coming }: Cast): string[] => [...models.keys(), ...coming.keys()];

function remove({ models, coming }: Cast, id: string): void {
  coming.delete(id);
  const model = models.get(id);
  if (!model) return;
  models.delete(id);
  Object.assign(model, { state: 0, autoKey: null });
  model.Destroy();
  Object.assign(model, { dialogue: undefined, expression: undefined });
}

function show(cast: Cast, visible: boolean): void {
  cast.visible = visible;
  for (const { sk, dialogue, expression } of cast.models.values()) {
    for (const part of [sk, dialogue, expression]) if (part) part.visible = visible;
  }
}
