import { UI_ComposeBag } from '@views/Compose';
import { EnumDiamondType, EnumGoldCostType, EnumItemId } from '../../core/enums';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { formatMilliseconds16 } from '../../core/format';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { TimeEventType } from '../../core/time_manager';
import { timers } from '../../engine/clock';
import { CommonManager, CurrencyAddSource, CurrencyUseSource } from '../../items';
import { root } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import { growWhileHeld } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { BagConfig } from './bag_config';
import { type BagItem, SlotKind } from './bag_item';
import { BagManager } from './bag_manager';
import { VipBagSize } from './bag_record';

const rowHeight = 138;
const slotsInRow = 5;
/** Distances between rows, from the last row to the tray's edge, and from the tray to the next section. */
const [rowGap, trayEdge, sectionGap] = [16, 24, 30];
/** Free space above and below the window, for the currency bar. */
const margin = 110;
/** Milliseconds from a purchase until the new slot appears. */
const slotArrives = 750;

const text = (id: string): string => LangManager.ins.getTextById(id);

const nextSlot = (): number => BagManager.inst.getNormalBagSpace() + 1;

interface Purchase {
  currency: number;
  /** Returns the price of the next slot, or -1 after the last one. */
  cost(): number;
  report(price: number): void;
  source: number;
}

const forGold: Purchase = {
  currency: EnumItemId.Gold,
  cost: () => BagConfig.ins.getCostById(nextSlot()),
  report: (price) => features.operation?.setGoldCostEvent(EnumGoldCostType.BACKPACK, price),
  source: CurrencyAddSource.bagGold,
};
const forGems: Purchase = {
  currency: EnumItemId.Diamond,
  cost: () => BagConfig.ins.getCostDiamondById(nextSlot()),
  report: (price) => features.operation?.setDiamondEvent(EnumDiamondType.BAG, price),
  source: CurrencyAddSource.bagGem,
};

/** Screen with the contents of the bag. A tap puts an item on the board. */
export class ComposeBag extends UI_ComposeBag {
  private readonly bag = BagManager.inst;
  /** Slot that shows the price of the next slot. */
  private m_addComp: BagItem | undefined;

