import { UI_CommonItemComp } from '@views/Common';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { ItemConfig } from '../../core/tables/item_config';
import type { ItemView } from '../item_view';
import { showLanguage } from '../language_page';
import { PanelManager } from '../panel_manager';

/** Lowest id of the board items that can be producers of goods. */
const firstProducer = 200_000;

/** Functions that show the details of an item, by the table with these details. Other items have no details. */
const details: Readonly<Record<string, (id: number) => void>> = {
  prop: (id) => PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [id] }),
  cloth: (id) => features.handbook?.priviewCloth(id),
  mapitem: (id) => void features.map?.priviewFurniture(id),
};

/** Shows one item. The owner of the cell sets the count, the name and the effect of a tap. */
export class CommonItemComp extends UI_CommonItemComp {
  private item: ItemView | undefined;

  override setData(item?: ItemView | null): void {
    this.item = item ?? undefined;
    if (item) void this.m_loader_item.setUrl(item.url);
    else this.m_loader_item.url = '';
  }

  setName(text?: string): void {
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_showName.selectedIndex = text ? 1 : 0;
    if (text) this.m_lab_name.text = text;
  }

  setNum(text?: string): void {
    this.m_txt_index.text = text ?? '';
  }

  /** Makes taps show the item's details, instead of any earlier effect. Items without details also make no sound. */
  setDetailsClick(): void {
    this.sound = '';
    this.offAll('click');
    this.on('click', this, this.onClickItem);
  }

  /** Shows a mark on items that have details. */
  setDetailsShow(): void {
    this.m_ctrl_details.selectedIndex = details[this.item?.table ?? ''] ? 1 : 0;
  }

  /** Makes taps show how clothes look when they are worn, instead of any earlier effect. */
  setClothPriview(): void {
    this.offAll('click');
    this.on('click', this, () => {
      if (this.item?.table === 'cloth') features.handbook?.priviewCloth(this.item.id);
    });
  }

  /** `page` is 5 for backgrounds, 6 for effects and 0 for all other items. */
  setBgAndEffectBg(page: number): void {
    this.m_comp_ItemQuality.m_ctrl_quality.selectedIndex = page;
  }

  /** Shows a mark on producers. */
  checkMother({ id }: Pick<ItemView, 'id'>): void {
    this.m_ctrl_mother.selectedIndex = makesItems(id) ? 1 : 0;
  }

  onClickItem(): void {
    const show = details[this.item?.table ?? ''];
    if (!this.item || !show) return;
    SoundManager.ins.playSound('click');
    show(this.item.id);
  }
}

/** Returns whether an item is a producer. Boxes don't count. */
export function makesItems(id: number): boolean {
  const row = id >= firstProducer ? ItemConfig.ins.getPropCfgById(id) : undefined;
  return Boolean(row?.create || row?.automatic);
}
