import { UI_NoticeLabelBtn, UI_NoticeNodeComp, UI_NoticePanel } from '@views/Notice';
import { EnumNoticeType } from '../core/enums';
import { EventManager, stopListening } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { activityOf } from './activities';

/** The notice board. Shows the current activities and leads to them. */
export class NoticePanel extends inSafeArea(UI_NoticePanel) {
  override init(): void {
    this.closeOnTap([this.m_comp_node.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.CHANGE_NOTICE_SHOW, this.m_comp_node, this.m_comp_node.changeUIByType);
    EventManager.ins.addNotice(EventType.UPDATE_NOTICE_UI, this.m_comp_node, this.m_comp_node.updateNoticeUI);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this.m_comp_node, this.m_comp_node.updateNoticeUI);
  }

  override removeEvents(): void {
    stopListening(this.m_comp_node);
  }

  override setData(types: readonly EnumNoticeType[], first?: EnumNoticeType): void {
    this.m_comp_node.setData(types, first);
  }

  override onUpdateData(types: readonly EnumNoticeType[], first?: EnumNoticeType): void {
    this.m_comp_node.setData(types, first);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    this.m_comp_node.m_comp_activity.clearData();
  }
}

/** Tabs of the notice board, and the page of the selected tab. */
export class NoticeNodeComp extends UI_NoticeNodeComp {
  private types: readonly EnumNoticeType[] = [];
  private chosen: EnumNoticeType | undefined;

  override init(): void {
    this.m_list_btn.itemRenderer = (index: number, tab: NoticeLabelBtn) => {
      const type = this.types[index]!;
      tab.setData(type, type === this.chosen, index < this.types.length - 1);
    };
    this.m_loader_click.on('click', this, () => {
      if (!this.chosen) return;
      SoundManager.ins.playSound('click');
      activityOf(this.chosen).open();
    });
  }

  override setData(types: readonly EnumNoticeType[], first?: EnumNoticeType): void {
    this.types = types;
    showLanguage(this.m_ctrl_lang);
    this.choose(first && types.includes(first) ? first : types[0]);
  }

  /** Updates the tabs after an activity has started or ended. */
  updateNoticeUI(): void {
    this.setData((features.store?.getNoticeType() ?? []) as readonly EnumNoticeType[]);
  }

  changeUIByType(type: EnumNoticeType): void {
    if (type !== this.chosen && this.types.includes(type)) this.choose(type);
  }

  private choose(type: EnumNoticeType | undefined): void {
    this.chosen = type;
    this.m_list_btn.numItems = this.types.length > 1 ? this.types.length : 0;
    if (type === undefined) return;
    this.m_ctrl_type.selectedIndex = Number(type);
    if (type === EnumNoticeType.notice) this.welcome();
    else this.m_comp_activity.setData(type);
  }

  /** Shows the general page, which is not about an activity. */
  private welcome(): void {
    this.m_comp_notice.m_lang_notice.text = LangManager.ins.getTextById('lang_notice');
    this.m_comp_notice.m_comp_noticeDes.m_lang_notice_1.text = LangManager.ins.getConfigById('lang_notice_1');
  }
}

export class NoticeLabelBtn extends UI_NoticeLabelBtn {
  private type: EnumNoticeType = EnumNoticeType.notice;

  override init(): void {
    this.on('click', this, () => EventManager.ins.emit(EventType.CHANGE_NOTICE_SHOW, this.type));
  }

  /** `joined` connects the tab to the next one. */
  override setData(type: EnumNoticeType, chosen: boolean, joined: boolean): void {
    this.type = type;
    showLanguage(this.m_ctrl_lang);
    this.m_txt_title.text = this.m_txt_title1.text = activityOf(type).name();
    this.m_ctrl_chose.selectedIndex = chosen ? 1 : 0;
    this.m_ctrl_concat.selectedIndex = joined ? 1 : 0;
  }
}
