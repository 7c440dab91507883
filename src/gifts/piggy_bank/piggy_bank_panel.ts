import { UI_PiggyBankPanel } from '@views/PiggyBank';
import { ComposeManager } from '../../board';
import { EnumFlyIcon, EnumItemId } from '../../core/enums';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { timers } from '../../engine/clock';
import type { Loader } from '../../toolkit';
import { showLanguage } from '../../ui/language_page';
import { leavePanel } from '../../ui/leave_panel';
import { PanelManager } from '../../ui/panel_manager';
import { Figure, type Model } from '../../wardrobe';
import { PiggyBankManager } from './piggy_bank_manager';

const elf = 'helena';
const buyScale = 1.2;
const fullPage = 4;
const countTime = 500;
/** Share of the stars that the bottle shows before the elf's magic fills it. */
const almost = 0.75;
/** Milliseconds from the start of the magic until a star falls into the bottle, and from then until the bottle overflows. */
const [spell, fall] = [1300, 1750];
const icons: Readonly<Record<number, string>> = {
  [EnumItemId.Diamond]: EnumFlyIcon.Diamond,
  [EnumItemId.Power]: EnumFlyIcon.Power,
  [EnumItemId.Star]: EnumFlyIcon.Star,
};

/** Panel of the elf's bottle. Shows how full the bottle is, and sells it. */
export class PiggyBankPanel extends UI_PiggyBankPanel {
  private figure!: Figure;

  override init(): void {
    this.figure = new Figure(this.m_comp_model);
    this.m_btn_buy.setFirstScale(buyScale);
    for (const way of [this.m_btn_close, this.m_graph_bg]) way.on('click', this, this.onClickClose);
    this.m_btn_go.on('click', this, this.onClickGo);
    this.m_btn_buy.on('click', this, () => void this.buy());
  }

