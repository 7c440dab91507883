import { SoundManager } from '../core/sound_manager';
import type { Skeleton } from '../engine/skeleton';
import { type MapBuildingComp, MapManager, MapType, type MenuMapComp, type SlotRow } from '../home';
import type { UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import type { Model } from '../wardrobe';
import type { Side } from './dialogue/map_dialogue_role_comp';
import { allowStyleChoice, putUp, slotOf } from './furnishing';

/** Map on which a script plays, and the state of its characters. Scenes have characters of their own, apart from the residents. */
export interface Stage {
  view: MenuMapComp;
  state: number;
  /** Work of the instructions that run while a character speaks. */
  alongside?: Promise<unknown> | undefined;
}

/** Runs an instruction. A promise resolves when its work is over. Any other result means that it is already over. */
type Instruction = (stage: Stage, ...parameters: string[]) => unknown;

const layerOf = ({ view }: Stage): MapBuildingComp => view.m_comp_map.m_comp_map_building;

function person(stage: Stage, role: string): Model & { sk: Skeleton } {
  const model = layerOf(stage).getRole(role, stage.state);
  if (!model?.sk) throw new Error(`${role} is not on the map`);
  return model as Model & { sk: Skeleton };
}

/** Height of the faces and the text of a dialogue at the bottom of the screen, in stage pixels. */
const facesHigh = 860;

/** Latest action of each character, so that the end of an earlier one changes nothing. */
const doing = new WeakMap<Model, object>();
/** Functions that end the current walk of a character who is sent elsewhere. */
const walking = new WeakMap<Model, () => void>();

/** Milliseconds above which an effect is a permanent state, such as the night. */
const lasting = 60_000;
/** Milliseconds after which such an effect has fully appeared. */
const settled = 1000;
/** Effects that play on the map, such as rain. */
const effects = new Set<Skeleton>();

/** Removes the effects of a scene. */
export function endEffects(): void {
  for (const effect of [...effects]) if (!effect.destroyed) effect.destroy();
}

function begin(model: Model): () => boolean {
  const now = {};
  doing.set(model, now);
  return () => doing.get(model) === now;
}

/** Instructions by the names that scripts use. Times are in milliseconds, positions in map pixels. */
export const instructions: Readonly<Record<string, Instruction | undefined>> = {
  /** A character who is created again without an object no longer holds one. */
  character_create: async (stage, role, x, y, thing) => {
    await layerOf(stage).addRole(role!, Number(x), Number(y), stage.state);
    layerOf(stage).getRole(role!, stage.state)?.hold(thing);
    stage.view.m_comp_dialogue.getRole(role!)?.model.hold(thing);
  },

  character_delete: (stage, role) => layerOf(stage).delRole(role!, stage.state),

  character_show: (stage, role, time) => person(stage, role!).DurationAlpha(1, Number(time)),

  character_hide: (stage, role, time) => person(stage, role!).DurationAlpha(0, Number(time)),

  character_move: (stage, role, x, y, speed) => {
    const model = person(stage, role!);
    begin(model);
    walking.get(model)?.();
    return new Promise<void>((resolve) => {
      walking.set(model, resolve);
      layerOf(stage).roleMove(model, Number(x), Number(y), resolve, Number(speed));
    });
  },

  character_playmovement: async (stage, role, movement) => {
    const model = person(stage, role!);
    const isCurrent = begin(model);
    await model.PlayAnimation(movement!, false);
    if (isCurrent()) void model.PlayAnimation(model.actionState, true);
  },

  character_changemovement: (stage, role, movement) => {
    const model = person(stage, role!);
    begin(model);
    model.actionState = movement!;
    void model.PlayAnimation(movement!, true);
  },

  character_talk: (stage, role, bubble, time, text) => {
    person(stage, role!);
    return layerOf(stage).showDialoguePop(role!, Number(time), text!, Number(bubble), stage.state);
  },

  character_event: (stage, role, time, picture) => {
    person(stage, role!);
    return layerOf(stage).showExpressionPop(role!, Number(time), MapManager.inst.getEmojiUrl(picture!), stage.state);
  },

  character_faceto: (stage, role, side) => person(stage, role!).setVect(side as 'left' | 'right'),

  flybubble: (stage, bubble, picture, x, y, time) =>
    layerOf(stage).showUIExpressionPop(Number(bubble), MapManager.inst.getEmojiUrl(picture!), Number(x), Number(y), Number(time)),

  camera_move: ({ view }, x, y, time) => MapManager.inst.moveCameraToPos(view.m_comp_map, Number(x), Number(y), Number(time), true),

  camera_startfocus: (stage, kind, target, time) => {
    const [follow, type] =
      kind === 'character' ? [person(stage, target!).sk, MapType.ROLE] : [layerOf(stage).getFutureByID(target!), MapType.FURNITURE];
    if (!follow) throw new Error(`there is no furniture ${target}`);
    return MapManager.inst.followCameraToPos(stage.view.m_comp_map, follow, target, type, Number(time));
  },

  camera_endfocus: () => MapManager.inst.stopCameraFollow(),

  camera_zoom: ({ view }, scale, time) => MapManager.inst.midScaleCamera(view, Number(scale), Number(time)),

  room_unlock: (stage, name) => {
    const lock = layerOf(stage).getLockImgByID(`m_${name}`);
    if (!lock) throw new Error(`nothing on the map is called ${name}`);
    return MapManager.inst.roomUnlock(lock, `hit_${name}`);
  },

  map_show: (stage, id, time) => {
    const slot = slotOf(id!);
    putUp(layerOf(stage), slot);
    return MapManager.inst.showFurniture(piecesOf(layerOf(stage), slot), Number(time), namesOf(slot));
  },

  map_hide: (stage, id, time) => {
    const slot = slotOf(id!);
    MapManager.inst.hideFurState(slot.id);
    return MapManager.inst.hideFurniture(piecesOf(layerOf(stage), slot), Number(time), namesOf(slot));
  },

  map_change: async (stage, id) => {
    const slot = slotOf(id!);
    await layerOf(stage).changeFurniture(slot.id, slot.itemIDArr?.[0] ?? '', false, true, true);
    allowStyleChoice(slot);
  },

  dialogue_showUI: ({ view }) => {
    void MapManager.inst.coverBelow(view.m_comp_map, facesHigh, 350);
    return view.m_comp_dialogue.showDialogue();
  },

  dialogue_hideUI: ({ view }) => {
    void MapManager.inst.coverBelow(view.m_comp_map, 0, 300);
    return view.m_comp_dialogue.hideDialogue();
  },

  dialogue_join: (stage, side, role, face, time, isShadow) => {
    const { m_comp_dialogue: dialogue } = stage.view;
    const joined = dialogue.joinRole(role!, side as Side, face!, Number(time), Number(isShadow) === 1);
    dialogue.getRole(role!)?.model.hold(layerOf(stage).getRole(role!, stage.state)?.holds);
    return joined;
  },

  dialogue_leave: ({ view }, role, time) => view.m_comp_dialogue.leaveRole(role!, Number(time)),

  dialogue_talk: ({ view, alongside }, role, face, text) => view.m_comp_dialogue.showTalk(role!, face!, text!, alongside),

  dialogue_impression: ({ view }, role, face) => view.m_comp_dialogue.showExpression(role!, face!),

  playVFX: async (stage, name, x, y, scale) => {
    const effect = await MapManager.inst.getAnimation(name!);
    if (!effect) throw new Error(`there is no effect ${name}`);
    effect.position.set(Number(x), Number(y));
    effect.scale.set(Math.trunc(Number(scale)));
    layerOf(stage).setNodeIndex(effect);
    // Only one night overlay exists at a time. A scale of 0 removes it. If the lamp only moves, the night goes on without any daylight between.
    const replaced = [...effects].filter((other) => effect.duration(0) > lasting && other.template === effect.template);
    const start = replaced.some((other) => other.scale.x) ? settled : 0;
    for (const other of replaced) other.destroy();
    effects.add(effect);
    await new Promise<void>((resolve) => {
      effect.events.once('stopped', effect, resolve);
      effect.once('destroyed', () => resolve());
      effect.play(0, { loop: false, start });
    });
    effects.delete(effect);
    if (!effect.destroyed) effect.destroy();
  },

  sound_play: (_stage, name) => SoundManager.ins.playSound(name!),

  sign: () => new Promise<void>((resolve) => PanelManager.ins.openPanel('top2', 'CommonSignPanel', { onCloseHandler: resolve })),

  /** Shows a line of the story on an empty screen. */
  mask: (_stage, fadeIn, stay, text, fadeOut) =>
    new Promise<void>((resolve) => PanelManager.ins.showTransition(2, 0, resolve, [Number(fadeIn), Number(stay), text, Number(fadeOut)])),
};

function piecesOf(layer: MapBuildingComp, slot: SlotRow): (UIObject | undefined)[] {
  return MapManager.inst.membersOf(slot).map(({ ui_name }) => layer.pieceOf(ui_name));
}

function namesOf(slot: SlotRow): string[] {
  return MapManager.inst.membersOf(slot).map(({ ui_name }) => ui_name);
}
