import { houseReservations } from '../chapters/house_reservations';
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

/** States of scripts. Scenes of the story and of errands have the map to themselves. The default actions between scenes share it. */
export const scriptState = { story: 4, between: 5 } as const;

/** Milliseconds that the characters and effects of a scene stay on the map after its end. */
const curtain = 1500;

const cameraMove = 'camera_move';

interface Running {
  script: Script;
  state: number;
  done: (() => void) | undefined;
}

/** Plays scripts on the map of the main screen. */
export class ScriptPlayer {
  /** Running scripts by their keys, in the order of their start. */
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

  /** Plays a script. A script that already plays under this key is stopped, and its `done` doesn't run. */
  showMapCtrl(key: string, actions: Actions, done?: () => void, showSkip = false, state: number = scriptState.story): void {
    const { view } = this;
    this.clearStage();
    this.running.get(key)?.script.stop();
    if (state === scriptState.story) {
      this.quiet();
      // The characters of a scene that this one replaces must not stay.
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

  /** Loads the pictures of the place to which the camera moves next. */
  lookAhead(actions: Actions): void {
    const next = actions.find(({ instruction }) => instruction === cameraMove);
    const [x = 0, y = 0, time] = (next?.parameters ?? []).map(Number);
    MapManager.inst.preloadView(this.view.m_comp_map, next && { x, y }, time);
  }

  /** Ends all scripts. The house then looks as if the player had seen them to the end. */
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

  /** Stops the default actions and the idle acts. */
  quiet(): void {
    for (const [key, { script, state }] of [...this.running]) {
      if (state === scriptState.story) continue;
      script.stop();
      this.finishActions(key);
    }
  }

  /** Stops all scripts where they are, because the screen closes. Their `done` doesn't run. */
  stop(): void {
    for (const { script } of this.running.values()) script.stop();
    this.running.clear();
    timers.clear(this, this.fallCurtain);
    this.fallCurtain();
  }

  /** Immediately removes what the last scene has left on the map. */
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
      MapManager.inst.preloadView(this.view.m_comp_map);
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

  /** Starts an instruction. One that fails is logged, and counts as done. */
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

  /** Plays an idle act of a resident. */
  private aiAction([kind, role, script, actions]: [kind: number, role: string, script: number, actions: Actions]): void {
    this.showMapCtrl(`${kind}_${role}_${script}_${kind}`, actions, undefined, false, kind);
  }

  // For testers

  private async gmStory([chapter, story]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load(chapter);
    this.playForTesters(`1_${chapter}_${story}_4`, MapManager.inst.getScriptCfgByCharacterID(chapter, story));
  }

  private async gmErrand([chain, story]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load('errands');
    this.playForTesters(`4_${chain}_${story}_4`, MapManager.inst.getSideScriptCfgByCharacterID(chain, story));
  }

  private async gmScene([chapter, scene]: [number, number]): Promise<void> {
    await ScriptMainConfig.ins.load(chapter);
    const [, , actions] = MapManager.inst.getDefaultScript(chapter, scene);
    if (actions) this.showMapCtrl(`2_${chapter}_${scene}_5`, actions, undefined, false, scriptState.between);
  }

  private playForTesters(key: string, actions: Actions | undefined): void {
    if (!actions) return;
    const reservation = houseReservations.begin('scene');
    this.showMapCtrl(key, actions, () => reservation.end());
  }
}