  override addEvents(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  /** With `justFull`, an animation shows how the bottle becomes full. */
  override setData(justFull = false): void {
    const isFull = PiggyBankManager.inst.checkFull();
    const { m_comp_bottle: bottle } = this.m_comp_bottle;
    this.m_comp_fullAnima.visible = isFull;
    this.m_comp_fullAnima.m_group_diamond.alpha = 0;
    for (const part of [bottle.m_group_star, bottle.m_img_star, bottle.m_img1]) part.alpha = 0;
    this.showSaved(justFull ? almost : PiggyBankManager.inst.getNowValue() / PiggyBankManager.inst.getMaxValue());
    if (isFull && !justFull) this.showFull();
    void this.figure.enter(elf).then((model) => {
      if (isFull && justFull && this.figure.model) this.fill(model);
      else this.rest(model);
    });
  }

  override onOpen(): void {
    const piggy = PiggyBankManager.inst;
    const item = piggy.getGoalType();
    piggy.setPiggyRed();
    this.m_cType.selectedIndex = item;
    this.m_comp_pb.m_cType.selectedIndex = item;
    this.m_cFull.selectedIndex = piggy.checkFull() ? fullPage : 0;
    this.showIcons(icons[item] ?? EnumFlyIcon.Gold);
    this.showProgress();
    this.updateTime();
    this.initText();
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  override clearData(): void {
    const { m_comp_bottle: bottle } = this.m_comp_bottle;
    this.figure.leave();
    for (const motion of [this.m_comp_fullAnima.m_ts_loop, this.m_comp_fullAnima.m_ts_loopOnLast, bottle.m_ts_full, bottle.m_ts_full_loop])
      motion.stop();
  }

  /** Shows this share of the bottle's stars, from the bottom up. */
  private showSaved(share: number): void {
    const stars = this.m_comp_bottle.m_comp_bottle.children.filter(({ name }) => name.startsWith('saved'));
    for (const [index, star] of stars.entries()) star.visible = index < share * stars.length;
  }

  private showIcons(icon: string): void {
    for (const part of [this.m_comp_pb, this.m_comp_goal]) part.getChild<Loader>('loader_icon')!.url = icon;
    for (const part of this.m_comp_fullAnima.children) if (part.name.startsWith('icon')) (part as Loader).url = icon;
  }

  /** Shows the progress. The bar rises from the value that the panel showed last. */
  private showProgress(): void {
    const piggy = PiggyBankManager.inst;
    const { m_pb1: bar, m_lang_title: label } = this.m_comp_pb;
    const [before, now] = [piggy.getOldDisplay(), piggy.getNowValue()];
    bar.max = piggy.getMaxValue();
    bar.value = before;
    if (before < now) bar.tweenValue(now, countTime);
    piggy.setOldDisplay();
    label.text = piggy.getProgress();
  }

  private initText(): void {
    const piggy = PiggyBankManager.inst;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_cLang);
    this.m_lang_title.text = text('lang_piggy');
    this.m_lang_describe.text = piggy.getDescribe();
    this.m_btn_go.m_lang_cancel.text = text('lang_go');
    this.m_btn_buy.m_lang_goNow.text = LangManager.ins.getPriceStr(piggy.getPrice(), piggy.getGoodsID());
    this.m_comp_tips.setTips(Number.parseInt(piggy.getCfgSelect(), 10));
    this.m_comp_goal.getChild('txt_count')!.text = `×${piggy.getMaxValue()}`;
    this.m_comp_time.m_lab_timeTips.text = `${text('lang_chargeRemain')}:`;
    this.m_comp_discount.initText();
    this.m_comp_discount.setDiscount(piggy.getSuperPowerValue(piggy.getOriginal(), piggy.getPrice()));
  }

  private updateTime(): void {
    const piggy = PiggyBankManager.inst;
    this.m_cTime.selectedIndex = piggy.inTime() ? 1 : 0;
    this.m_comp_time.m_lab_time.text = piggy.getTimeStr();
  }

  // The full bottle

  private showFull(): void {
    const { m_comp_bottle: bottle } = this.m_comp_bottle;
    bottle.m_group_star.alpha = 1;
    bottle.m_ts_full_loop.play(-1);
    this.m_comp_fullAnima.m_group_diamond.alpha = 1;
    this.m_comp_fullAnima.m_ts_loop.play(-1);
  }

  /** Plays the magic that fills the bottle. The bottle also becomes full if the elf's model is missing. */
  private fill(model: Model | undefined): void {
    const magic = 'action_magic';
    void model?.PlayAnimation(magic, false);
    timers.once(model?.GetAnimationDuration(magic) ?? 0, this, this.rest, [model]);
    timers.once(spell, this, () => {
      const { m_comp_bottle: bottle } = this.m_comp_bottle;
      this.m_comp_bottle.m_ts_full.play();
      bottle.m_ts_full.play(1, 0, () => bottle.m_ts_full_loop.play(-1));
      this.m_ts_full.play();
      timers.once(fall, this, this.overflow);
    });
  }

  private overflow(): void {
    this.m_comp_fullAnima.m_ts_loop.play(-1);
    this.m_comp_fullAnima.m_ts_loopOnLast.play();
    this.m_comp_bottle.m_comp_bottle.m_ts_full1.play();
  }

  private rest(model: Model | undefined): void {
    void model?.PlayAnimation('action_idle', true, -1);
  }

  // Leaving

  private onClickClose(): void {
    const piggy = PiggyBankManager.inst;
    const giveUp = (): void => {
      piggy.onTimeout1();
      this.clickClose();
    };
    if (piggy.checkTimeout()) PanelManager.ins.openPanel('top1', 'PiggyTipsPanel', { panelData: [giveUp] });
    else this.clickClose();
  }

  /** Opens the board, where orders fill the bottle. Close handlers don't run, because the player has left for another screen. */
  private onClickGo(): void {
    for (const id of ['BundlesPanel', 'NoticePanel', 'PiggyBankPanel'] as const) leavePanel(id);
    if (!PanelManager.ins.isShowing('ComposePanel')) ComposeManager.inst.openComposePanel(1);
  }

  private async buy(): Promise<void> {
    if (await PiggyBankManager.inst.buyPiggy()) this.close();
  }
}
