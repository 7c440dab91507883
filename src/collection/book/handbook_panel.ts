import { UI_HandbookPanel } from '@views/Handbook';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import type { List } from '../../toolkit';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { HandbookManager } from '../handbook_manager';
import type { HandbookItem, ItemButton } from './entries';

/** Part of the book that a tab opens. */
interface Chapter {
  title: string;
  list: List;
  ids(): readonly (number | string)[];
  isRed(): boolean;
}

/** Events after which the open list shows its entries again. */
const changes = [
  EventType.UPDATE_HANDBOOK_RED,
  EventType.UPDATE_HANDBOOK_CLOTH_LIST,
  EventType.CHECK_HANDBOOK_ROLE_RED,
  EventType.CHECK_HANDBOOK_SUIT_RED,
];

/** Shows the collection book: items, characters and suits. */
export class HandbookPanel extends UI_HandbookPanel {
  private chapters!: readonly Chapter[];
  private ids: readonly (number | string)[] = [];

  override init(): void {
    const book = HandbookManager.ins;
    this.chapters = [
      { title: 'lang_prop', list: this.m_list_hb, ids: () => book.getItemList(), isRed: () => book.checkAllItemRed() },
      { title: 'lang_role', list: this.m_list_role, ids: () => book.getAllRole(), isRed: () => book.checkAllRoleRed() },
      { title: 'lang_cloth', list: this.m_list_cloth, ids: () => book.getAllSuitId(), isRed: () => book.checkAllSuitRed() },
    ];
    for (const { list } of this.chapters) list.itemRenderer = (index, entry) => entry.setData(this.ids[index]);
    this.m_list_button.itemRenderer = (index, button: ItemButton) => {
      button.updateLang(this.chapters[index]!.title);
      button.showRed(this.chapters[index]!.isRed());
    };
    this.m_list_hb.on('clickItem', this, (_entry: HandbookItem, index: number) => this.openSeries(index));
    this.m_list_button.on('clickItem', this, (_button: ItemButton, index: number) => {
      if (index !== this.m_ctrl_type.selectedIndex) this.turnTo(index);
    });
    this.leaveOnTap(this.m_btn_back);
  }

  override addEvents(): void {
    for (const event of changes) EventManager.ins.addNotice(event, this, this.refresh);
    EventManager.ins.addNotice(EventType.UPDATE_HANDBOOK_BUTTON_RED, this, this.refreshButtons);
  }

  override setData(_fromMenu = true, chapter = 0): void {
    this.turnTo(chapter);
    this.m_list_button.selectedIndex = chapter;
    this.refreshButtons();
    this.updateLang();
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_img_bg);
  }

  private turnTo(index: number): void {
    const { ids, list } = this.chapters[index]!;
    this.m_ctrl_type.selectedIndex = index;
    this.ids = ids();
    list.numItems = this.ids.length;
    list.scroller?.scrollTo(0, 0);
  }

  private refresh(): void {
    this.chapters[this.m_ctrl_type.selectedIndex]!.list.refresh();
  }

  private refreshButtons(): void {
    this.m_list_button.numItems = this.chapters.length;
  }

  private openSeries(index: number): void {
    PanelManager.ins.openPanel('top', 'HandbookDetailsPanel', { panelData: [this.ids[index]] }, true);
  }

  private updateLang(): void {
    const book = HandbookManager.ins;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    book.countFound();
    showLanguage(this.m_ctrl_lang);
    this.m_lang_prop.text = text('lang_prop');
    this.m_lang_role.text = text('lang_role');
    this.m_lang_cloth.text = text('lang_clothing');
    this.m_lang_unlockedChain.text = text('lang_unlockedChain');
    this.m_txt_unlockedChain.text = book.unlockedChain;
    this.m_lang_unlockedItem.text = text('lang_unlockedItem');
    this.m_txt_unlockedItem.text = book.unlockedItem;
    this.m_lang_clothProgress.text = text('lang_collectProgress');
    this.m_txt_clothProgress.text = book.getSuitProgress().join('/');
  }
}
