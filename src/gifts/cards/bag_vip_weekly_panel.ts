import { UI_BagVipWeeklyPanel } from '@views/Shop';
import { CardType } from '../../board_view/bag/bag_config';
import { BagManager } from '../../board_view/bag/bag_manager';
import { EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { CommonManager, ItemManager } from '../../items';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { run } from '../../ui/run';
import { prepareCard, showCard } from './card_view';

type Action = (() => void) | null | undefined;

const moreSlots = 600004;

/** Sells the weekly card, and shows today's reward to its owner. */
export class BagVipWeeklyPanel extends UI_BagVipWeeklyPanel {
  private closed: Action;

  override init(): void {
    const { m_comp_node: card } = this;
    prepareCard(card, ['lang_weeklyExplainTitle', 'lang_weeklyExplainTips']);
    card.m_ctrl_showExplain.selectedPage = 'explain';
    card.m_btn_buy.on('click', this, () => void this.buy());
    card.m_btn_claim.on('click', this, () => BagManager.inst.receiveDailyReward());
    this.m_btn_close.on('click', this, () => this.clickClose(true, true));
    void card.m_loader_tips.setUrl(ItemManager.inst.getItemUrlById(moreSlots));
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_WEEKLY_CARD_UI, this, this.updateUI);
  }

  override setData(closed?: Action): void {
    this.closed = closed;
    this.updateUI();
  }

  override onUpdateData(closed?: Action): void {
    this.setData(closed);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    const { closed } = this;
    this.closed = undefined;
    run(closed);
  }

  /**
   * Updates the panel. The close button is hidden while a reward can be claimed, so that the player doesn't forget it. With `mayLeave`,
   * right after the purchase, the button stays visible.
   */
  private updateUI(mayLeave = false): void {
    const { inst: bag } = BagManager;
    const { m_comp_node: card } = this;
    const row = bag.weeklyCfg;
    if (!row) return;
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
    const { inst: items } = ItemManager;
    const names = [text('lang_daimond'), items.getNameByStr(items.getItemByID(EnumItemId.Power)?.name ?? '')];
    const waits = bag.getWeeklyCardDailyReward();
    this.m_btn_close.visible = mayLeave || !waits;
    this.m_ctrl_btn.selectedPage = bag.inWeekly() ? 'claim' : 'buy';
    showLanguage(card.m_cLang);
    showCard(card, {
      title: text('lang_weeklyTitle2'),
      now: CommonManager.ins.strToArr(row.immediately),
      daily: bag.getDailyReward(),
      totals: bag.getWeeklyAllReward().flatMap(([, count], index) => (names[index] ? [[count, names[index]]] : [])),
      price: row.price,
      goodsId: row.purchaseID,
      discount: row.discount,
      daysLeft: text('lang_maintimes6', bag.getWeeklyRemainDay()),
      waits,
    });
    card.m_lang_buyWeeklyTips.text = text('lang_buyWeeklyTips');
  }

  private async buy(): Promise<void> {
    if (await BagManager.inst.BuyVipSlot(CardType.weekly)) this.updateUI(true);
  }
}
