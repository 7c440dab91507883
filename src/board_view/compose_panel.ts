import { UI_ComposePanel } from '@views/Compose';
import { BoardType, ComposeManager, ComposeTimerManager, GridItemManager, SpecialItemManager } from '../board';
import { EnumNewStoreGoodsKey, EnumPlatformType, EnumStore2Goodskey, EnumStoreGoods } from '../core/enums';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import type { Listener } from '../engine/events';
import { input } from '../engine/input';
import { stage } from '../engine/stage';
import { OrderManager } from '../orders';
import { fillSafeArea } from '../ui/full_screen';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { BarActions } from './bar_actions';
import { BoardHints } from './board_hints';
import type { composeBgComp } from './compose_bg_comp';
import type { ComposeGridCompBg } from './compose_grid_comp_bg';
import { DetailsBar } from './details_bar';
import { gridViews } from './grid_views';

const party = 1;
const challenge = 2;
/** Size of the background picture, and how far the background extends beyond the stage. */
const [groundWidth, groundHeight, margin] = [946, 1682, 500];
const highStage = 1.77;
/** Largest scale of the orders on tall phones. Two of them still fit beside the stars. */
const largestOrders = 1.15;
/** Width of the frame around the fields. */
const frameWidth = 12;

/** The board screen. */
export class ComposePanel extends UI_ComposePanel {
  private boardType: number = BoardType.main;
  private firstOpening = true;
  private bar!: DetailsBar;
  private actions!: BarActions;
  private readonly hints = new BoardHints();
  private listeners: readonly (readonly [event: string, caller: object, listener: Listener])[] = [];

  override init(): void {
    this.bar = new DetailsBar(this.m_comp_itemDetails);
    this.actions = new BarActions(this.bar, () => this.m_comp_board.resetMergeTips());
    this.m_list_ComposeBg.itemRenderer = (index, item) => this.renderGround(index, item as ComposeGridCompBg);
    const { actions, bar, hints } = this;
    this.listeners = [
      [EventType.CHECK_SHOP_OPEN_FUN, this, this.showShop],
      [EventType.CHANGE_LANGUAGE, this, this.updateLang],
      [EventType.POPWINDOW_UPDATE_WEAKGUIDE, hints, hints.refresh],
      [EventType.MANUAL_UPDATE_COMPOSE_WEAKGUIDE, hints, hints.refreshNow],
      [EventType.USE_SPEICAL_PROP_UPDATE_WEAKGUIDE, hints, hints.refreshNow],
      [EventType.UPDATE_PROP_DETAILS, bar, bar.updatePropDetails1],
      [EventType.UPDATE_COMPOSE_TIMER_COST, bar, bar.updateDetailTimer],
      [EventType.PLAY_SPEED_BUTTON_SCALE, bar, bar.playSpeedBtnScale],
      [EventType.REMOVE_UNDO_DISPLAY, bar, bar.removeUndoDisplay],
      [EventType.CLICK_BOX, actions, actions.onUnlockClick],
      [EventType.ON_ADDSPEED_CLICK, actions, actions.onAddSpeedClick],
      [EventType.ON_ADDSPEEDVIDEO_CLICK, actions, actions.onAddSpeedVideoClick],
      [EventType.ON_UNLOCK_BUBBLE_CLICK, actions, actions.onUnlockBubbleClick],
      [EventType.ON_UNLOCK_BUBBLE_VIDEO_CLICK, actions, actions.onUnlockBubbleVideoClick],
    ];
    this.on('press', hints, hints.refresh);
    this.m_btn_shop.on('click', this, this.onShopClick);
    this.m_btn_close.on('click', this, this.onCloseClick);
    this.m_graph_gm.on('click', this, () => PanelManager.ins.openPanel('top', 'GMPanel'));
  }

