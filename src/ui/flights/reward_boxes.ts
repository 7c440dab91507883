import type { UI_CommonReward } from '@views/Common';
import { features } from '../../core/features';
import type { Point } from '../../core/geometry';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { TempData } from '../../core/temp_data';
import { timers, tweens } from '../../engine/clock';
import type { Loader, TextField, UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import type { BgBoxComp, CommonBoxComp } from '../cells/gift_boxes';
import type { Action } from '../run';
import type { FlightTargets, FlownItem } from './flight_targets';

type BoxView = CommonBoxComp | BgBoxComp;

/** A box, and the items that come out of it at one opening. */
interface Opening {
  box: BoxView;
  items: readonly number[];
}

const small = 0.44;
/** Lowest id of the boxes with a background or an effect. Boxes with lower ids contain clothes. */
const firstSceneryBox = 900_011;
/** Largest number of clothes that fit above an open box. */
const most = 7;
/** Vertical position at which boxes land, and distance of two boxes from the middle of the screen. */
const [floor, apart] = [960, 190];
const looking = 600;
const itemInterval = 100;

/**
 * Handles the boxes among the rewards. They drop after all other rewards have landed, open at a tap, and their items fly to the wardrobe.
 * Items that don't fit on the screen come out at the next tap.
 */
export class RewardBoxes {
  /** Whether there are boxes on the screen that have not dropped yet. */
  landed = false;
  private nextSlot = 0;
  private clothes: number[] = [];
  private scenery: number[] = [];
  private rounds: Opening[][] = [];
  /** Boxes that wait for a tap or are open. */
  private round: readonly Opening[] = [];
  private waiting = false;
  private done: Action | undefined;

  constructor(
    private readonly view: UI_CommonReward,
    private readonly targets: FlightTargets,
  ) {}

  /** Shows a closed box at the place where the player saw it. */
  land(item: FlownItem, from: Point): void {
    const { commonRewardClothID: drawn } = TempData.ins;
    const isScenery = item.id >= firstSceneryBox;
    (isScenery ? this.scenery : this.clothes).push(...(drawn[item.id] ?? []));
    delete drawn[item.id];
    const box = isScenery ? this.slots[this.nextSlot]! : this.clothBox;
    if (isScenery) this.nextSlot = Math.min(this.nextSlot + 1, this.slots.length - 1);
    box.initBoxUrl(Number.parseInt(item.bean_item?.icon.slice(-1) ?? '', 10));
    box.setScale(small);
    const { x, y } = this.view.globalToLocal(from.x, from.y);
    box.setPosition(x + box.width * small * 0.5, y + box.height * small);
    box.playMoveTran();
    box.visible = true;
    this.landed = true;
  }

  /** Drops the boxes. `done` runs when all their items have reached the wardrobe. */
  drop(done: Action): void {
    this.landed = false;
    this.done = done;
    const ofClothes = evenly(this.clothes.splice(0), most).map((items) => [{ box: this.clothBox, items }]);
    const ofScenery = evenly(this.scenery.splice(0), this.slots.length).map((items) =>
      items.map((item, index) => ({ box: this.slots[index]!, items: [item] })),
    );
    this.rounds = [...ofClothes, ...ofScenery];
    this.dropNext();
  }

  /** Opens the boxes if they wait for a tap. */
  tap(): void {
    if (!this.waiting) return;
    this.waiting = false;
    this.view.m_graph_night.touchable = false;
    tweens.to<UIObject>(this.view.m_lab_boxTips, { alpha: 0 }, 150);
    let left = this.round.reduce((sum, { items }) => sum + items.length, 0);
    const landOne = (): void => {
      left -= 1;
      if (left === 0) this.dropNext();
    };
    for (const { box, items } of this.round) {
      box.m_mc_box.stop();
      const opening = box.getTransition(`mc_reward_${items.length}`)!;
      opening.play(1, 0, () => timers.once(looking, box, () => this.sendAway(box, items, landOne)));
    }
  }

  clear(): void {
    this.landed = false;
    this.nextSlot = 0;
    this.done = undefined;
    this.clothes = [];
    this.scenery = [];
    this.rounds = [];
    this.round = [];
    this.waiting = false;
    this.view.m_graph_night.touchable = false;
    for (const it of [this.view.m_lab_boxTips, this.view.m_graph_night]) {
      tweens.clear(it);
      it.alpha = 0;
    }
    for (const box of this.all) this.putAway(box);
  }

  private get clothBox(): BoxView {
    return this.view.m_comp_cloth;
  }

  private get slots(): BoxView[] {
    return [this.view.m_comp_bg, this.view.m_comp_effect];
  }

  private get all(): BoxView[] {
    return [this.clothBox, ...this.slots];
  }

  private dropNext(): void {
    for (const { box } of this.round) this.putAway(box);
    this.round = this.rounds.shift() ?? [];
    const [first, second] = this.round;
    if (!first) {
      const { done } = this;
      this.done = undefined;
      done?.();
      return;
    }
    for (const opening of this.round) fill(opening);
    const { m_mc_newBoXDown, m_mc_newNewBoxDown, m_mc_newNewBoxDown2 } = this.view;
    const ofScenery = second ? m_mc_newNewBoxDown2 : m_mc_newNewBoxDown;
    const fall = first.box === this.clothBox ? m_mc_newBoXDown : ofScenery;
    fall.setValue('lab_start', first.box.x, first.box.y);
    fall.setValue('lab_mid', first.box.x, first.box.y - 13);
    if (second) fall.setValue('lab_start1', second.box.x, second.box.y);
    const middle = this.view.width / 2;
    fall.setValue('lab_end', second ? middle - apart : middle, floor);
    fall.setValue('lab_end1', middle + apart, floor);
    fall.play(1, 0, () => {
      for (const { box } of this.round) box.m_mc_box.play(-1);
      this.view.m_graph_night.touchable = true;
      this.waiting = true;
    });
  }

  private putAway(box: BoxView): void {
    timers.clearAll(box);
    box.m_mc_box.stop();
    box.clearData();
    box.visible = false;
  }

  private sendAway(box: BoxView, items: readonly number[], landed: Action): void {
    tweens.to<UIObject>(this.view.m_graph_night, { alpha: 0 }, 500);
    const wardrobe = this.view.m_btn_cloth;
    wardrobe.visible = true;
    SoundManager.ins.playSound('getreward');
    const aim = this.targets.landingOn(wardrobe);
    for (const index of items.keys()) {
      const name = box.getChild(`lab_name_${index}`);
      if (name) tweens.to<UIObject>(name, { alpha: 0 }, 50);
      const picture = box.getChild<Loader>(`loader_item_${index}`);
      if (!picture) continue;
      const { x, y } = box.globalToLocal(aim.x, aim.y);
      const place = { x: x - picture.width / 2, y: y - picture.height / 2 };
      const arrive = (): void => {
        picture.alpha = 0;
        landed();
      };
      timers.once(index * itemInterval, picture, () => AnimationManager.ins.startFlyTween1(picture, place, arrive));
    }
  }
}

/** Puts the names and pictures of the items into a box. */
function fill({ box, items }: Opening): void {
  box.clearMoveTran();
  box.setScale(small);
  box.visible = true;
  for (const [index, id] of items.entries()) {
    const item = features.items?.getItemByID(id);
    const name = box.getChild<TextField>(`lab_name_${index}`);
    if (name) name.text = LangManager.ins.getConfigById(item?.name ?? '');
    void box.getChild<Loader>(`loader_item_${index}`)?.setUrl(item?.url ?? '');
  }
}

/** Splits a list into parts of similar length, with at most `longest` items each. */
function evenly(items: readonly number[], longest: number): number[][] {
  const length = Math.ceil(items.length / Math.ceil(items.length / longest));
  return Array.from({ length: Math.ceil(items.length / longest) }, (_, part) => items.slice(part * length, (part + 1) * length));
}
