import { MDebug } from '../../core/debug';
import type { Point } from '../../core/geometry';
import { LangManager } from '../../core/lang_manager';
import { strBr } from '../../core/text_layout';
import { timers } from '../../engine/clock';
import type { Transition, UIObject } from '../../toolkit';
import { type Model, RoleManager } from '../../wardrobe';
import type { MapBuildingComp } from '../layers/map_building_comp';
import { MapManager } from '../map_manager';

/** Pixels from a character's feet to the right edge of the speech bubble, and to the emoji. */
const [speechRight, emojiRight] = [40, 70];

/** Returns the positions of a character's bubbles: the upper left corner of the speech bubble, and the middle of the emoji's upper edge. */
export function bubblePlaces(id: string, { x, y }: Point, width: number): Record<'speech' | 'emoji', Point> {
  const { talkPos = 0, eventPos = 0 } = RoleManager.inst.getRoleByID(id) ?? {};
  return { speech: { x: x - width + speechRight, y: y - talkPos }, emoji: { x: x + emojiRight, y: y - eventPos } };
}

/** Shows speech bubbles and emojis of the people on the map. */
export class MapBubbles {
  private readonly map = MapManager.inst;

  constructor(private readonly layer: MapBuildingComp) {}

  /** Shows a speech bubble. Resolves when it has disappeared, or immediately if the character isn't on the map. */
  async showDialoguePop(id: string, time: number, text: string, kind: number, state: number): Promise<boolean> {
    const speaker = this.find(id, state);
    if (!speaker?.sk) return false;
    const pop = this.map.getDialoguePop();
    pop.setData(strBr(LangManager.ins.getScriptById(text), LangManager.ins.language));
    const { x, y } = bubblePlaces(id, speaker.sk, pop.width).speech;
    pop.setPosition(x, y);
    pop.m_comp_dialogue.m_ctrl_bubbletype.selectedPage = String(kind);
    this.hang(pop, speaker);
    speaker.dialogue = pop;
    const { m_show, m_hide } = pop.m_comp_dialogue;
    m_show.play();
    await this.pass(time);
    await new Promise<void>((resolve) => m_hide.play(1, 0, resolve));
    this.map.putDialoguePop(pop);
    speaker.dialogue = undefined;
    return true;
  }

  async showExpressionPop(id: string, time: number, picture: string, state: number): Promise<boolean> {
    const owner = this.find(id, state);
    if (!owner?.sk) return false;
    const pop = this.map.getExpressionPop();
    pop.setData(picture);
    pop.setPivot(0.5, 0, true);
    const { x, y } = bubblePlaces(id, owner.sk, 0).emoji;
    pop.setPosition(x, y);
    this.hang(pop, owner);
    owner.expression = pop;
    await this.showFor(pop.m_show, time);
    this.map.putExpressionPop(pop);
    owner.expression = undefined;
    return true;
  }

  /** Shows an emoji that belongs to no character. */
  async showUIExpressionPop(kind: number, picture: string, x: number, y: number, time: number): Promise<boolean> {
    const pop = this.map.getUIExpressionPop();
    pop.setData(kind, picture);
    pop.setPivot(0.5, 0.5, true);
    pop.setPosition(x, y);
    this.hang(pop);
    await this.showFor(pop.m_show, time);
    pop.removeFromParent();
    this.map.putUIExpressionPop(pop);
    return true;
  }

  private find(id: string, state: number): Model | undefined {
    const model = this.map.getRoleModel(id, state);
    if (!model?.sk) MDebug.log(`showDialoguePop_error:${id}`);
    return model;
  }

  /** Adds a bubble in front of everything else. The bubbles of a hidden character are hidden too. */
  private hang(pop: UIObject, owner?: Model): void {
    pop.visible = owner?.sk?.visible ?? true;
    pop.touchable = false;
    this.layer.addChild(pop);
  }

  private async showFor(transition: Transition, time: number): Promise<void> {
    transition.play();
    await this.pass(time);
    await new Promise<void>((resolve) => transition.playReverse(1, 0, resolve));
  }

  /** The timer belongs to the layer, and so it is cleared when the layer is disposed. */
  private pass(time: number): Promise<void> {
    return new Promise((resolve) => timers.once(time, this.layer, () => resolve()));
  }
}
