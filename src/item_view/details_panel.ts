import { UI_SynthesisDetailsPanel } from '@views/Main';
import { ComposeManager } from '../board';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import type { PropRow } from '../core/tables/item_config';
import { getFontSize } from '../core/text_layout';
import { ItemManager } from '../items';
import type { List } from '../toolkit';
import { AnimationManager } from '../ui/animation_manager';
import { type CommonItemComp, makesItems } from '../ui/cells/common_item_comp';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import type { DetailItemComp } from './detail_item';

const largestLetters = 26;
const perRow = 4;
const rowHeight = 120;
/** Distance between sections, and from the top of a heading to its list. */
const [sectionGap, headingHeight] = [50, 68];
/** Possible heights of the body. Longer content scrolls. */
const [low, middle, high] = [400, 660, 790];

/** Shows the chain of an item, its sources, and the items that it makes. Taps on these items show their details. */
export class SynthesisDetailsPanel extends UI_SynthesisDetailsPanel {
  private m_id = 0;
  private arr_chain: readonly PropRow[] = [];
  /** Ids of producers, or a single negative number: the negated id of an event. */
  private m_source: readonly number[] = [];
  private arr_create: readonly number[] = [];
  private readonly interval = 16;

  override init(): void {
    const { m_list_details: chain, m_list_source: sources, m_list_create: products, m_comp_source: event } = this.m_com_details;
    chain.itemRenderer = (index, cell: DetailItemComp) => this.onRenderDetails(index, cell);
    sources.itemRenderer = (index, cell: CommonItemComp) => this.onRenderSource(index, cell);
    products.itemRenderer = (index, cell: CommonItemComp) => cell.setData(ItemManager.inst.getItemByID(this.arr_create[index]!));
    this.closeOnTap([this.m_bth_close, this.m_graph_bg]);
    chain.on('clickItem', this, (_cell: DetailItemComp, index: number) => this.onListDetailsClick(index));
    sources.on('clickItem', this, (_cell: CommonItemComp, index: number) => this.setData(this.m_source[index]!));
    event.m_btn_go.on('click', this, this.onGoClick);
  }

  override setData(id: number): void {
    const items = ItemManager.inst;
    const item = items.getItemByID(id);
    this.m_id = id;
    this.m_lab_title_1.text = `${items.getNameById(id)}(${LangManager.ins.getTextById('lang_lv', item?.level ?? '')})`;
    void this.m_loader_item.setUrl(item?.url ?? '');
    this.m_img_mother.visible = makesItems(id);
    this.showDescription(items.getDesById(id));
    this.arr_chain = items.getChainById(id) ?? [];
    this.arr_create = [...items.getCreateById(id), ...items.getAutoCreateById(id)];
    this.m_source = items.getHighestLockedSourceById(id) ?? [];
    this.m_com_details.m_list_details.numItems = this.arr_chain.length;
    this.m_com_details.m_list_create.numItems = this.arr_create.length;
    this.showSources();
    this.resetListSize();
  }

  override onOpen(): void {
    const { m_com_create, m_com_source } = this.m_com_details;
    for (const it of [m_com_create, m_com_source, this.m_comp_clickBlack]) it.setLang();
    showLanguage(this.m_ctrl_lang);
    AnimationManager.ins.showInScaleEffect(this);
  }

  private showDescription(text: string): void {
    const { m_lab_describe: field } = this;
    field.fontSize = Math.min(Math.floor(getFontSize(text, field.width, field.height) ?? largestLetters), largestLetters);
    field.text = text;
  }

  private showSources(): void {
    const { m_comp_source: event, m_ctrl_sourceType: kind, m_list_source: list } = this.m_com_details;
    const [first = 0] = this.m_source;
    kind.selectedIndex = first < 0 ? 1 : 0;
    list.numItems = first < 0 ? 0 : this.m_source.length;
    if (first >= 0) return;
    event.m_lang_title.text = LangManager.ins.getTextById('lang_subTips', features.subsidiary?.getName(-first) ?? '');
    event.m_btn_go.title = LangManager.ins.getTextById('lang_go');
  }

  private onRenderDetails(index: number, cell: DetailItemComp): void {
    const { id } = this.arr_chain[index]!;
    const item = ItemManager.inst.getItemByID(id);
    const isShown = id === this.m_id;
    const isKnown = isShown || ItemManager.inst.getUnlockItemById(id);
    cell.setIndex(index + 1);
    cell.setSelect(isShown);
    cell.setIcon(isKnown && item ? item.url : '');
    cell.setUnlock(isKnown);
    if (item) cell.checkMother(item);
    cell.m_img_next.visible = (index + 1) % perRow > 0 && index + 1 < this.arr_chain.length;
  }

  private onRenderSource(index: number, cell: CommonItemComp): void {
    cell.setData(ItemManager.inst.getItemByID(this.m_source[index]!));
    cell.m_ctrl_details.selectedIndex = 1;
  }

  private onListDetailsClick(index: number): void {
    const { id } = this.arr_chain[index]!;
    if (id !== this.m_id && ItemManager.inst.getUnlockItemById(id)) this.setData(id);
  }

  /** Opens the list of events, which is only available from the main board. */
  private onGoClick(): void {
    if (ComposeManager.inst.inMainBoard()) {
      if (features.subsidiary?.getIntoSubType() === 2) {
        TipsManager.ins.showBuoyancyTips('lang_subTips6');
        return;
      }
      if (!PanelManager.ins.isShowing('SubsidiaryRewardPanel')) {
        PanelManager.ins.openPanel('top', 'SubsidiaryEventPanel', { panelData: ['cube'] });
      }
    }
    this.close();
  }

  private resetListSize(): void {
    const { m_list_details, m_com_source, m_list_source, m_comp_source, m_com_create, m_list_create } = this.m_com_details;
    const chainRows = rowsOf(this.arr_chain);
    m_list_details.height = this.heightOf(chainRows);
    let bottom = m_list_details.height;
    const place = (heading: typeof m_com_source, list: List, entries: readonly number[]): number => {
      const rows = rowsOf(entries);
      heading.visible = rows > 0;
      list.visible = rows > 0;
      list.height = rows ? this.heightOf(rows) : 1;
      heading.y = rows ? bottom + sectionGap : 0;
      list.y = rows ? heading.y + headingHeight : 0;
      if (rows) bottom = list.y + list.height;
      return rows;
    };
    const sourceRows = place(m_com_source, m_list_source, this.m_source);
    m_comp_source.y = m_list_source.y;
    const createRows = place(m_com_create, m_list_create, this.arr_create);
    this.setBodyHeight(bodyHeight(chainRows, sourceRows, createRows, this.m_source[0] === -1));
    this.m_com_details.scroller?.scrollTo(0, 0);
  }

  private heightOf(rows: number): number {
    return Math.max(rows * rowHeight + (rows - 1) * this.interval, 0);
  }

  /** Changes the height of the window together with its body, and centres it on the screen. */
  private setBodyHeight(height: number): void {
    this.height += height - this.m_com_details.height;
    this.onResize();
  }
}

function rowsOf(entries: readonly unknown[]): number {
  return Math.ceil(entries.length / perRow);
}

function bodyHeight(chain: number, sources: number, products: number, fromFirstEvent: boolean): number {
  if (!sources && !products) return low;
  if (sources && products) return high;
  if (Math.max(chain, sources, products) > 3 || fromFirstEvent) return high;
  return chain + sources + products <= 2 ? low : middle;
}
