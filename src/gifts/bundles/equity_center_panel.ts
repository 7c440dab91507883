import { UI_ECAdCardItem, UI_ECGrowItem, UI_ECOrderPackItem, UI_EquityCenterPanel } from '@views/Gift';
import type { MComponent } from '../../core/component';
import { EnumEquityCenterList } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../../ui/animation_manager';
import { GiftManager } from '../packs';

const cards: Readonly<Record<string, string>> = {
  [EnumEquityCenterList.orderpack]: UI_ECOrderPackItem.URL,
  [EnumEquityCenterList.adCardPack]: UI_ECAdCardItem.URL,
  [EnumEquityCenterList.grow]: UI_ECGrowItem.URL,
};

/** Distance from the last card to the text that explains how to close the panel. */
const belowCards = 22;

/** Panel of the offers that are available at the moment. */
export class EquityCenterPanel extends UI_EquityCenterPanel {
  override init(): void {
    this.m_list_item.itemRenderer = (_index, card) => (card as MComponent).setData();
    this.m_graph_bg.on('click', this, () => this.clickClose(true, true));
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_EQUITY_CENTER, this, this.update);
  }

  override onOpen(): void {
    this.m_lang_equityCenter.text = LangManager.ins.getTextById('lang_equityCenter');
    this.m_comp_clickBlack.setLang();
    this.update();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    this.clearCards();
    this.m_list_item.numItems = 0;
  }

  private update(): void {
    const { ins: gifts } = GiftManager;
    gifts.checkEquityPack();
    const ids = [...gifts.m_ids];
    this.clearCards();
    this.m_list_item.itemProvider = (index) => cards[ids[index]!] ?? '';
    this.m_list_item.numItems = ids.length;
    const last = this.m_list_item.children.at(-1);
    if (last) this.m_comp_clickBlack.y = this.m_list_item.y + last.y + last.height + belowCards;
  }

  private clearCards(): void {
    for (const card of this.m_list_item.children) (card as MComponent).clearData();
  }
}
