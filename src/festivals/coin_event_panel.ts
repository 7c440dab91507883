import { UI_CoinEventPanel } from '@views/CoinEvent';
import { HandbookManager } from '../collection';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { CommonManager, CurrencyAddSource, ItemManager, payReward } from '../items';
import { coverStage, fillSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { Model, placeInHolder, RoleManager } from '../wardrobe';
import type { CoinItem } from './coin_item';
import { CoinManager } from './coin_manager';
import { showFestivalArt } from './festival_art';

/** The first gold item. Gold items have a different look during a festival. */
const firstGold = 100201;
const [running, over] = [0, 1];
/** Smallest value of the progress bar, so that a part of the bar is always visible. */
const sliver = 0.2;

/** Panel of a festival, with its rewards and the player's progress. */
export class CoinEventPanel extends UI_CoinEventPanel {
  private m_model: Model | undefined;

  override init(): void {
    const { m_comp_main: main } = this;
    main.m_btn_compose.on('click', this, this.onGoComposeClick);
    main.m_btn_receiveAll.on('click', this, this.receiveAllReward);
    main.m_btn_close.on('click', this, this.onCloseClick);
    main.m_btn_query.on('click', this, () => PanelManager.ins.openPanel('top1', 'CoinEventInfoPanel'));
    main.m_list_item.itemRenderer = (index: number, cell: CoinItem) => cell.setData(CoinManager.inst.levels[index]!);
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_loader_bg);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.COIN_EVENT_GOLD_UPDATE, this, this.updateGold);
    EventManager.ins.addNotice(EventType.COIN_EVENT_TIMEOUT, this, this.update);
    EventManager.ins.addNotice(EventType.CHECK_COIN_EVENT_RED, this, this.updateReward);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.update);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override setData(): void {
    const coin = CoinManager.inst;
    coin.m_openPanelTag = coin.getEventTag();
    this.m_cEvent.selectedPage = coin.getEventTag();
    void this.m_comp_main.m_comp_slider.m_loader_icon.setUrl(ItemManager.inst.getItemByID(firstGold)?.url3 ?? '');
    coin.updateNowGold();
    void this.addModel(RoleManager.inst.getLeadingID());
    this.updateTime();
    this.update();
    this.m_comp_main.m_list_item.scrollToItem((coin.toReceive()[0]?.id ?? coin.getNowLvl()) - 1, false, true);
  }

  override clearData(): void {
    this.m_comp_main.m_list_item.numItems = 0;
    this.m_model?.Destroy();
    this.m_model = undefined;
  }

  /** Starts the next festival if it has waited until the player closes this one. */
  override onClose(): void {
    if (CoinManager.inst.m_handleLastEvent) CoinManager.inst.checkCoinEvent();
  }

  private update(): void {
    const coin = CoinManager.inst;
    const { m_comp_main: main } = this;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const isOver = coin.checkEventTimeout();
    const hasReward = coin.toReceive().length > 0;
    showLanguage(main.m_cLang);
    showFestivalArt(this);
    main.m_lang_chargeRemain.text = `${text('lang_chargeRemain')}: `;
    main.m_btn_receiveAll.m_lang_goNow.text = text('lang_all');
    main.m_btn_compose.getChild('lang_cancel')!.text = text(isOver ? 'lang_eventClose' : 'lang_start');
    main.m_btn_compose.enabled = !isOver;
    main.m_ctrl_state.selectedIndex = isOver && hasReward ? over : running;
    main.m_list_item.numItems = coin.levels.length;
    this.updateReward();
  }

  private updateGold(gold: number, goal: number): void {
    const { m_slider: bar } = this.m_comp_main.m_comp_slider;
    bar.max = goal;
    bar.value = Math.max(gold, sliver);
    bar.m_title.text = `${gold}/${goal}`;
  }

  /** Shows the reward of the current level. */
  private updateReward(): void {
    const next = CoinManager.inst.getNextReward();
    const cell = this.m_comp_main.m_comp_reward as CoinItem;
    if (!next) return;
    cell.setData(next);
    cell.setNull();
  }

  private updateTime(): void {
    this.m_comp_main.m_txt_time.text = CoinManager.inst.updateTime();
  }

  /** Claims the remaining rewards of a festival that is over, and closes it until next year. */
  private receiveAllReward(): void {
    const coin = CoinManager.inst;
    const levels = coin.toReceive();
    for (const { id } of levels) coin.setReceived(id);
    const rewards = levels.flatMap(({ reward }) => CommonManager.ins.objToArr(reward));
    coin.closeEvent();
    if (rewards.length) payReward(rewards, { source: CurrencyAddSource.coinEvent, onClose: () => this.close() });
  }

  private onCloseClick(): void {
    if (CoinManager.inst.checkEventTimeout()) this.receiveAllReward();
    this.clickClose();
  }

  /** Opens the board. Close handlers don't run, because the player has left for another screen. */
  private onGoComposeClick(): void {
    const { ins } = PanelManager;
    for (const id of ['CoinEventPanel', 'NoticePanel'] as const) {
      const opening = ins.isShowing(id) && ins.getPanelInfoById(id)?.panelArgs;
      if (opening) opening.onCloseHandler = undefined;
    }
    HandbookManager.ins.putAway();
    if (ins.isShowing('NoticePanel')) ins.closePanel('NoticePanel', false);
    this.close();
    ins.openPanel('stage', 'ComposePanel');
  }

  /** Shows the main character in the festival's suit. */
  private async addModel(role: string): Promise<void> {
    this.m_model?.Destroy();
    const model = new Model(!RoleManager.inst.isLeading(role));
    model.roleID = role;
    this.m_model = model;
    const isHere = await model.Load(RoleManager.inst.getRoleUrlByID(role));
    if (!isHere || this.m_model !== model) return;
    const holder = this.m_comp_main.m_comp_model.m_loader_icon;
    placeInHolder(model, holder);
    model.Attach(holder.node);
    void model.PlayAnimation('action_idle', true);
    model.UnDressAll();
    for (const cloth of HandbookManager.ins.getSuitArrayById(CoinManager.inst.getSuit())) model.DressCloth(Number(cloth));
  }
}
