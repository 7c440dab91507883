import { UI_ShopNoTimeComp, UI_ShopPanelNodeComp, UI_ShopTempComp, UI_ShopTimeComp } from '@views/Shop';
import { MDebug } from '../../core/debug';
import { EventManager, stopListening } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { timers } from '../../engine/clock';
import { shopOf } from './main_shop';
import type { ShopNoTimeComp, ShopTimeComp } from './shelves';
import type { Shop } from './shop';

type Shelf = ShopTimeComp | ShopNoTimeComp;

/**
 * Some tabs can't scroll their section to the top, because it is too close to the end of the list. The first of these tabs starts
 * `firstStep` before the end, and each further one `step` later.
 */
const [firstStep, step] = [60, 20];
/** Distance from the view at which goods are already built. */
const ahead = 240;

/** Content of the shop: the sections, one below the other, and the tabs that scroll to them. */
export class ShopPanelNodeComp extends UI_ShopPanelNodeComp {
  private store: number | undefined;
  private shop!: Shop;
  private tab = 1;

  override init(): void {
    this.m_list_store.removeAll();
    this.m_list_store.on('scroll', this, this.followList);
    for (const [index, button] of [this.m_btn_market, this.m_btn_item, this.m_btn_resources].entries())
      button.on('click', this, () => this.setScroll(index + 1, false));
  }

  addEvents(): void {
    EventManager.ins.addNotice(EventType.JUMP_SHOP, this, this.setScroll);
    EventManager.ins.addNotice(EventType.UPDATE_LIMIT_STORE, this, this.showGoodsLater);
  }

  removeEvents(): void {
    stopListening(this);
  }

  onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const [first, second] = this.store || Global.openPurchase() ? ['lang_market', 'lang_prop'] : ['lang_prop', 'lang_market'];
    this.m_btn_market.title = text(first!);
    this.m_btn_item.title = text(second!);
    this.m_btn_resources.title = text('lang_resources');
    this.m_list_store.alpha = 0.5;
  }

  /** `jump` is the number of a tab or, if `small` is set, of a section. Both count from 1. */
  override setData(store = 0, jump = 1, small = false): void {
    this.shop = shopOf(store);
    if (this.store !== store) this.stockShelves();
    this.store = store;
    for (const [index, { id }] of this.shop.sections.entries()) this.shelves[index]?.setData(store, id);
    timers.frameOnce(1, this, this.jumpFirst, [jump, small]);
  }

  override clearData(): void {
    timers.clear(this, this.jumpFirst);
    this.m_list_store.scroller?.scrollToTop();
    this.setType(1);
    for (const shelf of this.shelves) shelf.clearData();
  }

  setScroll(jump: number | undefined, small: boolean): void {
    const { scroller } = this.m_list_store;
    if (!scroller || (!small && jump === this.tab)) return;
    const place = jump === undefined ? undefined : small ? this.tops[jump - 1] : this.tabs[jump];
    if (place === undefined) {
      MDebug.log(`the shop has no ${small ? 'section' : 'tab'} ${jump}`);
      return;
    }
    scroller.scrollTo(0, Math.min(place, scroller.maxY));
    if (!small) this.setType(jump!);
    this.markTab();
  }

  private get shelves(): Shelf[] {
    return this.m_list_store.children.slice(0, -1) as Shelf[];
  }

  private stockShelves(): void {
    const { m_list_store: list } = this;
    for (const shelf of this.shelves) shelf.clearData();
    list.removeAll();
    for (const { freshtime } of this.shop.sections) list.addItem(freshtime ? UI_ShopTimeComp.URL : UI_ShopNoTimeComp.URL);
    list.addItem(UI_ShopTempComp.URL);
  }

  private jumpFirst(jump: number, small: boolean): void {
    this.setType(1);
    this.setScroll(jump, small);
    this.showGoods();
  }

  private followList(): void {
    this.markTab();
    this.showGoods();
  }

  /** Waits until the end of the frame: new goods can change the height of a section, which moves the sections below. */
  private showGoodsLater(): void {
    timers.callLater(this, this.showGoods);
  }

  private showGoods(): void {
    const { m_list_store: list, tops } = this;
    const above = list.scrollY - ahead;
    const below = list.scrollY + list.height + ahead;
    for (const [index, shelf] of this.shelves.entries()) {
      const top = tops[index]!;
      shelf.goods.show(top < below && top + shelf.height > above);
    }
  }

  private setType(tab: number): void {
    this.tab = tab;
    this.m_Ctrl_lab.selectedIndex = tab - 1;
  }

  /** Positions of the sections. They change with the heights of the sections above. */
  private get tops(): number[] {
    this.m_list_store.arrangeNow();
    return this.shelves.map(({ y }) => y);
  }

  /** Scroll positions at which the tabs start, by the number of the tab. */
  private get tabs(): (number | undefined)[] {
    const max = this.m_list_store.scroller?.maxY ?? 0;
    const places: (number | undefined)[] = [];
    let back = firstStep;
    for (const [index, top] of this.tops.entries()) {
      const tab = this.shop.sections[index]!.position;
      if (places[tab] !== undefined) continue;
      places[tab] = top < max ? top : Math.max(0, max - back);
      if (top >= max) back -= step;
    }
    return places;
  }

  /** Marks the tab for the scroll position. On the way up, a tab stays marked until the start of the previous one is reached. */
  private markTab(): void {
    const at = this.m_list_store.scroller?.y ?? 0;
    const { tabs } = this;
    let { tab } = this;
    while (tabs[tab + 1] !== undefined && at >= tabs[tab + 1]!) tab += 1;
    while (tabs[tab - 1] !== undefined && at <= tabs[tab - 1]!) tab -= 1;
    if (tab !== this.tab) this.setType(tab);
  }
}
