import { UI_MenuTrialBtn } from '@views/Common';
import { UI_CoinEventPackBtn, UI_LuckyDrawBtn } from '@views/Home';
import { ChapterManager } from '../chapters';
import type { MButton } from '../core/component';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LuckyDrawManager } from '../draw';
import { timers } from '../engine/clock';
import type { Listener } from '../engine/events';
import { CoinManager } from '../festivals';
import { CommonManager, fromLevel, LevelManager } from '../items';
import { MailManager } from '../mail';
import type { Transition, UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import type { MenuPanel } from './menu_panel';

const handPause = 5000;
const entryWidth = 170;
/** Kinds of interstitial ads. */
const ads = { mail: 5, handbook: 6, wardrobe: 7 } as const;

type Entry = readonly [address: string, isOpen: () => boolean | undefined];

/** The second row of buttons, and the conditions for showing them. */
const entries: readonly Entry[] = [
  [UI_CoinEventPackBtn.URL, () => CoinManager.inst.inCoinEvent()],
  [UI_LuckyDrawBtn.URL, () => LuckyDrawManager.ins.checkLuckyDrawOpen()],
  [UI_MenuTrialBtn.URL, () => features.bag?.checkTrialCardOpen() && !features.bag.getTrialed()],
];

/** Manages the buttons of the main screen: their state, their taps, and the hand that points at them. */
export class MenuFuncPanel {
  private row: readonly Entry[] = [];

  constructor(private readonly home: MenuPanel) {
    const { m_comp_listBtn: column } = home;
    home.m_loader_wxloop.visible = false;
    home.m_graph_gm.visible = Global.ins.isTester;
    column.m_btn_task02.m_comp_guideHand.visible = false;
    column.m_list_btn2.itemProvider = (index: number) => this.row[index]![0];
    column.m_list_btn2.itemRenderer = (_index: number, button: MButton) => button.setData();
    this.hideHands();
    this.bindTaps();
    void this.checkEmailRed();
  }

  private bindTaps(): void {
    const { home } = this;
    const taps: readonly (readonly [UIObject, () => void])[] = [
      [home.m_btn_compose, () => features.compose?.openComposePanel(1)],
      [home.m_comp_listBtn.m_btn_task02, () => this.onTask()],
      [home.m_btn_cloth, () => this.onCloth()],
      [home.m_btn_hb, () => fromLevel(CommonManager.ins.bookLevel, () => this.openHandbook())],
      [home.m_btn_mail, () => fromLevel(CommonManager.ins.MailOpenLimit, () => this.openMail())],
      [home.m_btn_daily, () => this.onDaily()],
      [home.m_btn_set, () => PanelManager.ins.openPanel('mid', 'InstallTipsPanel')],
      [home.m_btn_sub, () => features.subsidiary?.openFromHome()],
    ];
    for (const [button, open] of taps) {
      button.on('click', this, () => {
        EventManager.ins.emit(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW);
        open();
      });
    }
    home.m_graph_gm.on('click', this, () => Global.ins.isTester && PanelManager.ins.openPanel('top', 'GMPanel'));
  }

  addEvents(): void {
    for (const [event, listener] of this.events) EventManager.ins.addNotice(event, this, listener);
    this.home.on('press', this, this.waitForHand);
  }

  removeEvents(): void {
    for (const [event, listener] of this.events) EventManager.ins.removeNotice(event, this, listener);
    this.home.off('press', this, this.waitForHand);
    timers.clearAll(this);
    this.hideHands();
    this.home.m_btn_sideTask.clearData();
    this.home.m_btn_sub.clearData();
    this.home.m_comp_listBtn.clearData();
    this.home.m_comp_progressShow.endTaskProTran();
  }

  onOpen(): void {
    ChapterManager.ins.checkChapterRed();
    this.home.m_btn_sideTask.setData(features.sideTasks?.getEnterType() ?? 0);
    this.home.m_comp_progressShow.initPro();
    this.initText();
    this.checkClothRed();
    this.checkDailyRed();
    // Mails are requested when the mailbox becomes available, not whenever the main screen opens.
    if (this.home.m_btn_mail.grayed) void this.checkEmailRed();
    else this.showMails();
    this.waitForHand();
  }

  private initText(): void {
    const { home } = this;
    for (const button of [home.m_btn_compose, home.m_btn_cloth, home.m_btn_set, home.m_btn_hb, home.m_btn_mail, home.m_btn_daily])
      button.initText();
    home.m_btn_hb.checkRed();
    home.m_btn_set.checkRed();
    this.checkSubOpen();
    home.m_comp_listBtn.updateBtn();
    this.updateListBtn2();
  }

  // Availability and red dots

  private checkClothRed(): void {
    this.home.m_btn_cloth.checkRed();
  }

  private checkDailyRed(): void {
    const { m_btn_daily: button } = this.home;
    const { dailyTasks } = features;
    button.visible = dailyTasks !== undefined;
    button.grayed = !dailyTasks?.checkDailyFuncOpen();
    button.m_ctrl_red.selectedIndex = !button.grayed && dailyTasks?.checkRedForMenu() ? 1 : 0;
  }

  private async checkEmailRed(): Promise<void> {
    this.showMails();
    if (this.home.m_btn_mail.grayed) return;
    await MailManager.ins.getMail();
    this.showMails();
  }

  private showMails(): void {
    const { m_btn_mail: button } = this.home;
    button.grayed = LevelManager.ins.level < CommonManager.ins.MailOpenLimit;
    button.m_ctrl_red.selectedIndex = !button.grayed && MailManager.ins.checkRed() ? 1 : 0;
  }

  private checkSubOpen(): void {
    const { m_btn_sub: button } = this.home;
    button.visible = LevelManager.ins.level >= (features.subsidiary?.minOpenLv ?? Number.POSITIVE_INFINITY);
    if (button.visible) button.setData();
  }

  private updateListBtn2(): void {
    const { m_list_btn2: list } = this.home.m_comp_listBtn;
    this.row = entries.filter(([, isOpen]) => isOpen());
    list.numItems = 0;
    list.numItems = this.row.length;
    list.width = entryWidth * this.row.length;
  }

  // Taps

  private onTask(): void {
    ChapterManager.ins.openChpaterTaskPanel();
  }

  private onCloth(): void {
    if (this.home.m_btn_cloth.grayed) {
      TipsManager.ins.showBuoyancyTips('lang_tips1');
      return;
    }
    features.sdk?.playInterstitialAd(ads.wardrobe);
    PanelManager.ins.openPanel('stage', 'WardrobeDetailPanel');
  }

  private openHandbook(): void {
    features.sdk?.playInterstitialAd(ads.handbook);
    PanelManager.ins.openPanel('bottom', 'HandbookPanel', { panelData: [true, 0] });
  }

  private openMail(): void {
    PanelManager.ins.openPanel('top', 'MailBoxPanel');
    features.sdk?.playInterstitialAd(ads.mail);
  }

  private onDaily(): void {
    if (features.dailyTasks?.checkDailyFuncOpen()) PanelManager.ins.openPanel('top', 'DailyTaskPanel');
    else TipsManager.ins.showBuoyancyTips('lang_openWithLevelLimit', [CommonManager.ins.DailyTasklimit]);
  }

  // The hand that points at the next step

  private waitForHand(): void {
    this.hideHands();
    timers.once(handPause, this, this.showHand);
  }

  /** Points at the tasks if one of them can be paid for, or else at the board's button. */
  private showHand(): void {
    const { guide } = features;
    this.hideHands();
    if (!guide?.checkWeakGuideOpen() || guide.MenuWeakGuideTask || this.home.hideBtn || guide.checkPopWindowShowing()) return;
    const { m_comp_guideHand: toTasks } = this.home.m_comp_listBtn.m_btn_task02;
    const { m_comp_hand: toBoard } = this.home;
    if (ChapterManager.ins.checkChapterRed()) show(toTasks, toTasks.m_t10);
    else show(toBoard, toBoard.m_t13);
  }

  private hideHands(): void {
    const { m_comp_guideHand: toTasks } = this.home.m_comp_listBtn.m_btn_task02;
    const { m_comp_hand: toBoard } = this.home;
    toTasks.m_t10.stop();
    toBoard.m_t13.stop();
    toTasks.visible = toBoard.visible = false;
  }

  private readonly events: readonly [event: string, listener: Listener][] = [
    [EventType.CHECK_CLOTH_RED, this.checkClothRed],
    [EventType.UPDATE_MENU_LIST_BTN, () => this.home.m_comp_listBtn.updateBtn()],
    [EventType.GUIDE_STATE_CHANGE, this.waitForHand],
    [EventType.UPDATE_MENU_WEAK_GUIDE_STATE, this.waitForHand],
    [EventType.POPWINDOW_UPDATE_WEAKGUIDE, this.showHand],
    [EventType.UPDATE_HANDBOOK_STATE, () => this.home.m_btn_hb.checkRed()],
    [EventType.UPDATE_HANDBOOK_RED, () => this.home.m_btn_hb.checkRed()],
    [EventType.UPDATE_SIGN_RED, () => this.home.m_btn_set.checkRed()],
    [EventType.UPDATE_DAILY_STATE, this.checkDailyRed],
    [EventType.CHECK_DAILY_RED, this.checkDailyRed],
    [EventType.CHANGE_LANGUAGE, this.initText],
    [EventType.CHECK_EMAIL_RED, this.checkEmailRed],
    [EventType.CHPATER_FINISH_TRAN_START, () => this.home.m_comp_progressShow.playTaskProTran()],
    [EventType.CHANGE_CHAPTER_PRO, () => this.home.m_comp_progressShow.initPro()],
    [EventType.UPDAYE_SUB_STATE, this.checkSubOpen],
    [EventType.OPEN_COIN_EVENT, this.updateListBtn2],
    [EventType.CLOSE_COIN_EVENT, this.updateListBtn2],
    [EventType.CHECK_LUCKY_DRAW_OPEN, this.updateListBtn2],
    [EventType.UPDATE_MENU_LIST2, this.updateListBtn2],
  ];
}

function show(hand: UIObject, motion: Transition): void {
  motion.play(-1);
  hand.visible = true;
}
