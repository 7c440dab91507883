import { UI_ClothBoxDetailsItem, UI_ClothBoxDetailsPanel } from '@views/Main';
import { LangManager } from '../core/lang_manager';
import { type ItemData, ItemManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import type { ItemView } from '../ui/item_view';
import { showLanguage } from '../ui/language_page';

/** Height of three whole rows, and height of longer lists. Those cut off the third row to show that there are more. */
const [threeRows, cutRows] = [744, 680];
/** Frames of the items in boxes of backgrounds and of effects, by the id of the box. */
const frames: Readonly<Record<number, number>> = { 900011: 5, 900012: 6 };

/** An item that the box may contain. */
export class ClothBoxDetailsItem extends UI_ClothBoxDetailsItem {
  override setData(item: ItemView): void {
    this.m_comp_item.setData(item);
  }

  setName(name: string): void {
    this.m_comp_item.setName(name);
  }

  /** Makes taps show how the cloth looks when it is worn. */
  setClothDetails(): void {
    this.m_comp_item.setClothPriview();
  }

  setBgAndEffectBg(page: number): void {
    this.m_comp_item.setBgAndEffectBg(page);
  }
}

/** Shows what a box of clothes may contain. */
export class ClothBoxDetailsPanel extends UI_ClothBoxDetailsPanel {
  private m_boxId = 0;
  private arr_showCloth: readonly number[] = [];

  override init(): void {
    this.m_list_item.itemRenderer = (index, cell: ClothBoxDetailsItem) => this.onRenderDetails(index, cell);
    this.closeOnTap([this.m_bth_close, this.m_loader_bg]);
  }

  override setData(box: ItemData): void {
    this.m_boxId = box.id;
    void this.m_loader_icon.setUrl(box.url);
    this.m_lang_preview.text = LangManager.ins.getTextById('lang_clothboxNote');
    this.m_lang_title.text = LangManager.ins.getConfigById(box.name);
    this.m_comp_clickBlack.setLang();
    showLanguage(this.m_ctrl_lang);
    this.arr_showCloth = box.bean_clo_box?.showcloth.map(Number) ?? [];
    this.m_list_item.numItems = this.arr_showCloth.length;
    this.m_list_item.scroller?.scrollTo(0, 0);
    const { contentHeight, height } = this.m_list_item;
    this.height += (contentHeight > threeRows ? cutRows : contentHeight) - height;
    this.onResize();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  private onRenderDetails(index: number, cell: ClothBoxDetailsItem): void {
    const item = ItemManager.inst.getItemByID(this.arr_showCloth[index]!);
    if (!item) return;
    cell.setData(item);
    cell.setName(ItemManager.inst.getNameByStr(item.name));
    cell.setClothDetails();
    cell.setBgAndEffectBg(frames[this.m_boxId] ?? 0);
  }
}
