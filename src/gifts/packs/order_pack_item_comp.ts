import { UI_OrderPackItemComp, type UI_OrderPackRewardComp } from '@views/Gift';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds3 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import type { OrderPackRow, TriggeredGiftRow } from '../../core/tables/offer_rows';
import { CommonManager, ItemManager, showReward } from '../../items';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { run } from '../../ui/run';
import { GiftManager } from './gift_manager';
import { NewGiftManager } from './new_gift_manager';
import type { Reward } from './reward_cells';

type Action = (() => void) | null | undefined;

/** Card of a pack for orders, or of a gift that is sold among them. */
export class OrderPackItemComp extends UI_OrderPackItemComp {
  private id = 0;
  private endHandler: Action;

  override init(): void {
    this.m_btn_buy.on('click', this, () => void this.onClickBuy());
  }

  /** `id` is the id of a pack or the goods id of a gift. */
  override setData(id: number, endHandler: Action): void {
    this.clearData();
    this.id = id;
    this.endHandler = endHandler;
    const { pack } = this;
    if (!pack) return;
    const { name, price, original, purchaseID } = pack;
    showLanguage(this.m_ctrl_lang);
    this.m_lab_title.text = LangManager.ins.getConfigById(name);
    this.m_btn_buy.m_lang_sellOut.text = LangManager.ins.getPriceStr(price, purchaseID);
    this.m_comp_hot.initText();
    this.m_comp_hot.setDiscount(100 + Math.floor(((original - price) * 100) / original));
    const { rewards } = this;
    this.m_list_reward.itemRenderer = (index, cell: UI_OrderPackRewardComp) => showThing(cell, rewards[index]!);
    this.m_list_reward.numItems = rewards.length;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.endHandler = undefined;
    this.id = 0;
    this.m_list_reward.numItems = 0;
  }

  private get pack(): OrderPackRow | TriggeredGiftRow | undefined {
    return GiftManager.ins.orderpack[this.id] ?? NewGiftManager.ins.getBeanByGoodsID(this.id);
  }

  private get rewards(): Reward[] {
    return CommonManager.ins.strToArr(this.pack?.content ?? []);
  }

  private updateTime(): void {
    const end = GiftManager.ins.getOrderpackEndTimeById(this.id) ?? NewGiftManager.ins.getEndTimeByGoodsID(this.id) ?? 0;
    const left = end - serverTime();
    this.m_lab_time.text = formatMilliseconds3(Math.max(left, 0));
    if (left <= 0) TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private async onClickBuy(): Promise<void> {
    const { id, endHandler, rewards } = this;
    const isGift = GiftManager.ins.orderpack[id] === undefined;
    if (!(await (isGift ? NewGiftManager.ins.buyNewGiftByGoodsID(id) : GiftManager.ins.buyOrderPackById(id)))) return;
    PanelManager.ins.closePanel('OrderPackPanel');
    showReward(rewards, { onClose: () => goOn(endHandler) });
  }
}

function showThing({ m_com_item: cell, m_lab_num, m_lab_name }: UI_OrderPackRewardComp, [id, count]: Reward): void {
  const { inst: items } = ItemManager;
  const item = items.getItemByID(id);
  cell.setData(item);
  cell.setDetailsShow();
  cell.setDetailsClick();
  m_lab_num.text = `x${count}`;
  m_lab_name.text = items.getNameByStr(item?.name ?? '');
}

/** Runs when the player has seen the bought items. Shows the packs that are still on sale. */
function goOn(endHandler: Action): void {
  if (NewGiftManager.ins.checkHaveOrderPack()) {
    PanelManager.ins.openPanel('top', 'OrderPackPanel', { panelData: [endHandler] });
    return;
  }
  EventManager.ins.emit(EventType.UPDATE_ORDERPACK_LIST);
  GiftManager.ins.setOrderPackOpenChangeEvent();
  run(endHandler);
}
