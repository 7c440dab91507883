import { UI_BuyBagVipPanel, type UI_VipBagSlot } from '@views/Compose';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';
import { Model } from '../../wardrobe/model';
import { RoleManager } from '../../wardrobe/role_manager';
import { CardType } from './bag_config';
import { BagManager } from './bag_manager';

/** Rewards of the card: the item whose picture is shown, and the text. */
const gifts: readonly (readonly [item: number, name: string])[] = [
  [2, 'X50'],
  [3, 'X100'],
  [600003, 'lang_box_04'],
  [600004, 'lang_box_05'],
];
/** Character who is shown beside the offer. */
const seller = 'mike';
/** Scale of the character, and distance from the lower edge of the character's area down to the feet. */
const [roleScale, belowEdge] = [1.1, 320];

/** Offers the trial card for one day, which can be bought once. */
export class BuyBagVipPanel extends UI_BuyBagVipPanel {
  private role: Model | undefined;

  override init(): void {
    this.m_list_item.itemRenderer = (index, row: UI_VipBagSlot) => this.onRenderItem(index, row);
    this.m_btn_buy.on('click', this, () => void this.onBuy());
    this.m_btn_close.on('click', this, () => this.clickClose());
  }

  override setData(): void {
    const { trialCfg } = BagManager.inst;
    this.m_btn_buy.m_lang_goNow.text = trialCfg ? LangManager.ins.getPriceStr(trialCfg.price, trialCfg.purchaseID) : '';
    this.m_list_item.numItems = BagManager.inst.getTrialContent().length;
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_cLang);
    this.m_lab_title.text = text('lang_box_02');
    this.m_txt_title.text = text('lang_box_03');
    this.m_comp_once.getChild('lab_txt')!.text = text('lang_box_01');
    void this.showRole();
  }

  override onClose(): void {
    this.role?.Destroy();
    this.role = undefined;
  }

  private onRenderItem(index: number, row: UI_VipBagSlot): void {
    const [item, name] = gifts[index]!;
    showLanguage(row.m_cLang);
    row.m_txt_name.text = LangManager.ins.getTextById(name);
    row.m_txt_num.text = '';
    void row.m_loader_icon.setUrl(ItemManager.inst.getItemUrlById(item));
  }

  private async onBuy(): Promise<void> {
    if (!(await BagManager.inst.BuyVipSlot(CardType.trial))) return;
    EventManager.ins.emit(EventType.UPDATE_MENU_LIST2);
    this.close();
  }

  private async showRole(): Promise<void> {
    const role = new Model(true);
    this.role = role;
    const isHere = await role.Load(RoleManager.inst.getRoleUrlByID(seller));
    if (!isHere || this.role !== role) return;
    const { m_comp_role: place } = this;
    role.setScale(roleScale, roleScale);
    role.Pos(place.width / 2, place.height + belowEdge);
    role.Attach(place.node);
    void role.PlayAnimation('impression_happy', true, -1);
  }
}
