import { UI_LuckyDrawPanel } from '@views/LuckyDraw';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { formatMilliseconds12 } from '../core/format';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { serverTime } from '../core/server_time';
import { SoundManager } from '../core/sound_manager';
import { ItemManager } from '../items';
import { onWholeStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import type { CardRewardData } from './cards';
import { LuckyDrawManager } from './lucky_draw_manager';

/** Furniture that stands beside the singer, by pool. */
const furniture: Readonly<Record<number, number>> = { 1: 700434, 2: 700438, 4: 700482, 5: 700539, 6: 700516 };

/** Panel of the lucky draw. Shows the best rewards and the remaining time, and has buttons for one draw and for ten. */
export class LuckyDrawPanel extends onWholeStage(UI_LuckyDrawPanel) {
  private shownPool: number | undefined;

  override init(): void {
    const draw = LuckyDrawManager.ins;
    this.m_comp_draw1.initType(0);
    this.m_comp_draw2.initType(1);
    this.m_btn_close.on('click', this, () => this.clickClose(false));
    this.m_btn_explain.on('click', this, () =>
      PanelManager.ins.openPanel('top', 'monthlyCardExplainPanel', {
        panelData: ['lang_drawCardExplainTitle', 'lang_drawCardExplainTips'],
      }),
    );
    this.m_comp_preview.m_loader_more.on('click', this, () => draw.openLuckyDrawPrivewUI());
    this.m_mc_draw.setHook('lab_start', () => EventManager.ins.emit(EventType.LUCKY_DRAW_START_SHOW_REWARD));
  }

  override onResize(): void {
    super.onResize();
    // The currencies above the title are below the notch, too.
    this.m_group_title.y = Global.ins.safeY;
    this.m_comp_preview.m_comp_show.fitStage();
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.START_LUCKY_DRAW, this, this.startDrawCard);
    EventManager.ins.addNotice(EventType.LUCKY_DRAW_SKIP_MC, this, this.skipMc);
    EventManager.ins.addNotice(EventType.CHECK_LUCKY_DRAW_VIDEO_TIMES, this.m_comp_draw1, this.m_comp_draw1.initCostTips);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.initText);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override removeEvents(): void {
    EventManager.ins.removeNotice(EventType.CHECK_LUCKY_DRAW_VIDEO_TIMES, this.m_comp_draw1, this.m_comp_draw1.initCostTips);
  }

  override onOpen(): void {
    const draw = LuckyDrawManager.ins;
    // The pool can end while a reward is shown in the house.
    if (!draw.curCardPoolCfg) {
      this.close();
      return;
    }
    if (this.shownPool !== draw.curCardPoolID) this.showPool(draw.curCardPoolID!);
    SoundManager.ins.PlayMusic('mainbgm');
    this.initText();
    this.updateTime();
    this.m_comp_draw1.initCostTips();
    this.m_comp_preview.m_comp_show.updateShowItem();
  }

  override clearData(): void {
    this.rewardUIClose();
  }

  override onClose(): void {
    SoundManager.ins.playGameMusic();
    LuckyDrawManager.ins.closeUICheck();
  }

  private showPool(pool: number): void {
    const { m_ctrl_pool: page, m_loader_balloon: balloon, m_loader_model: model } = this.m_comp_record.m_comp_model;
    this.shownPool = pool;
    for (const button of [this.m_comp_draw1, this.m_comp_draw2]) button.updateCostInfo();
    model.url = LuckyDrawManager.ins.getCurCardPoolModelPic();
    page.selectedIndex = pool - 1;
    void balloon.setUrl(ItemManager.inst.getItemByID(furniture[pool] ?? 0)?.getFurUrl() ?? '');
  }

  private initText(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_txt_title.text = LuckyDrawManager.ins.getCurCardPoolName();
    this.m_txt_timeTips.text = `${text('lang_chargeRemain')}:`;
    this.m_txt_tips.text = text('lang_drawCardTips');
    this.m_txt_tips1.text = text('lang_drawCardTips1');
    this.m_comp_preview.m_txt_more.text = text('lang_lookMore');
    for (const button of [this.m_comp_draw1, this.m_comp_draw2]) button.initText();
  }

  private updateTime(): void {
    const left = LuckyDrawManager.ins.getCurCardPoolEndTime() - serverTime();
    this.m_txt_time.text = left > 0 ? formatMilliseconds12(left) : '00:00:00';
  }

  private startDrawCard(cards: readonly CardRewardData[]): void {
    this.m_loader_noClick.visible = true;
    PanelManager.ins.openPanel('top1', 'LuckyDrawRewardPanel', { panelData: [cards], onCloseHandler: () => this.rewardUIClose() });
    this.m_mc_start.play(1, 0, () => {
      this.m_mc_loop.play(-1);
      this.m_mc_draw.play();
    });
  }

  private skipMc(): void {
    SoundManager.ins.stopSound('cardstart');
    this.m_mc_start.stop();
    if (!this.m_mc_loop.playing) this.m_mc_loop.play(-1);
    this.m_mc_draw.stop();
    this.m_graph_bg2.alpha = 1;
  }

  private rewardUIClose(): void {
    if (!this.m_loader_noClick.visible) return;
    this.m_loader_noClick.visible = false;
    SoundManager.ins.PlayMusic('mainbgm');
    for (const motion of [this.m_mc_start, this.m_mc_draw, this.m_mc_loop]) motion.stop();
    this.m_graph_bg2.alpha = 0;
    for (const part of [this.m_btn_close, this.m_comp_preview, this.m_group_drawCard, this.m_group_title]) part.alpha = 1;
  }
}
