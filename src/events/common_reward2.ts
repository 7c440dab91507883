import { UI_CommonReward2 } from '@views/Common';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { TempData } from '../core/temp_data';
import { timers, tweens } from '../engine/clock';
import { stage } from '../engine/stage';
import { ItemManager } from '../items';
import type { UIObject } from '../toolkit';
import { AnimationManager } from '../ui/animation_manager';
import type { BgBoxComp } from '../ui/cells/gift_boxes';
import { showLanguage } from '../ui/language_page';
import { Figure, placeInHolder } from '../wardrobe';
import { closeSubPanel } from './event_screens';
import type { Reward } from './reward_cells';
import { SubsidiaryManager } from './subsidiary_manager';

const challenge = 2;
const looking = 1000;
const text = (id: string): string => LangManager.ins.getTextById(id);

/** Shows the end of the challenge: the king with two boxes to open after a victory, or with tea after a defeat. */
export class CommonReward2 extends UI_CommonReward2 {
  private king!: Figure;
  /** Action of the next tap. Undefined while animations play. */
  private next: (() => void) | undefined;
  private prizes: readonly Reward[] = [];

  override init(): void {
    this.king = new Figure(this.m_comp_model.getChild('loader_icon')!);
    // Accept taps everywhere on the sky.
    this.m_comp_rain.open = false;
    this.on('click', this, () => {
      const { next } = this;
      this.next = undefined;
      next?.();
    });
  }

  /** Keeps the scene at its size in the middle of the screen. Only the evening sky and the rain extend to the edges. */
  override onResize(): void {
    super.onResize();
    for (const sky of [this.m_comp_evening, this.m_comp_rain]) {
      sky.setSize(stage.width, stage.height);
      sky.setPosition(-this.x, -this.y);
    }
  }

  override setData(succ: boolean, prizes: readonly Reward[] = []): void {
    this.next = undefined;
    this.prizes = prizes;
    this.m_btn_cloth.visible = false;
    this.m_btn_cloth.m_lang_cloth.text = text('lang_cloth');
    showLanguage(this.m_btn_cloth.m_ctrl_lang);
    this.m_lang_title.text = text('lang_challengeSucc');
    this.m_lang_title1.text = text('lang_challengeFail');
    this.m_lab_boxTips.text = text('lang_tapToOpenGift');
    this.m_comp_clickBlack.setLang();
    for (const [index, box] of this.boxes.entries()) {
      const item = ItemManager.inst.getItemByID(prizes[index]?.[0] ?? 0);
      box.clearData();
      if (item) box.initBoxUrl(Number(item.bean_item.icon.slice(-1)));
    }
    this.m_mc_init.play();
    if (succ) this.m_mc_succ.play(1, 0, () => (this.next = this.takePrizes));
    else this.m_mc_fail.play(1, 0, () => (this.next = this.leave));
    void this.showKing(succ);
  }

  override clearData(): void {
    for (const it of [this.m_mc_init, this.m_mc_succ, this.m_mc_fail, this.m_mc_boxDown2]) it.stop(false);
    this.king.leave();
  }

  /** Closes the event's board too. */
  override onClose(): void {
    closeSubPanel();
  }

  private get boxes(): readonly BgBoxComp[] {
    return [this.m_comp_bg, this.m_comp_effect];
  }

  private async showKing(succ: boolean): Promise<void> {
    const model = await this.king.enter(SubsidiaryManager.inst.m_king);
    if (!model) return;
    placeInHolder(model, this.m_comp_model.getChild('loader_icon')!);
    if (succ) await model.PlayAnimation('3_1', false);
    if (this.king.model === model) void model.PlayAnimation('action_dingdan1', !succ);
  }

  private readonly leave = (): void => {
    SubsidiaryManager.inst.closeEvent(challenge);
    this.clickClose();
  };

  private readonly takePrizes = (): void => {
    SubsidiaryManager.inst.settlement();
    const { commonRewardClothID: drawn } = TempData.ins;
    for (const [index, box] of this.boxes.entries()) {
      const prize = this.prizes[index]?.[0] ?? 0;
      const item = ItemManager.inst.getItemByID(drawn[prize]?.[0] ?? 0);
      delete drawn[prize];
      void box.m_loader_item_0.setUrl(item?.url ?? '');
      box.m_lab_name_0.text = LangManager.ins.getConfigById(item?.name ?? '');
    }
    tweens.to<UIObject>(this.m_lab_boxTips, { alpha: 0 }, 150);
    this.m_mc_boxDown2.play(1, 0, () => this.openBoxes());
  };

  private openBoxes(): void {
    let left = this.boxes.length;
    const land = (): void => {
      left -= 1;
      if (!left) this.close();
    };
    for (const box of this.boxes) box.m_mc_reward_1.play(1, 0, () => timers.once(looking, this, () => this.sendAway(box, land)));
  }

  /** Lets the item in the box fly to the wardrobe. */
  private sendAway(box: BgBoxComp, landed: () => void): void {
    const { m_loader_item_0: picture, m_lab_name_0: name } = box;
    const { m_btn_cloth: wardrobe } = this;
    wardrobe.visible = true;
    SoundManager.ins.playSound('getreward');
    tweens.to<UIObject>(name, { alpha: 0 }, 50);
    const { x, y } = wardrobe.localTo(box, wardrobe.width / 2, wardrobe.height / 2);
    AnimationManager.ins.startFlyTween1(picture, { x: x - picture.width / 2, y: y - picture.height / 2 }, landed, false);
  }
}