  override addEvents(): void {
    for (const [event, caller, listener] of this.listeners) EventManager.ins.addNotice(event, caller, listener);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this.bar, this.bar.updateTimer);
  }

  override removeEvents(): void {
    for (const [event, caller, listener] of this.listeners) EventManager.ins.removeNotice(event, caller, listener);
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this.bar, this.bar.updateTimer);
  }

  override setData(boardType?: number): void {
    this.boardType = boardType || BoardType.main;
    const { inst: board } = ComposeManager;
    board.m_composePanelOpen = true;
    board.setBoardType(this.boardType);
    SpecialItemManager.ins.checkInfinityPowerForOffline();
    OrderManager.ins.updateOrderArr();
  }

  override onOpen(): void {
    if (Global.ins.platformType !== EnumPlatformType.Web) void this.readClock();
    const { inst: board } = ComposeManager;
    input.multiTouch = false;
    this.layGround();
    board.initItemState();
    if (this.firstOpening) this.m_comp_board.setData();
    else this.m_comp_board.updateGrid();
    this.firstOpening = false;
    GridItemManager.inst.checkChargerForOpen();
    // Completes the timers that ended while the board was closed, so that they show no clock.
    ComposeTimerManager.inst.tick();
    features.guide?.checkGuide('merge_mainTask');
    timers.frameOnce(1, this, () => this.hints.check());
    this.m_btn_shop.updateLang();
    this.m_btn_shop.checkRed();
    EventManager.ins.emit(EventType.CHECK_SHOP_OPEN_FUN, features.chapters?.getChpaterTaskHasFinish(1, 4) ?? false);
    this.bar.initText();
    board.resetMergeTipsTimer();
    this.bar.updatePropDetails1(undefined);
    OrderManager.ins.updateOrderList();
    features.guide?.checkFristExtraRewardGuide();
    this.m_com_order.setView();
    this.m_graph_gm.visible = Boolean(Global.ins.isTester);
    if (features.subsidiary) features.subsidiary.flashOrder = false;
  }

  override onClose(): void {
    const { inst: board } = ComposeManager;
    board.clearMergeTipsTimer();
    this.m_comp_board.clearData();
    board.setBoardType(BoardType.main);
    EventManager.ins.emit(EventType.INFINITY_POWER, 0);
    SoundManager.ins.playGameMusic();
    board.m_composePanelOpen = false;
    board.dragSpecial = false;
    OrderManager.ins.setListMoving(false, 1);
    input.multiTouch = true;
    this.hints.clear();
    features.guide?.initCloseForceWeakGuide();
    this.m_com_order.clearData();
    this.endEvent();
    features.sdk?.playInterstitialAd(this.boardType);
  }

  override onResize(): void {
    fillSafeArea(this);
    const { height, width } = stage;
    const ground = this.m_loader_bg;
    if (height / width > highStage) ground.setSize(((height + margin) * groundWidth) / groundHeight, height + margin);
    else ground.setSize(width + margin, ((width + margin) * groundHeight) / groundWidth);
    ground.setPosition((width - ground.width) / 2 - this.x, (height - ground.height) / 2 - this.y);
    this.m_graph_gm.y = -Global.ins.safeY;
    this.layOrders();
  }

  /** Places the orders on the board's frame, up to the edge of the screen. Enlarges them if there is room above. */
  private layOrders(): void {
    const { m_com_order: orders, m_comp_board: board } = this;
    const room = (this.height - stage.designHeight) / 2;
    const scale = Math.min(Math.max(1 + room / orders.height, 1), largestOrders);
    orders.setScale(scale);
    orders.width = (this.width - orders.x) / scale;
    orders.y = board.y - frameWidth - orders.height * scale;
  }

  private updateLang(): void {
    this.m_btn_shop.updateLang();
    this.bar.updateLang();
    OrderManager.ins.updateOrderList();
  }

  private layGround(): void {
    gridViews.gridItemBg.length = 0;
    this.m_list_ComposeBg.numItems = 63;
    const page = this.boardPage;
    this.m_ctrl_type.selectedIndex = page;
    this.m_ctrl_type2.selectedIndex = page;
    if (page === challenge) EventManager.ins.emit(EventType.UPDATE_LIMIT_TASK_PROGRESS);
    (this.m_loader_bg.component as composeBgComp | undefined)?.setData();
  }

  private renderGround(index: number, ground: ComposeGridCompBg): void {
    ground.setBg(index);
    ground.setBgType(this.boardPage);
    ground.outOrder();
    gridViews.gridItemBg[index] = ground;
  }

  /** Returns 0 for the main board, 1 for the party's board and 2 for the challenge's board. */
  private get boardPage(): 0 | 1 | 2 {
    if (this.boardType === BoardType.main) return 0;
    return features.subsidiary?.getIntoSubType() === challenge ? challenge : party;
  }

  /** Fetches the server time if it isn't known yet, because the board's timers need it. */
  private async readClock(): Promise<void> {
    const { server } = features;
    if (server?.haveServerTime !== false) return;
    PanelManager.ins.showLoading(undefined, false);
    await server.updateTime();
    PanelManager.ins.hideLoading();
    if (server.haveServerTime || !this.isOpen) return;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    TipsManager.ins.showAlertTip(
      () => void this.readClock(),
      () => this.close(),
      2,
      text('lang_yes'),
      text('lang_cancel'),
      text('lang_loginerror'),
      text('lang_loginerrornotice'),
    );
  }

  /** Deletes the event's board if the event is finished. */
  private endEvent(): void {
    const { subsidiary } = features;
    if (this.boardType !== BoardType.event || !subsidiary || subsidiary.eventId === -1) return;
    if (subsidiary.getDone()) subsidiary.resetSubBoard(subsidiary.eventId);
  }

  private showShop(open: boolean): void {
    this.m_btn_shop.visible = open && features.store !== undefined;
  }

  private onShopClick(): void {
    this.m_btn_shop.checkRed();
    features.store?.jumpShopPanel(this.shopSection, false);
  }

  private get shopSection(): number {
    if (this.boardType === BoardType.main) return EnumStoreGoods.Daily;
    if (features.subsidiary?.eventId !== party) return EnumNewStoreGoodsKey.market;
    return Global.openPurchase() ? EnumStore2Goodskey.pay : EnumStore2Goodskey.market;
  }

  /** Asks before closing if the challenge is over but its last order can still be completed. */
  private onCloseClick(): void {
    const { subsidiary } = features;
    const last =
      this.boardType === BoardType.event &&
      subsidiary?.eventId === challenge &&
      subsidiary.isEventTimeout(challenge) &&
      subsidiary.checkOrderOnTimeout();
    if (!last) {
      this.close();
      return;
    }
    const lose = (): void => subsidiary.setLoss();
    PanelManager.ins.openPanel('top1', 'BackTipsPanel', { panelData: [lose, 'lang_prompting', 'lang_backTips1'] });
  }
}
