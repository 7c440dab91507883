import { UI_CommonItemComp } from '@views/Common';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { ItemConfig } from '../../core/tables/item_config';
import type { ItemView } from '../item_view';
import { showLanguage } from '../language_page';
import { PanelManager } from '../panel_manager';

/** The first board item that can be a producer of goods. */
const firstProducer = 200_000;

/** What a tap shows of an item, by the table with its details. Other items have nothing to show. */
const details: Readonly<Record<string, (id: number) => void>> = {
  prop: (id) => PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [id] }),
  cloth: (id) => features.handbook?.priviewCloth(id),
  mapitem: (id) => void features.map?.priviewFurniture(id),
};

/** One item, wherever items are shown. Its owner writes the count and the name, and says what a tap does. */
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

  /** Taps show the details, and nothing else. Items without any are silent, too. */
  setDetailsClick(): void {
    this.sound = '';
    this.offAll('click');
    this.on('click', this, this.onClickItem);
  }

  /** A mark on items that have details. */
  setDetailsShow(): void {
    this.m_ctrl_details.selectedIndex = details[this.item?.table ?? ''] ? 1 : 0;
  }

  /** Taps show how a cloth looks when it is worn, and nothing else. */
  setClothPriview(): void {
    this.offAll('click');
    this.on('click', this, () => {
      if (this.item?.table === 'cloth') features.handbook?.priviewCloth(this.item.id);
    });
  }

  /** 5 for backgrounds, 6 for effects, 0 for all others. */
  setBgAndEffectBg(page: number): void {
    this.m_comp_ItemQuality.m_ctrl_quality.selectedIndex = page;
  }

  /** A mark on what makes other items. */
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

/** Whether it is a producer: what comes out of boxes doesn't count. */
export function makesItems(id: number): boolean {
  const row = id >= firstProducer ? ItemConfig.ins.getPropCfgById(id) : undefined;
  return Boolean(row?.create || row?.automatic);
}
