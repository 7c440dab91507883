import { ColorUtils } from '../../core/colors';
import { EventManager, stopListening } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import type { UIObject } from '../../toolkit';
import { FurnitureAniManager, selectionHop } from '../effects/furniture_ani_manager';
import { pictures } from '../ground/house_pictures';
import type { MapBuildingComp } from '../layers/map_building_comp';
import type { Animation, Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import type { Selection } from './furniture_state';

type Grid = number | string | null | undefined;
/** Argument of the events that select or preview a look. */
export type Selected = [look: Look, ui_name: string, grid: Grid, gridArr: unknown, slot: number | string, reveal?: boolean];

/** Milliseconds before the old look disappears, so that the player can see where the change will happen. */
const beforeReveal = 500;
/** Milliseconds that the tools stay on the map after their animation. */
const afterwards = 1000;

/** Width in pixels of a piece for which the tools have a scale of 1, and the limits of their scale. */
const [usualWidth, smallest, largest] = [340, 0.75, 1.35];

/** Returns the look of a group's member when the leading slot shows `look`: the style with the same index, or else the original look. */
export function memberLook(head: SlotRow, look: Look | null | undefined, member: SlotRow): Look | undefined {
  if (!head.itemIDArr) return undefined;
  const style = head.itemIDArr.indexOf(look ?? '');
  return style < 0 ? member.itemID : member.itemIDArr?.[style] || undefined;
}

/** Returns the height in pixels to which a piece unfolds before it grows. */
function stripOf({ gridArr }: SlotRow): number {
  const [first = 0, , third = 0] = (gridArr ?? '').split(',').map(Number);
  return first + third;
}

/** Previews and changes looks of the furniture on the map. */
export class FurnitureChanges {
  private readonly map = MapManager.inst;

  constructor(private readonly layer: MapBuildingComp) {}

  addEvents(): void {
    EventManager.ins.addNotice(EventType.SELECT_FURNITURE, this, this.selectFurniture);
    EventManager.ins.addNotice(EventType.PREVIEW_SELECT_FURNITURE, this, this.previewFurniture);
    EventManager.ins.addNotice(EventType.RESET_FURNITURE, this, this.onResetFurniture);
  }

  removeEvents(): void {
    stopListening(this);
  }

  // Previews

  previewFurniture([look, , , , id]: Selected): void {
    const slot = this.slotOf(id);
    for (const member of slot ? this.map.membersOf(slot) : []) {
      this.layer.changeUrl(slot!.combination ? memberLook(slot!, look, member) : look, member.ui_name, member.grid);
      if (member.chooseAnim) this.animate(member, [String(selectionHop), '', '']);
    }
  }

  /**
   * Ends all previews and restores the previous looks. For a task, this restores only pieces whose old look disappears with an animation.
   */
  onResetFurniture(isTask = false): void {
    for (const [name, selection] of Object.entries(MapManager.curSelectFurniture)) {
      this.resetFurniture(selection, isTask);
      delete MapManager.curSelectFurniture[name];
    }
  }

  private resetFurniture([look, name, grid]: Selection, isTask: boolean): void {
    const slot = this.map.getFurnitureByUIName(this.map.curMapID, name);
    if (!slot) return;
    this.removeFurnitureFilter(slot);
    if (!isTask || slot.type_hide) this.layer.changeUrl(look, name, grid);
    for (const member of slot.combination ? this.map.membersOf(slot) : []) {
      if (!isTask || member.type_hide) this.layer.changeUrl(memberLook(slot, look, member), member.ui_name, member.grid);
    }
  }

  // Changes

  selectFurniture([look, name, grid, grids, id, reveal]: Selected): void {
    const slot = this.slotOf(id);
    if (!slot) return;
    this.removeAllFilters();
    if (!reveal) {
      this.layer.updateFurniture(look, name, grid, grids);
      this.updateOtherFurniture(slot, look);
      return;
    }
    // Pieces whose old look disappears with an animation stay until it starts.
    for (const member of [slot, ...this.map.membersOf(slot)]) if (!member.type_hide) this.layer.changeUrl('', member.ui_name, member.grid);
    timers.once(beforeReveal, this.layer, () => void this.changeFurniture(slot.id, look));
  }

  /** Replaces the look of a slot and its group. Resolves when the old look has disappeared and the new one has appeared. */
  async changeFurniture(id: number | string, look: Look): Promise<boolean> {
    this.map.twinkleSound = false;
    const slot = this.slotOf(id);
    if (!slot) return true;
    const members = this.map.membersOf(slot);
    if (slot.combination) this.playFurnitureMCSound();
    for (const member of members) this.prepare(member, memberLook(slot, look, member));
    await Promise.all(members.map((member) => this.hideFurnitureEffect(member)));
    if (!slot.combination) this.playFurnitureMCSound();
    await Promise.all(members.map((member) => this.showFurnitureEffect(member, memberLook(slot, look, member))));
    return true;
  }

  /** Loads the new picture while the tools work. */
  private prepare({ ui_name }: SlotRow, look: Look | undefined): void {
    const piece = this.layer.pieceOf(ui_name);
    if (piece && look) pictures.prepare(piece, look);
  }

  private updateOtherFurniture(slot: SlotRow, look: Look): void {
    for (const member of slot.combination ? this.map.membersOf(slot) : []) {
      this.layer.updateFurniture(memberLook(slot, look, member), member.ui_name, member.grid, member.gridArr);
    }
  }

  private playFurnitureMCSound(): void {
    SoundManager.ins.playSound('furcomplete');
  }

  private async hideFurnitureEffect(slot: SlotRow): Promise<void> {
    const effect = slot.effect ?? this.map.headOf(slot).effect;
    if (effect) await this.work(slot, effect);
    await this.animate(slot, slot.type_hide);
  }

  /**
   * Starts the broom or the hammer and resolves once it has started. Members of a group only show a tool if they have their own `effect`.
   */
  private async work({ ui_name, effect: own, coordinate }: SlotRow, effect: string): Promise<void> {
    const tools = await this.map.getBuildAnimation();
    if (!tools) return;
    const name = `action_${effect}`;
    if (own && coordinate) {
      const { width = usualWidth } = this.layer.pieceOf(ui_name) ?? {};
      tools.position.set(Number(coordinate[0]), Number(coordinate[1]));
      tools.scale.set(Math.max(smallest, Math.min(width / usualWidth, largest)));
      this.layer.setNodeIndex(tools);
      this.map.playSoundByEffect(own);
      tools.play(name, { loop: false });
    }
    timers.once(tools.duration(name) + afterwards, this.layer, () => tools.destroy());
  }

  private async showFurnitureEffect(slot: SlotRow, look: Look | undefined): Promise<void> {
    const { id, ui_name, grid, gridArr, starEffect } = slot;
    this.layer.updateFurniture(look, ui_name, grid, gridArr);
    const piece = this.layer.pieceOf(ui_name);
    if (piece) await pictures.ready(piece);
    // The old look may have faded out, and not every animation fades the new one in.
    if (piece) piece.alpha = 1;
    await this.animate(slot, slot.type_show);
    if (piece && starEffect) this.map.showChangeAnimation(this.layer, piece, ui_name);
    this.layer.addMapEffect(id);
  }

  private async animate(slot: SlotRow, animation: Animation | undefined): Promise<boolean> {
    const piece = this.layer.pieceOf(slot.ui_name);
    const [recipe = 0, wait = 0, duration = 0] = (animation ?? []).map(Number);
    if (!piece) return true;
    // Without an animation, only the waiting time passes.
    if (recipe <= 0) return new Promise((resolve) => (wait > 0 ? timers.once(wait, this.layer, () => resolve(true)) : resolve(true)));
    if (!piece.anchored) this.root(piece, slot);
    if (recipe !== selectionHop) FurnitureAniManager.inst.stopAll(piece);
    return FurnitureAniManager.inst.getAniByType(piece, recipe, wait, duration || -1, stripOf(slot));
  }

  /** Sets the pivot to the place where the piece stands, so that it stays on the floor when it is scaled. */
  private root(piece: UIObject, { coordinate }: SlotRow): void {
    const [x, y] = (coordinate ?? [piece.x + piece.width / 2, piece.y + piece.height]).map(Number) as [number, number];
    piece.setPivot((x - piece.x) / piece.width, (y - piece.y) / piece.height, false);
  }

  // Highlights

  addFurnitureFilter(slot: SlotRow): void {
    this.map.tweenFliters(this.map.headOf(slot).ui_name, this.piecesOf(slot), ColorUtils.filterArr(0.7, 1.1, 0.01));
  }

  removeFurnitureFilter(slot: SlotRow): void {
    this.map.clearTweenFilters(this.map.headOf(slot).ui_name, this.piecesOf(slot));
  }

  private removeAllFilters(): void {
    for (const name of [...this.map.getAllFilter().keys()]) {
      const slot = this.map.getFurnitureByUIName(this.map.curMapID, name);
      if (slot) this.removeFurnitureFilter(slot);
    }
  }

  private piecesOf(slot: SlotRow): UIObject[] {
    return [...new Set([slot, ...this.map.membersOf(slot)])].flatMap((member) => this.layer.pieceOf(member.ui_name) ?? []);
  }

  private slotOf(id: number | string): SlotRow | undefined {
    return this.map.getFurnitureByID(this.map.curMapID, id);
  }
}
