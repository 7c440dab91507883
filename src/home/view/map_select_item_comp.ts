import { UI_MapSelectItemComp } from '@views/Home';
import { EnumDiamondType, EnumGoldCostType, EnumVideoType } from '../../core/analytics_enums';
import { MDebug } from '../../core/debug';
import { BUY_TYPE } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { CurrencyUseSource, ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';
import type { Selected } from '../furniture/furniture_changes';
import type { Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import { isOwned, type MapSelectItem, priceOf } from './map_select_item';

/** The choice that the player has confirmed. It stays the same while the payment is pending. */
interface Choice {
  look: Look;
  /** Index of the look in the slot's `itemIDArr`. */
  style: number;
  isTask: boolean;
  answer: Answer;
}

/** Called with whether the player has chosen a style. */
type Answer = (hasChosen: boolean) => void;

/** Pixels from the middle to the confirm button if there is also a cancel button. Otherwise, the confirm button is in the middle. */
const besideMiddle = 27;

/** Lets the player choose how a piece of furniture looks, and shows each style on the map. */
export class MapSelectItemComp extends UI_MapSelectItemComp {
  /** Looks of the available styles, in the order of the table. */
  readonly selectArr: Look[] = [];
  private _curTask = false;
  private _curCfg!: SlotRow;
  private _curSelectUrl: Look | undefined;
  private answer!: Answer;
  private paying = false;
  private readonly map = MapManager.inst;

  override init(): void {
    this.m_list_selectItem.virtual = true;
    this.m_list_selectItem.itemRenderer = (index: number, item: MapSelectItem) => this.itemRender(index, item);
    this.m_list_selectItem.on('clickItem', this, (item: MapSelectItem) => this.onClickItem(item));
    this.m_btn_save.on('click', this, () => void this.onSave());
    this.m_btn_close.on('click', this, () => this.answer(false));
  }

  /** `style` is the index of the style that is selected first; by default, the current one. If `isTask` is set, the player can't cancel. */
  override setData(slot: SlotRow, answer: Answer, isTask = false, style = -1): void {
    this._curCfg = slot;
    this._curTask = isTask;
    this.answer = answer;
    this.m_ctrl_must.selectedIndex = Number(isTask);
    this.m_btn_save.x = this.width / 2 + (isTask ? -this.m_btn_save.width / 2 : besideMiddle);
    const styles = this.head.itemIDArr ?? [];
    this.selectArr.splice(0, Number.POSITIVE_INFINITY, ...styles.filter((_, index) => canBeHad(slot, index)));
    this.highlight(slot.itemIDArr?.[style]);
    this.showTexts();
  }

  /** The slot that leads the group. It has the styles. */
  private get head(): SlotRow {
    return this.map.headOf(this._curCfg);
  }

  private highlight(wanted: Look | undefined): void {
    const { selectArr, m_list_selectItem: list } = this;
    const present = this.map.getChangeUI(this.map.curMapID, this.head.ui_name);
    const place = [wanted, present].map((look) => selectArr.indexOf(look ?? '')).find((index) => index >= 0) ?? 0;
    list.numItems = 0;
    list.numItems = selectArr.length;
    list.selectedIndex = place;
    list.scrollToItem(place);
    this._curSelectUrl = selectArr[place];
    this.m_btn_save.enabled = this._curSelectUrl !== undefined;
    if (this._curSelectUrl) this.onClickItem();
  }

  private showTexts(): void {
    const { ins: texts } = LangManager;
    this.m_txt_tips.text = texts.getTextById('lang_replaceFurTips');
    this.m_btn_close.m_lang_cancel.text = texts.getTextById('lang_cancel');
    for (const { m_ctrl_lang } of [this, this.m_btn_save]) showLanguage(m_ctrl_lang);
  }

  private itemRender(index: number, item: MapSelectItem): void {
    const look = this.selectArr[index]!;
    item.setData(look, this.head.id, this._curCfg.price && priceOf(this._curCfg, this.styleOf(look))?.text);
  }

  /** Shows a style on the map, and its price. */
  private onClickItem(item?: MapSelectItem): void {
    if (item) {
      if (item._itemUrl === this._curSelectUrl) return;
      this._curSelectUrl = item._itemUrl;
      this.map.delNewFurniture(item._itemUrl);
      item.hideNew();
    }
    const look = this._curSelectUrl!;
    EventManager.ins.emit(EventType.PREVIEW_SELECT_FURNITURE, this.selected(this._curCfg, look));
    this.showPrice(this.styleOf(look));
  }

  private showPrice(style: number): void {
    const { m_btn_save: button, _curCfg: slot } = this;
    const { ins: texts } = LangManager;
    const price = isOwned(slot, style) ? undefined : priceOf(slot, style);
    button.m_ctrl_type.selectedIndex = price?.type ?? 0;
    button.m_lang_goNow.text = texts.getTextById('lang_yes');
    if (price?.type === BUY_TYPE.VIODE) button.m_lab_title_1.text = texts.getTextById('lang_freeUnlock');
    if (price?.text) button.m_lab_title_3.text = `x${price.text}`;
  }

  /** Charges the price of the selected style, if there is one, and applies the style. */
  private async onSave(): Promise<void> {
    const { _curCfg: slot, _curSelectUrl: look, _curTask: isTask, answer } = this;
    if (!look || this.paying) return;
    const choice = { look, style: this.styleOf(look), isTask, answer };
    if (isOwned(slot, choice.style)) {
      this.commit(slot, choice);
      return;
    }
    this.paying = true;
    const paid = await this.pay(slot, choice);
    this.paying = false;
    if (!paid) return;
    // The player owns the style from now on, even if the game ends before the change is complete.
    this.map.addUnlockUI(slot.id, choice.style);
    this.commit(slot, choice);
    EventManager.ins.emit(EventType.FURNITURE_ADD_CLICK, [slot.ui_name]);
  }

  private async pay(slot: SlotRow, { style, isTask, answer }: Choice): Promise<boolean> {
    const { type = 0, amount = 0 } = priceOf(slot, style) ?? {};
    // An item that the player lacks can't be bought here.
    if (type > BUY_TYPE.GOLD) return false;
    const goToShop = (): void => {
      if (!isTask) answer(false);
    };
    const detail = type === BUY_TYPE.VIODE ? String(slot.id) : '';
    const { videoFurnitureBuy } = EnumVideoType;
    const source = CurrencyUseSource.furniture;
    const paid = await ItemManager.inst.BuyItemByTypeAndAmount(type, amount, goToShop, null, videoFurnitureBuy, detail, source);
    const { operation } = features;
    if (paid && type === BUY_TYPE.DIAMOND) operation?.setDiamondEvent(EnumDiamondType.BUYFURNITURE + slot.id, amount);
    if (paid && type === BUY_TYPE.GOLD) operation?.setGoldCostEvent(EnumGoldCostType.BUY_FURNITURE + slot.id, amount);
    return paid;
  }

  private commit(slot: SlotRow, { look, isTask, answer }: Choice): void {
    this.map.updateTaskUnlockUI(this.map.curMapID, slot.ui_name);
    if (isTask) EventManager.ins.emit(EventType.RESET_FURNITURE, true);
    for (const { ui_name } of [slot, ...this.map.membersOf(slot)]) delete MapManager.curSelectFurniture[ui_name];
    this.map.delNewFurniture(look);
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [...this.selected(slot, look), isTask]);
    answer(true);
  }

  private selected(slot: SlotRow, look: Look): Selected {
    const { ui_name, grid, gridArr, id } = this.map.headOf(slot);
    return [look, ui_name, grid, gridArr, id];
  }

  private styleOf(look: Look): number {
    const style = this._curCfg.itemIDArr?.indexOf(look) ?? -1;
    if (style < 0) MDebug.error(`${this._curCfg.ui_name} has no style ${look}`);
    return style;
  }
}

function canBeHad(slot: SlotRow, style: number): boolean {
  const price = priceOf(slot, style);
  return price !== undefined && (price.type !== 4 || ItemManager.inst.hasItemByID(price.amount));
}
