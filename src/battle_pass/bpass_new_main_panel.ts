import { UI_BpassNewMainPanel } from '@views/BpassNew';
import { HandbookManager } from '../collection';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds11 } from '../core/format';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { serverTime } from '../core/server_time';
import { timers } from '../engine/clock';
import { type ItemData, ItemManager, UserManager } from '../items';
import { onWholeStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { BpassManager } from './bpass_manager';
import type { BpassNewRewardComp } from './bpass_new_reward_comp';
import { LevelReplay } from './level_replay';
import { bpassPriview } from './preview';
import type { Side } from './season';
import { groundOf } from './season_looks';

/** Milliseconds between the animations of two padlocks. */
const unlockInterval = 300;

/** Lists the season's levels and their rewards. First replays the progress since the screen was last open. */
export class BpassNewMainPanel extends onWholeStage(UI_BpassNewMainPanel) {
  private initLocation = true;
  private replay!: LevelReplay;

  override init(): void {
    const { m_comp_rewardTitle: head } = this;
    this.replay = new LevelReplay(this, () => this.updateList());
    this.m_btn_close.on('click', this, () => this.clickClose());
    this.m_btn_explain.on('click', this, () => PanelManager.ins.openPanel('top1', 'BpassNewExplainPanel'));
    this.m_loader_closeTips.on('click', this, this.hideBpassGoldTips);
    head.m_btn_buy.on('click', this, this.onBUY);
    head.m_loader_freeClick.on('click', this, () => this.showFirst('free'));
    head.m_loader_goldClick.on('click', this, () => this.showFirst('golden'));
    this.m_list_reward.itemRenderer = (index: number, row: BpassNewRewardComp) => {
      const { season, record } = BpassManager.ins;
      if (season) row.setData(record.bpassID!, season.levels[index]!.id, this.replay.shownLevel);
    };
  }

  /** Moves the name and the countdown below the notch. The list moves with them, and becomes shorter. */
  override onResize(): void {
    super.onResize();
    const { m_group_top: top, m_list_reward: list } = this;
    const down = Global.ins.safeY - top.y;
    top.y += down;
    list.height -= down;
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.BPASS_BUY_SUC, this, this.startBuySucTran);
    EventManager.ins.addNotice(EventType.BPASS_SHOW_GOLD_TIPS, this, this.showBpassGoldTips);
    EventManager.ins.addNotice(EventType.UPDATE_BPASS_LIST, this, this.updateList);
    EventManager.ins.addNotice(EventType.UPDATE_BPASS_GOLD_REWARD_STATE, this, this.updateList);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.initText);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override setData(initLocation = true): void {
    this.initLocation = initLocation;
  }

  override onOpen(): void {
    const pass = BpassManager.ins;
    features.guide?.checkGuide('bpassGuide');
    this.replay.take(!features.guide?.IsInGuide);
    this.setTouchable(true);
    this.m_graph_bg.url = groundOf(pass.record.bpassID ?? 0);
    this.m_ctrl_bpass.selectedIndex = (pass.record.bpassID ?? 1) - 1;
    this.m_comp_rewardTitle.m_ctrl_goldType.selectedIndex = pass.checkCurBpassHasBuy() ? 1 : 0;
    this.initText();
    this.updateTime();
    this.initReward();
    this.replay.start();
    pass.resetReduceUserValue();
  }

  override clearData(): void {
    this.replay.clear();
    this.hideBpassGoldTips();
  }

  override onClose(): void {
    if (BpassManager.ins.getReduceUserValue()) UserManager.ins.reduceActionValue();
  }

  /** Accepts or ignores taps. They are ignored during animations. */
  setTouchable(touchable: boolean): void {
    for (const part of [this.m_btn_close, this.m_btn_explain, this.m_list_reward, this.m_comp_rewardTitle, this.m_loader_closeTips])
      part.touchable = touchable;
  }

  updateList(): void {
    this.m_list_reward.numItems = BpassManager.ins.season?.levels.length ?? 0;
  }

  /** Returns the row of a level, if it is in view. */
  rowOf(level: number): BpassNewRewardComp | undefined {
    return this.rows.find((row) => row.level === level);
  }

  private get rows(): BpassNewRewardComp[] {
    return this.m_list_reward.children as BpassNewRewardComp[];
  }

  private initText(): void {
    const pass = BpassManager.ins;
    const { m_comp_rewardTitle: head } = this;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const { name = '', price = 0, goodsID = '' } = pass.bpassCfg ?? {};
    showLanguage(this.m_ctrl_lang, head.m_cLang);
    this.m_lab_name.text = LangManager.ins.getConfigById(name);
    this.m_btn_explain.title = text('lang_explain');
    this.m_btn_preview.title = text('lang_yulan');
    this.m_comp_tips.m_lab_tips.text = text('lang_goldBuyTips');
    head.m_lab_free.text = text('lang_free');
    head.m_lab_gold.text = text('lang_goldCoupons');
    head.m_btn_buy.m_lab_freeTips.text = LangManager.ins.getPriceStr(price, goodsID);
    this.updateList();
  }

  private initReward(): void {
    const pass = BpassManager.ins;
    const { replay } = this;
    const reached = pass.bpassPurchaseOpen() ? pass.getMinGetRewardLv() : Math.max(pass.passLv, 1);
    this.updateList();
    if (replay.isLvUp) this.m_list_reward.scrollToItem(replay.shownLevel, false, true);
    else if (this.initLocation) this.m_list_reward.scrollToItem(features.guide?.IsInGuide ? 0 : reached, false, true);
  }

  private updateTime(): void {
    const left = (BpassManager.ins.bpassEndTime ?? 0) - serverTime();
    this.m_lab_time.text = left > 0 ? formatMilliseconds11(left) : '00:00';
  }

  private showFirst(side: Side): void {
    this.m_list_reward.scrollToItem(BpassManager.ins.getBpassLastCanGetLv(side), true, true);
  }

  // Golden rewards

  private async onBUY(): Promise<void> {
    if (!(await BpassManager.ins.buyCurBpass())) return;
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
    EventManager.ins.emit(EventType.BPASS_BUY_SUC);
  }

  /** Hides the price, and opens the padlocks one after the other. */
  private startBuySucTran(): void {
    const { m_comp_rewardTitle: head } = this;
    this.setTouchable(false);
    head.m_mc_buy.play(1, 0, () => {
      head.playActive();
      const { rows } = this;
      rows.forEach((row, index) => {
        const end = index === rows.length - 1 ? () => this.endBuySucTran() : undefined;
        timers.once(index * unlockInterval, row, () => row.m_comp_gold.playLockTran(end));
      });
    });
  }

  private endBuySucTran(): void {
    TipsManager.ins.showBuoyancyTips('lang_bpassBuySucTips');
    this.m_comp_rewardTitle.m_ctrl_goldType.selectedIndex = BpassManager.ins.checkCurBpassHasBuy() ? 1 : 0;
    this.updateList();
    this.setTouchable(true);
  }

  /** Explains how to unlock a golden reward that was tapped. Furniture and clothes can also be previewed. */
  private showBpassGoldTips(level: number): void {
    const cell = this.rowOf(level)?.m_comp_gold;
    if (!cell) return;
    const { m_com_item: picture } = cell;
    const place = cell.localToGlobal((picture.x - picture.width) / 2 + 10, 0);
    const { x, y } = this.globalToLocal(place.x, place.y);
    this.m_comp_tips.setPosition(Math.min(x, this.width - this.m_comp_tips.width - 10), y);
    this.m_comp_tips.visible = true;
    this.m_loader_closeTips.visible = true;
    const [reward] = BpassManager.ins.season?.rewardsOf(level, 'golden') ?? [];
    const item = reward && ItemManager.inst.getItemByID(reward[0]);
    if (item?.table !== 'mapitem' && item?.table !== 'cloth') return;
    this.m_ctrl_showPreview.selectedIndex = 1;
    this.m_btn_preview.on('click', this, this.onClickPreview, [item]);
  }

  private hideBpassGoldTips(): void {
    this.m_btn_preview.offAll('click');
    this.m_ctrl_showPreview.selectedIndex = 0;
    this.m_loader_closeTips.visible = false;
    this.m_comp_tips.visible = false;
  }

  private onClickPreview(item: ItemData): void {
    if (item.table === 'mapitem') void bpassPriview(item);
    else HandbookManager.ins.priviewCloth(item.id);
    this.hideBpassGoldTips();
  }
}
