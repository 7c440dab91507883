import { homeTurns } from '../chapters/home_turns';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import type { Listener } from '../engine/events';
import { MapManager, type MenuMapComp, type ScriptAction, ScriptMainConfig } from '../home';
import { furnish } from './furnishing';
import { endEffects, instructions, type Stage } from './instructions';
import { Script } from './script';

type Actions = readonly ScriptAction[];

/** Scenes of the story and of errands have the map for themselves; what goes on between them doesn't. */
export const scriptState = { story: 4, between: 5 } as const;

/** Milliseconds that a scene of the story still stands there after its end. */
const curtain = 1500;

const cameraMove = 'camera_move';

interface Running {
  script: Script;
  state: number;
  done: (() => void) | undefined;
}

/** Plays scripts on the map of the main screen. */
export class ScriptPlayer {
  /** By their keys, in the order in which they began. */
  private readonly running = new Map<string, Running>();
  private readonly events: readonly [event: string, listener: Listener][] = [
    [EventType.AI_ACTION, this.aiAction],
    [EventType.GM_START_ACTION, this.gmStory],
    [EventType.GM_START_SIDE_ACTION, this.gmErrand],
    [EventType.GM_START_DEFAULT_ACTION, this.gmScene],
  ];

  constructor(private readonly view: MenuMapComp) {
    view.m_btn_skip.on('click', this, this.skipAction);
  }

  addEvents(): void {
    for (const [event, listener] of this.events) EventManager.ins.addNotice(event, this, listener);
  }

  removeEvents(): void {
    for (const [event, listener] of this.events) EventManager.ins.removeNotice(event, this, listener);
  }

  /** One that plays already under this key ends, and nobody hears of it. */
  showMapCtrl(key: string, actions: Actions, done?: () => void, showSkip = false, state: number = scriptState.story): void {
    const { view } = this;
    this.clearStage();
    this.running.get(key)?.script.stop();
    if (state === scriptState.story) {
      this.quiet();
      // Nobody is left from a story that this one has taken the place of.
      view.m_comp_dialogue.destroyAllRole();
      MapManager.inst.stopCamera(view.m_comp_map);
      void MapManager.inst.coverBelow(view.m_comp_map, 0, 0);
      view.updateShowArea();
    }
    const script = new Script(actions, (action, alongside) => {
      const work = this.playAction(key, action, { view, state, alongside });
      if (action.instruction === cameraMove) this.lookAhead(actions.slice(actions.indexOf(action) + 1));
      return work;
    });
    const running = { script, state, done: showSkip ? () => view.m_hideSkip.play(1, 0, done) : done };
    this.running.set(key, running);
    if (showSkip) {
      view.m_lab_skip.text = LangManager.ins.getTextById('lang_skip');
      view.m_showSkip.play();
    }
    void script.run().then((isOver) => {
      if (isOver && this.running.get(key) === running) this.finishActions(key);
    });
  }

  /** The house will be there where the camera goes next. */
  lookAhead(actions: Actions): void {
    const next = actions.find(({ instruction }) => instruction === cameraMove);
    const [x = 0, y = 0, time] = (next?.parameters ?? []).map(Number);
    MapManager.inst.foresee(this.view.m_comp_map, next && { x, y }, time);
  }

  /** Ends all that plays. The house is then as if the player had seen everything. */
  skipAction(): void {
    SoundManager.ins.playSound('click');
    const { m_comp_dialogue: dialogue } = this.view;
    if (dialogue.visible) {
      void dialogue.hideDialogue();
      void MapManager.inst.coverBelow(this.view.m_comp_map, 0, 300);
    }
    for (const [key, { script, state }] of [...this.running]) {
      script.stop();
      if (state === scriptState.story) furnish(this.view.m_comp_map.m_comp_map_building, script.actions);
      this.finishActions(key);
    }
  }

  /** People stop what they do by themselves. */
  quiet(): void {
    for (const [key, { script, state }] of [...this.running]) {
      if (state === scriptState.story) continue;
      script.stop();
      this.finishActions(key);
    }
  }

  /** The screen leaves: all stops where it is, and nobody hears of it. */
  stop(): void {
    for (const { script } of this.running.values()) script.stop();
    this.running.clear();
    timers.clear(this, this.fallCurtain);
    this.fallCurtain();
  }

  /** What the last scene has left on the map goes at once. */
  clearStage(): void {
    if (!timers.isArmed(this, this.fallCurtain)) return;
    timers.clear(this, this.fallCurtain);
    this.fallCurtain();
  }

  private finishActions(key: string): void {
    const { state, done } = this.running.get(key)!;
    this.running.delete(key);
    if (state === scriptState.story) {
      timers.once(curtain, this, this.fallCurtain);
      MapManager.inst.foresee(this.view.m_comp_map);
    }
    done?.();
  }

  private fallCurtain(): void {
    const { view } = this;
    MapManager.inst.stopCameraFollow();
    MapManager.inst.destroyRole(-1);
    endEffects();
    view.m_comp_dialogue.destroyAllRole();
    view.m_comp_dialogue.hide();
    void MapManager.inst.coverBelow(view.m_comp_map, 0, 0);
    view.updateShowArea();
  }

  /** What can't be done is told to the log, and counts as done. */
  private playAction(key: string, { id, instruction = '', parameters = [] }: ScriptAction, stage: Stage): Promise<unknown> | undefined {
    const fail = (reason: unknown): void => MDebug.warn(`script ${key}, action ${id}: ${instruction} ${parameters}`, reason);
    const start = instructions[instruction];
    if (!start) {
      if (instruction) fail('there is no such instruction');
      return undefined;
    }
    try {
      const work = start(stage, ...parameters.map(String));
      return work instanceof Promise ? work.catch(fail) : undefined;
    } catch (reason) {
      fail(reason);
      return undefined;
    }
  }

  /** People do something by themselves. */
  private aiAction([kind, role, script, actions]: [kind: number, role: string, script: number, actions: Actions]): void {
    this.showMapCtrl(`${kind}_${role}_${script}_${kind}`, actions, undefined, false, kind);
  }

  // For testers

  private async gmStory([chapter, story]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load(chapter);
    this.rehearse(`1_${chapter}_${story}_4`, MapManager.inst.getScriptCfgByCharacterID(chapter, story));
  }

  private async gmErrand([chain, story]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load('errands');
    this.rehearse(`4_${chain}_${story}_4`, MapManager.inst.getSideScriptCfgByCharacterID(chain, story));
  }

  private async gmScene([chapter, scene]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load(chapter);
    const [, , actions] = MapManager.inst.getDefaultScript(chapter, scene);
    if (actions) this.showMapCtrl(`2_${chapter}_${scene}_5`, actions, undefined, false, scriptState.between);
  }

  private rehearse(key: string, actions: Actions | undefined): void {
    if (!actions) return;
    const turn = homeTurns.begin('scene');
    this.showMapCtrl(key, actions, () => turn.end());
  }
}
