import {
  UI_BundlesPanel,
  UI_CardMonthly,
  UI_CardPass,
  UI_CardPiggy,
  UI_CardVipBag,
  UI_ECAdCardItem,
  UI_ECGrowItem,
  UI_NoCardItem,
} from '@views/Gift';
import type { MComponent } from '../../core/component';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { CoinManager } from '../../festivals';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { GrowManager } from '../grow';
import { GiftManager } from '../packs';

/** Components of all cards, in the order in which they are shown. */
const CardURL = {
  vip_bag: UI_CardVipBag.URL,
  monthly: UI_CardMonthly.URL,
  grow: UI_ECGrowItem.URL,
  AdSkip: UI_ECAdCardItem.URL,
  bpass: UI_CardPass.URL,
  cloth: UI_CardPass.URL,
  piggy: UI_CardPiggy.URL,
  noCard: UI_NoCardItem.URL,
} as const;
type Key = keyof typeof CardURL;

/** Number of cards below which another card announces coming offers. */
const full = 3;

/**
 * Panel of the long-term offers. Type 0 shows the exclusive offers: cards, coupons and the growth fund. Type 1 shows those of the park: the
 * battle pass, suits and the elf's bottle.
 */
export class BundlesPanel extends UI_BundlesPanel {
  /** Whether the card of the battle pass is in the list, so that a tutorial can point at it. */
  static BpassDrawComplete = false;
  private type = 0;

  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_BUNDLES, this, this.updateList);
  }

  override setData(type = 0): void {
    this.type = type;
  }

  override onUpdateData(type = 0): void {
    this.type = type;
    this.draw();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
    this.draw();
  }

  override onClose(): void {
    const { inst: festivals } = CoinManager;
    if (!festivals.guidePop) return;
    festivals.guidePop = false;
    festivals.openEventPanel();
  }

  override clearData(): void {
    this.clearCards();
    this.m_list_gift.numItems = 0;
    BundlesPanel.BpassDrawComplete = false;
  }

  private draw(): void {
    this.m_ctrl_type.selectedIndex = this.type;
    showLanguage(this.m_comp_title.m_ctrl_lang, this.m_comp_title1.m_ctrl_lang);
    this.m_comp_title.m_lab_title.text = LangManager.ins.getTextById('lang_bundlesTitle1');
    this.m_comp_title1.m_lab_title.text = LangManager.ins.getTextById('lang_bundlesTitle2');
    this.m_comp_clickBlack.setLang();
    this.updateList();
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  private updateList(): void {
    const keys = keysOf(this.type);
    this.clearCards();
    this.m_list_gift.itemProvider = (index) => CardURL[keys[index]!];
    this.m_list_gift.itemRenderer = (index, card) => (card as MComponent).setData(keys[index]);
    this.m_list_gift.numItems = keys.length;
    BundlesPanel.BpassDrawComplete = keys.includes('bpass');
  }

  private clearCards(): void {
    for (const card of this.m_list_gift.children) (card as MComponent).clearData();
  }
}

function keysOf(type: number): Key[] {
  const offered = new Set(type === 0 ? exclusive() : GiftManager.ins.getBundlesAliveBtnID());
  const keys = (Object.keys(CardURL) as Key[]).filter((key) => offered.has(key));
  return keys.length < full ? [...keys, 'noCard'] : keys;
}

function exclusive(): Key[] {
  return [
    ...(Global.openPurchase() ? ['vip_bag' as const] : []),
    'monthly',
    ...(GrowManager.ins.checkGrowAllGet() ? [] : ['grow' as const]),
    'AdSkip',
  ];
}
