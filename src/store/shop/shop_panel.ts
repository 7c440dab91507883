import { UI_ShopPanel, UI_shopBgComp } from '@views/Shop';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { fillSafeArea } from '../../ui/full_screen';
import { shopOf } from './main_shop';
import type { ShopPanelNodeComp } from './shop_panel_node_comp';

/** The tutorial about the shop, and its step that asks the player to close the shop. */
const [tutorial, wayOut] = [8, 65];

/** Panel of the shop, Mike's stall. */
export class ShopPanel extends UI_ShopPanel {
  private get body(): ShopPanelNodeComp {
    return this.m_loader_shop.component as ShopPanelNodeComp;
  }

  override init(): void {
    this.m_mc_down.setHook('label_show', () => this.body.m_mc_show.play());
    this.m_btn_close.on('click', this, this.onClickClose);
    this.on('click', this, () => features.freeGifts?.clickCancelGuide());
  }

  override addEvents(): void {
    this.body.addEvents();
  }

  override removeEvents(): void {
    this.body.removeEvents();
  }

  override onResize(): void {
    fillSafeArea(this);
    this.body.setSize(this.m_loader_shop.width, this.m_loader_shop.height);
  }

  override setData(store = 0, jump = 1, small = false): void {
    shopOf(store).visit();
    this.body.setData(store, jump, small);
  }

  override onUpdateData(store?: number, jump?: number, small?: boolean): void {
    this.setData(store, jump, small);
  }

  override onOpen(): void {
    this.setTouchable(false);
    this.body.onOpen();
    this.m_mc_down.play(1, 0, () => this.setTouchable(true));
    EventManager.ins.emit(EventType.SHOPPANEL_OPENED);
    EventManager.ins.emit(EventType.UPDATE_ADTICKETS_SHOW, true);
  }

  override clearData(): void {
    this.body.clearData();
  }

  override onClose(): void {
    EventManager.ins.emit(EventType.UPDATE_ADTICKETS_SHOW, false);
  }

  private setTouchable(touchable: boolean): void {
    this.body.touchable = touchable;
    this.m_btn_close.touchable = touchable;
  }

  private onClickClose(): void {
    const { guide } = features;
    if (guide?.IsInGuide && guide.curGuideSettingId === tutorial && guide.record.curStepId !== wayOut) return;
    this.clickClose();
  }
}

/** Background of the panel, with sky and grass. */
export class shopBgComp extends UI_shopBgComp {
  override init(): void {
    this.m_loader_sky.url = Global.ins.bgTextPathDir('BG', '.png');
    this.m_loader_grass.url = Global.ins.bgTextPathDir('BG-1', '.png');
  }
}
