import { UI_LvUpPanel, type UI_LvUpRewardItemComp } from '@views/Main';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { tweens } from '../engine/clock';
import type { EaseName } from '../engine/ease';
import { type ItemData, ItemManager, LevelManager } from '../items';
import { onWholeStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { Guests } from './guests';
import { fitRow } from './reward_row';

/** Values of the bar that stand for full and empty, so that it never looks quite full or empty while it moves. */
const [almostFull, almostEmpty] = [99.9, 1.1];

/** Shows a level-up. The bar fills up to the new level. After that, a tap shows the rewards of the finished level. */
export class LvUpPanel extends onWholeStage(UI_LvUpPanel) {
  private readonly _expUpTime = 1125;
  /** Whether the animation has ended. Taps before that are ignored. */
  private _aniEnd = false;
  private _reward: readonly ItemData[] = [];
  private guests!: Guests;

  override init(): void {
    this.guests = new Guests(this.m_graph_people);
    for (const { m_slider_lv: bar } of [this.m_comp_slider, this.m_comp_sliderBg]) bar.max = 100;
    this.m_comp_sliderBg.m_slider_lv.value = 0;
    this.m_list_reward.itemRenderer = (index, cell: UI_LvUpRewardItemComp) => this.onItemRender(index, cell);
    this.m_list_reward.on('clickItem', this, this.onClickReward);
    this.m_graph_bg.on('click', this, this.onClickGet);
    this.m_mc_lvUp.setHook('label_expUp', () => this.fillBar(almostFull, this._expUpTime, 'circIn'));
    this.m_mc_lvUp.setHook('label_lvup', () => this.showLevel(LevelManager.ins.level));
    this.m_mc_lvUp.setHook('label_expUpUp', () => this.fillToNewLevel());
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_lab_title.text = text('lang_lvup');
    this.m_lab_title_1.text = text('lang_lvup');
    this.m_comp_title.m_lab_rewardTitle.text = text('lang_lvupreward');
    this.m_lab_tips.text = text('lang_clickBlack');
    showLanguage(this.m_comp_title.m_ctrl_lang);
    this.initUI();
    this.guests.come();
    this._aniEnd = false;
    SoundManager.ins.playSound('levelup');
    this.m_mc_lvUp.play(1, 0, () => {
      this._aniEnd = true;
      this.m_mc_star.play(-1);
    });
  }

  override clearData(): void {
    this.m_mc_lvUp.stop();
    this.m_mc_star.stop();
    tweens.clear(this.m_comp_slider.m_slider_lv);
    for (const star of [this.m_graph_star_0, this.m_graph_star_1, this.m_graph_star_2]) star.alpha = 0;
    this.guests.leave();
  }

  /** Shows the finished level, with the experience from before the last gain. */
  private initUI(): void {
    const { level, lvTranFristExp, nowLvBean, nowLvReward } = LevelManager.ins;
    this.showLevel(nowLvBean?.id ?? level);
    this.setBar(nowLvBean ? Math.floor((100 * lvTranFristExp) / nowLvBean.exp) : 0);
    this._reward = nowLvReward;
    this.m_list_reward.numItems = this._reward.length;
    fitRow(this.m_list_reward, 780);
  }

  private showLevel(level: number): void {
    this.m_lab_lv.text = String(level);
  }

  private fillToNewLevel(): void {
    const { exp, level } = LevelManager.ins;
    const needed = LevelManager.ins.getLevelCfgById(level)?.exp;
    this.setBar(1);
    this.fillBar(Math.max(needed ? Math.floor((100 * exp) / needed) : 0, almostEmpty), 250, 'quadOut');
  }

  private fillBar(value: number, duration: number, ease: EaseName): void {
    const bar = this.m_comp_slider.m_slider_lv;
    tweens.to(bar, { value }, duration, { ease, onUpdate: () => LevelManager.ins.updateBar02(this.m_comp_slider) });
  }

  private setBar(value: number): void {
    this.m_comp_slider.m_slider_lv.value = value;
    LevelManager.ins.updateBar02(this.m_comp_slider);
  }

  private onItemRender(index: number, { m_comp_item: picture, m_lab_num: count }: UI_LvUpRewardItemComp): void {
    const item = this._reward[index]!;
    picture.setData(item);
    picture.setName(ItemManager.inst.getNameByStr(item.name));
    picture.m_lab_name.setPivot(0.5, 0);
    picture.m_lab_name.setScale(0.7);
    // The card already has a background.
    picture.m_comp_ItemQuality.visible = false;
    count.text = `x${item.num}`;
  }

  private onClickReward(cell: UI_LvUpRewardItemComp): void {
    if (this._aniEnd) cell.m_comp_item.onClickItem();
  }

  private onClickGet(): void {
    if (!this._aniEnd) return;
    this._aniEnd = false;
    LevelManager.ins.openLvUpReward();
    this.clickClose();
  }
}
