import type { UI_CommonReward } from '@views/Common';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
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

const small = 0.44;
/** Boxes from here on hold one background or effect, the others clothes. */
const firstSceneryBox = 900_011;
const firstScenery = 1_000_001;
const looking = 600;
const itemInterval = 100;

/** Boxes among the rewards: they drop when all else has landed, wait for a tap, and send what is in them to the wardrobe. */
export class RewardBoxes {
  /** A box stands on the screen and has not dropped yet. */
  landed = false;
  private nextSlot = 0;
  private dropped: { box: BoxView; items: readonly number[] }[] = [];
  private done: Action | undefined;

  constructor(
    private readonly view: UI_CommonReward,
    private readonly targets: FlightTargets,
  ) {}

  /** Shows a closed box where the player saw it. */
  land(item: FlownItem, from: Point): void {
    const box = item.id >= firstSceneryBox ? this.slots[this.nextSlot]! : this.clothBox;
    this.nextSlot = Math.min(this.nextSlot + 1, this.slots.length - 1);
    box.initBoxUrl(Number.parseInt(item.bean_item?.icon.slice(-1) ?? '', 10));
    box.setScale(small);
    const { x, y } = this.view.globalToLocal(from.x, from.y);
    box.setPosition(x + box.width * small * 0.5, y + box.height * small);
    box.playMoveTran();
    box.visible = true;
    this.landed = true;
  }

  /** `done` runs when what was in them has reached the wardrobe. */
  drop(done: Action): void {
    this.landed = false;
    this.done = done;
    this.fill();
    for (const box of this.all) box.clearMoveTran();
    const [first, second] = this.dropped;
    const { m_mc_newBoXDown, m_mc_newNewBoxDown, m_mc_newNewBoxDown2 } = this.view;
    const scenery = second ? m_mc_newNewBoxDown2 : m_mc_newNewBoxDown;
    const fall = first?.box === this.clothBox ? m_mc_newBoXDown : scenery;
    if (first) {
      fall.setValue('lab_start', first.box.x, first.box.y);
      fall.setValue('lab_mid', first.box.x, first.box.y - 13);
    }
    if (second) fall.setValue('lab_start1', second.box.x, second.box.y);
    fall.play(1, 0, () => {
      for (const { box } of this.dropped) box.m_mc_box.play(-1);
      TempData.ins.commonRewardOpenClick = true;
      EventManager.ins.emit(EventType.REWARD_BOX);
    });
  }

  open(): void {
    tweens.to<UIObject>(this.view.m_lab_boxTips, { alpha: 0 }, 150);
    let left = Math.max(...this.dropped.map((it) => it.items.length), 0);
    const landOne = (): void => {
      left -= 1;
      if (left === 0) this.end();
    };
    for (const { box, items } of this.dropped) {
      box.m_mc_box.stop();
      const opening = box.getTransition(`mc_reward_${items.length}`);
      opening?.play(1, 0, () => timers.once(looking, box, () => this.sendAway(box, items, landOne)));
    }
    TempData.ins.commonRewardClothID = {};
    if (left === 0) this.end();
  }

  clear(): void {
    this.landed = false;
    this.nextSlot = 0;
    this.done = undefined;
    this.dropped = [];
    for (const it of [this.view.m_lab_boxTips, this.view.m_graph_night]) {
      tweens.clear(it);
      it.alpha = 0;
    }
    for (const box of this.all) {
      timers.clearAll(box);
      box.m_mc_box.stop();
      box.clearData();
      box.visible = false;
    }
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

  /** Puts what was drawn into the boxes, with names and pictures. */
  private fill(): void {
    const drawn = Object.values(TempData.ins.commonRewardClothID);
    this.dropped = drawn.map((items, index) => {
      const isScenery = items.some((id) => id >= firstScenery);
      return { items, box: isScenery ? this.slots[Math.min(index, 1)]! : this.clothBox };
    });
    for (const { box, items } of this.dropped)
      for (const [index, id] of items.entries()) {
        const item = features.items?.getItemByID(id);
        const name = box.getChild<TextField>(`lab_name_${index}`);
        if (name) name.text = LangManager.ins.getConfigById(item?.name ?? '');
        void box.getChild<Loader>(`loader_item_${index}`)?.setUrl(item?.url ?? '');
      }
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

  private end(): void {
    const { done } = this;
    this.done = undefined;
    done?.();
  }
}