  override init(): void {
    const { m_list_items: items, m_list_vip: noble, m_comp_vip: offer } = this.m_comp_list;
    items.itemRenderer = (index, slot: BagItem) => this.onRenderPropItem(index, slot);
    noble.itemRenderer = (index, slot: BagItem) => {
      slot.setVipItemData(this.bag.getItemID(this.bag.getVipBagItem()[index + 1]!), index + 1);
    };
    growWhileHeld(offer.m_btn_buy);
    offer.on('click', this, () => this.bag.openWeeklyOrTrial());
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    for (const button of [this.m_btn_gold, this.m_btn_gem]) button.setFirstScale(button.scaleX);
    this.m_btn_gold.on('click', this, () => this.buy(forGold));
    this.m_btn_gem.on('click', this, () => this.buy(forGems));
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_BAG, this, this.updateBag);
    EventManager.ins.addNotice(TimeEventType.BAG_VIP_START, this, this.startTimeHandler);
  }

  override onOpen(): void {
    this.bag.inAnimation = false;
    this.bag.clearNewDataByDeleteBagItem();
    this.showTexts();
    this.updateBag();
    this.m_comp_list.scroller?.scrollToTop();
    if (this.bag.isVip()) this.startTimeHandler();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    this.bag.startAddTranFromBag();
    for (const slot of this.m_comp_list.m_list_items.children) (slot as BagItem).setClose();
  }

  /** Makes the window as high as its slots need, but not higher than the screen allows. */
  override onResize(): void {
    const { m_comp_list: lists } = this;
    const { m_list_items: items, m_img_tray: tray } = lists;
    tray.height = items.y + items.height + trayEdge - rowGap;
    const below = [lists.m_list_vip, lists.m_comp_vip].find((section) => section.node.visible);
    if (below) below.y = tray.height + sectionGap;
    const needed = below ? below.y + below.height : tray.height;
    const room = Global.ins.safeHeight - 2 * margin - (this.height - lists.height);
    this.height += Math.min(needed, room) - lists.height;
    if (lists.scroller) lists.scroller.enabled = needed > room;
    super.onResize();
  }

  /** Updates the slots and prices. `isNew` means that another slot has just come up for sale. */
  updateBag(isNew = false): void {
    const { bag, m_comp_list: lists } = this;
    const cost = forGold.cost();
    const isFull = cost === -1;
    const slots = bag.getBagSpace() + (isFull ? 0 : 1);
    if (isFull) this.m_addComp = undefined;
    lists.m_list_items.numItems = slots;
    lists.m_list_items.height = Math.ceil(slots / slotsInRow) * rowHeight;
    if (isNew) this.m_addComp?.playNewAnimation();
    for (const it of [this.m_btn_gold, this.m_btn_gem, this.m_lang_bagBuyTips]) it.visible = !isFull;
    this.m_btn_gold.title = cost;
    this.m_btn_gem.title = forGems.cost();
    this.checkVip();
    this.updateCapacity();
    this.onResize();
  }

  private onRenderPropItem(index: number, slot: BagItem): void {
    const { bag } = this;
    const item = bag.getItemID(bag.getBagItem()[index] ?? {});
    const left = bag.getBagSpace() - index;
    slot.setItemData(item, index);
    if (left === 0) {
      this.m_addComp = slot;
      slot.setCost(forGold.cost(), forGems.cost());
    }
    slot.isAdd(left === 0 ? SlotKind.next : left <= bag.getPrivilegeSpace() ? SlotKind.privilege : SlotKind.slot);
  }

  /** Shows the card's slots while a card runs or they hold items, and otherwise the offer of a card. */
  private checkVip(): void {
    const { bag, m_comp_list: lists } = this;
    lists.m_cVIP.selectedIndex = bag.isVip() || bag.getVipBagItemNum() ? 0 : 1;
    lists.m_cPurchase.selectedIndex = bag.checkTrialCardOpen() ? 0 : 1;
    lists.m_list_vip.numItems = VipBagSize;
    this.m_cVip.selectedIndex = bag.isVip() ? 1 : 0;
  }

  private updateCapacity(): void {
    const { bag } = this;
    const used = bag.getBagItemSize() + bag.getVipBagItemNum();
    const room = bag.getBagSpace() + (bag.isVip() ? VipBagSize : 0);
    this.m_lang_nowCapacity.text = `${text('lang_nowCapacity')}${used}/${room}`;
  }

  private startTimeHandler(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  private updateTime(): void {
    this.m_txt_vipCd.text = formatMilliseconds16(Math.max(this.bag.getVipCd(), 0));
    if (this.bag.isVip()) return;
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateBag();
  }

  private showTexts(): void {
    const { m_comp_vip: offer } = this.m_comp_list;
    showLanguage(this.m_cLang, offer.m_cLang);
    this.m_lang_bag.text = text('lang_bag');
    this.m_lang_tap.text = text('lang_tapToGetItem');
    this.m_lang_bagBuyTips.text = text('lang_bagBuyTips');
    this.m_lang_vip.text = `${text('lang_bagVip')}:`;
    this.m_lang_clickBlack.setLang();
    offer.m_txt_vip.text = text('lang_box_06');
    offer.m_btn_buy.title = text('lang_box_07');
  }

  /** Buys one more slot. */
  private buy({ cost, currency, report, source }: Purchase): void {
    const { bag } = this;
    const price = cost();
    if (bag.inAnimation || price === -1 || (currency === EnumItemId.Diamond && root.touches.isHurried)) return;
    if (!CommonManager.ins.checkCoinItemCostEnough(currency, price)) {
      SoundManager.ins.playSound('error');
      const comeBack = (): void => PanelManager.ins.openPanel('top', 'ComposeBag');
      CommonManager.ins.showNotEnoughTips(currency, price, () => this.close(), comeBack);
      return;
    }
    bag.touchDelay();
    SoundManager.ins.playSound('gold');
    CommonManager.ins.removeCoinItem(currency, price);
    features.userEvents?.sendUseEvent(currency, price, CurrencyUseSource.bag);
    bag.addBagSpace();
    bag.sendUserEvent(source, 1);
    report(price);
    this.updateCapacity();
    this.m_addComp?.playBought();
    timers.once(slotArrives, this, () => EventManager.ins.emit(EventType.UPDATE_BAG, true));
  }
}
