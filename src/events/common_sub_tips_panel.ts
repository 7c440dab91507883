import { UI_CommonSubTipsPanel, UI_SubStepComp1 } from '@views/Common';
import { LangManager } from '../core/lang_manager';
import { timers } from '../engine/clock';
import { ItemManager } from '../items';
import type { Component, Loader, Transition } from '../toolkit';
import { AnimationManager } from '../ui/animation_manager';
import { onWholeStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';

/** A picture with its caption, or the arrow to the next picture. */
type Step = Component & { readonly m_ts_open: Transition };

const [candy, candyCircus, candyTower] = [205102, 205212, 205213];
/** Furniture that the player gets for the candy tower: carriage, cake, banner and balloons. */
const furniture = [700106, 700107, 700108, 700109];
/** Milliseconds until the bar in the first picture starts to fill, and duration of that animation. */
const [filling, full] = [1000, 500];

/** First picture. Shows that merging raises the level. */
export class SubStepComp1 extends UI_SubStepComp1 {
  fill(): void {
    this.showLevel(1, 0);
    timers.once(filling, this, () => this.m_pb1.tweenValue(100, full, () => this.showLevel(2, 100)));
  }

  showLevel(level: number, share: number): void {
    timers.clearAll(this);
    this.m_pb1.value = share;
    this.m_pb1.m_txt_level.text = String(level);
  }
}

/** Explains the party in several steps. The panel can be closed after the last step, and the player can skip the steps. */
export class CommonSubTipsPanel extends onWholeStage(UI_CommonSubTipsPanel) {
  private steps!: readonly Step[];
  private isTelling = false;

  override init(): void {
    this.steps = [
      this.m_comp_step1,
      this.m_comp_step2,
      this.m_comp_step3,
      this.m_comp_step4,
      this.m_comp_step5,
      this.m_comp_step6,
      this.m_comp_step7,
    ];
    const { m_comp2: tower } = this.m_comp_step5;
    const { m_loader1, m_loader2, m_loader3, m_loader4 } = this.m_comp_step7.m_comp2;
    show([this.m_comp_step3.m_comp2.m_loader1], [candy]);
    show([tower.m_loader1, tower.m_loader2, tower.m_loader3], [candyCircus, candyCircus, candyTower]);
    show([m_loader1, m_loader2, m_loader3, m_loader4], furniture);
    this.m_loader_skip.on('click', this, this.skip);
    for (const way of [this.m_btn_close, this.m_loader_bg]) way.on('click', this, () => this.isTelling || this.clickClose(true, true));
  }

  override setData(): void {
    const captions = [this.m_comp_step1, this.m_comp_step3, this.m_comp_step5, this.m_comp_step7].map(({ m_comp1 }) => m_comp1);
    for (const [index, { m_cLang, m_lang_tips }] of captions.entries()) {
      showLanguage(m_cLang);
      m_lang_tips.text = LangManager.ins.getTextById(`lang_subExplainTips${index + 1}`);
    }
    this.m_lang_explain.text = LangManager.ins.getTextById('lang_explain');
    this.m_lab_tips.text = LangManager.ins.getTextById('lang_clickBlack');
  }

  override onOpen(): void {
    this.isTelling = true;
    this.m_loader_skip.visible = true;
    this.m_loader_skip.touchable = false;
    AnimationManager.ins.showInScaleEffect(this, () => {
      this.m_loader_skip.touchable = true;
      this.tell(0);
    });
  }

  override clearData(): void {
    for (const step of this.steps) {
      step.m_ts_open.stop();
      for (const part of step.children) part.alpha = 0;
    }
    this.m_comp_step1.showLevel(1, 0);
    this.m_ts_step8.stop();
    this.m_btn_close.alpha = this.m_lab_tips.alpha = 0;
    this.isTelling = false;
  }

  /** Shows the steps one after another, and then the close button. */
  private tell(index: number): void {
    const step = this.steps[index];
    if (step === this.m_comp_step1) this.m_comp_step1.fill();
    if (step) step.m_ts_open.play(1, 0, () => this.tell(index + 1));
    else this.m_ts_step8.play(1, 0, () => this.endTelling());
  }

  private skip(): void {
    for (const step of this.steps) finish(step.m_ts_open);
    this.m_comp_step1.showLevel(2, 100);
    finish(this.m_ts_step8);
    this.endTelling();
  }

  private endTelling(): void {
    this.isTelling = false;
    this.m_loader_skip.visible = false;
  }
}

function show(loaders: readonly Loader[], items: readonly number[]): void {
  for (const [index, loader] of loaders.entries()) void loader.setUrl(ItemManager.inst.getItemByID(items[index]!)?.url ?? '');
}

/** Jumps to the end of a transition, without calling its handler. */
function finish(transition: Transition): void {
  if (!transition.playing) transition.play();
  transition.stop();
}
