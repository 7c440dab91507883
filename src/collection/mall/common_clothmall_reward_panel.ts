import { UI_CommonClothmallRewardPanel, UI_comp_staritem } from '@views/Common';
import { EnumItemId } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { timers, tweens } from '../../engine/clock';
import { CommonManager, ItemManager } from '../../items';
import type { Loader, TextField, UIObject } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import type { comp_staritem } from '../../ui/cells/reward_cells';
import { inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';

type Reward = readonly [id: number, count: number];

const { Star } = EnumItemId;
/** Maximum number of rewards that fit into the box. */
const mostRewards = 7;
/** Milliseconds before the rewards fly off, and between two of them. */
const [looking, interval] = [600, 100];

/** Shows bought clothes that come out of a box and fly to the wardrobe, and stars that fly to their counter. Ignores taps. */
export class CommonClothmallRewardPanel extends inSafeArea(UI_CommonClothmallRewardPanel) {
  private _rewards: readonly Reward[] = [];
  /** Number of rewards that have arrived. */
  private _playTimes = 0;

  override setData(rewards: readonly Reward[]): void {
    this._rewards = rewards.slice(0, mostRewards);
    this._playTimes = 0;
    for (const [index, reward] of this._rewards.entries()) this.fill(index, reward);
    CommonManager.ins.setCoinTitleSize(this.m_btn_star, CommonManager.ins.getBeforeTranNum(Star));
  }

  override onOpen(): void {
    this.m_btn_cloth.m_lang_cloth.text = LangManager.ins.getTextById('lang_cloth');
    showLanguage(this.m_btn_cloth.m_ctrl_lang);
    this.m_comp_night.getTransition('open')?.play();
    const opening = this.m_comp_box.getTransition(`mc_reward_${this._rewards.length}`);
    opening?.play(1, 0, () => timers.once(looking, this, this.sendAway));
  }

  override clearData(): void {
    this.m_btn_cloth.visible = false;
    this.m_btn_star.visible = false;
    this.m_comp_box.clearData();
  }

  private slot(index: number): Loader {
    return this.m_comp_box.getChild<Loader>(`loader_item_${index}`)!;
  }

  private label(index: number): TextField {
    return this.m_comp_box.getChild<TextField>(`lab_name_${index}`)!;
  }

  private fill(index: number, [id, count]: Reward): void {
    const item = ItemManager.inst.getItemByID(id);
    const slot = this.slot(index);
    this.label(index).text = id === Star || !item ? '' : LangManager.ins.getConfigById(item.name);
    if (id !== Star) {
      void slot.setUrl(item?.url ?? '');
      return;
    }
    slot.url = UI_comp_staritem.URL;
    const stars = slot.component as comp_staritem;
    stars.setCount(count);
    stars.setName('');
  }

  private sendAway(): void {
    this.m_btn_cloth.visible = this._rewards.some(([id]) => id !== Star);
    this.m_btn_star.visible = this._rewards.some(([id]) => id === Star);
    SoundManager.ins.playSound('getreward');
    for (const [index, reward] of this._rewards.entries()) {
      tweens.to<UIObject>(this.label(index), { alpha: 0 }, 50);
      timers.once(index * interval, this.slot(index), () => this.fly(this.slot(index), reward));
    }
  }

  private fly(slot: Loader, [id, count]: Reward): void {
    const isStar = id === Star;
    const target = isStar ? this.m_btn_star.m_loader_coin : this.m_btn_cloth;
    const { x, y } = target.localTo(this.m_comp_box, target.width / 2, target.height / 2);
    if (isStar) (slot.component as comp_staritem).setCount();
    const arrive = (): void => (isStar ? this.countStars(count) : this.endOneTranstion());
    AnimationManager.ins.startFlyTween1(slot, { x: x - slot.width / 2, y: y - slot.height / 2 }, arrive, false);
  }

  private countStars(count: number): void {
    const aim = CommonManager.ins.getBeforeTranNum(Star) + count;
    CommonManager.ins.startAddCoinNumTran(this.m_btn_star, Star, aim, aim, () => this.endOneTranstion(), true);
  }

  private endOneTranstion(): void {
    this._playTimes += 1;
    if (this._playTimes === this._rewards.length) this.close();
  }
}
