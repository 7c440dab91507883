import { UI_HeadFrameHomeItemComp, UI_HeadFrameHomePanel } from '@views/Loading';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import type { Component, Loader } from '../toolkit';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';

const fewestCells = 6;
const [owned, worn, missing, empty] = [0, 1, 2, 3];
const ofMonthlyCard = 1;

/** Lets the player choose the frame for the player's picture. */
export class HeadFrameHomePanel extends inSafeArea(UI_HeadFrameHomePanel) {
  private chosen = 0;

  override init(): void {
    const close = (): void => this.clickClose(true, true, true);
    this.m_graph_bg.on('click', this, close);
    this.m_btn_close.on('click', this, close);
    this.m_btn_save.on('click', this, () => {
      features.headFrames?.saveFrameChange(this.chosen);
      close();
    });
    this.m_btn_go.on('click', this, this.goToOffer);
    this.m_list_head.itemRenderer = (index: number, cell: HeadFrameHomeItemComp) => {
      const id = this.ids[index];
      cell.setData(id, (id ?? index) === this.chosen);
      cell.offAll('click');
      cell.on('click', this, this.choose, [id ?? index]);
    };
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_HEAD_FRAME_UI, this, this.begin);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.initText);
  }

  override onOpen(): void {
    this.part<Loader>('comp_head', 'loader_head').url = features.user?.getUserHead() ?? '';
    this.initText();
    this.begin();
    AnimationManager.ins.showInScaleEffect(this);
  }

  private get ids(): number[] {
    return Object.keys(features.headFrames?.allHeadFrameCfg ?? {}).map(Number);
  }

  private initText(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_txt_title.text = text('lang_frameTitle');
    this.m_btn_save.title = text('lang_confirm');
    this.m_btn_go.title = text('lang_goGetIt');
  }

  /** Selects the current frame. */
  private begin(): void {
    this.choose(features.headFrames?.CurFrameID ?? 0);
  }

  private choose(id: number): void {
    const { headFrames } = features;
    const isFrame = this.ids.includes(id);
    this.chosen = id;
    if (isFrame) void this.part<Loader>('comp_frame', 'loader_frame').setUrl(headFrames?.getFrameUrlById(id) ?? '');
    this.m_ctrl_showBtn.selectedIndex = isFrame ? 1 : 0;
    this.m_ctrl_btn.selectedIndex = headFrames?.checkCurHeadFrameHave(id) ? 0 : 1;
    this.m_list_head.numItems = Math.max(this.ids.length, fewestCells);
  }

  private goToOffer(): void {
    if (features.headFrames?.allHeadFrameCfg[this.chosen]?.type !== ofMonthlyCard) return;
    if (features.store?.checkMonthCardOpen()) PanelManager.ins.openPanel('top', 'MonthlyCardBuyPanel');
    else TipsManager.ins.showBuoyancyTips('lang_eventTips1', [LangManager.ins.getTextById('lang_monthlyTitle')]);
  }

  private part<Child extends Loader>(holder: string, name: string): Child {
    return (this.m_comp_head as Component).getChild<Component>(holder)!.getChild<Child>(name)!;
  }
}

/** Cell with a frame, or with an empty place for a future one. */
export class HeadFrameHomeItemComp extends UI_HeadFrameHomeItemComp {
  override setData(id: number | undefined, chosen: boolean): void {
    const { headFrames } = features;
    const isOwned = id !== undefined && headFrames?.checkCurHeadFrameHave(id);
    this.m_txt_tips.text = LangManager.ins.getTextById('lang_comingSoon');
    this.m_ctrl_chose.selectedIndex = chosen ? 1 : 0;
    this.m_ctrl_state.selectedIndex = id === undefined ? empty : id === headFrames?.CurFrameID ? worn : isOwned ? owned : missing;
    void this.m_loader_icon.setUrl((id !== undefined && headFrames?.getFrameUrlById(id)) || '');
  }
}
