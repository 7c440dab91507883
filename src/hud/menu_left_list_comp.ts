import { UI_MenuExclusiveBtn, UI_MenuParkBtn, UI_MenuPiggyBtn } from '@views/Common';
import { UI_MenuFreeGiftBtn, UI_MenuFristEventBtn, UI_MenuLeftListComp } from '@views/Home';
import type { MButton } from '../core/component';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { getEventEndTimeByEnumId, getMenuEventIDs } from '../festivals';
import { type Loader, root } from '../toolkit';
import type { MenuFristEventBtn } from './buttons/offer_buttons';

type Kind = 'freegift' | 'exclusive' | 'park' | 'event' | 'piggy';

const closeRewards = (): void => EventManager.ins.emit(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW);

/** The button of each kind, and what a tap on it does. */
const entries: Readonly<Record<Kind, { address: string; open(column: MenuLeftListComp): void }>> = {
  freegift: { address: UI_MenuFreeGiftBtn.URL, open: () => features.freeGifts?.openFreeGiftUI() },
  exclusive: {
    address: UI_MenuExclusiveBtn.URL,
    open: () => {
      closeRewards();
      features.gifts?.openBundlesPanel(0);
    },
  },
  park: {
    address: UI_MenuParkBtn.URL,
    open: () => {
      closeRewards();
      features.gifts?.openBundlesPanel(1);
    },
  },
  event: { address: UI_MenuFristEventBtn.URL, open: (column) => column.toggleEvents() },
  piggy: { address: UI_MenuPiggyBtn.URL, open: () => features.piggyBank?.openPiggyPanel() },
};

/** The buttons of the current offers and events on the left of the main screen. */
export class MenuLeftListComp extends UI_MenuLeftListComp {
  private events: { slot: Loader; button: MenuFristEventBtn } | undefined;

  override init(): void {
    this.m_graph_bg.alpha = 0;
    this.m_graph_bg.touchable = false;
    this.m_graph_bg.on('click', this, () => {
      closeRewards();
      this.hideListBtn();
    });
    EventManager.ins.addNotice(EventType.CHECK_BUNDLES_RED, this, this.updateBtn);
    EventManager.ins.addNotice(EventType.UPDATE_MENU_FREE_GIFT_RED, this, this.updateBtn);
  }

  /** Creates the buttons again. */
  updateBtn(): void {
    const ids = runningEvents();
    const kinds = (features.gifts?.getMenuLeftBtnInfo() ?? (ids.length ? ['event'] : [])) as readonly Kind[];
    this.clearData();
    for (const [index, kind] of kinds.entries()) this.fillSlot(this.slots[index]!, kind);
    if (kinds.includes('event')) this.m_comp_event.setData(ids);
    else this.hideListBtn();
    this.raise();
  }

  override clearData(): void {
    for (const slot of this.slots) {
      slot.offAll('click');
      (slot.component as MButton | undefined)?.clearData();
      slot.url = '';
      slot.visible = false;
      slot.sortingOrder = 0;
    }
    this.events = undefined;
  }

  toggleEvents(): void {
    closeRewards();
    if (this.m_comp_event.isShown) {
      this.hideListBtn();
      return;
    }
    this.m_comp_event.onShowList();
    // Otherwise, the second half of a double tap would close the list.
    root.touches.endTap();
    this.m_graph_bg.touchable = true;
    this.m_mc_showMask.play();
    this.raise();
  }

  hideListBtn(): void {
    this.m_comp_event.hideList();
    this.m_mc_showMask.stop();
    this.m_graph_bg.alpha = 0;
    this.m_graph_bg.touchable = false;
    this.raise();
  }

  private get slots(): Loader[] {
    return [this.m_loader_btn1, this.m_loader_btn2, this.m_loader_btn3, this.m_loader_btn4, this.m_loader_btn5];
  }

  private fillSlot(slot: Loader, kind: Kind): void {
    const { address, open } = entries[kind];
    slot.url = address;
    const button = slot.component as MButton | undefined;
    if (!button) return;
    button.setData();
    slot.visible = true;
    slot.on('click', this, () => open(this));
    if (kind !== 'event') return;
    this.events = { slot, button: button as MenuFristEventBtn };
    this.m_comp_event.y = slot.y + 2;
  }

  /** Puts the open list in front of the mask, and stops the animation of its button. */
  private raise(): void {
    const { events, m_comp_event: list } = this;
    this.m_graph_bg.sortingOrder = 1;
    list.sortingOrder = list.isShown ? 2 : 0;
    if (!events) return;
    events.slot.sortingOrder = list.isShown ? 2 : 0;
    events.button.m_txt_name.visible = !list.isShown;
    if (list.isShown) events.button.hideMc();
    else events.button.showMc();
  }
}

/** Returns the ids of the current packs and events, those that end first at the front. */
function runningEvents(): string[] {
  const gifts = (features.gifts?.getMenuGiftIDs() ?? []).map((id) => ({ id, end: features.gifts?.getGiftEndTimeByEnumId(id) }));
  const events = getMenuEventIDs().map((id) => ({ id, end: getEventEndTimeByEnumId(id) }));
  return [...gifts, ...events].sort((a, b) => (a.end ?? 0) - (b.end ?? 0)).map(({ id }) => id);
}
