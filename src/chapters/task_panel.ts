import { UI_TaskPanel } from '@views/Task';
import { EnumRedTip } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { RedDotManager } from '../core/red_dots';
import { AnimationManager } from '../ui/animation_manager';
import { fillSafeArea } from '../ui/full_screen';
import { ChapterManager } from './chapter_manager';
import { StarCounter } from './star_counter';
import type { ScreenType } from './task_node';

/** Text ids of the bottom button, by the type of the screen. */
const buttonTexts = ['lang_completeChapter', 'lang_newChapter2', 'lang_concernUs'] as const;

/** Shows the current chapter with its tasks. When all are done, a button leads on. */
export class TaskPanel extends UI_TaskPanel {
  /** Type of the screen when it was opened. It doesn't change until the screen closes. */
  private _type: ScreenType = 0;
  private stars!: StarCounter;

  override init(): void {
    this.stars = new StarCounter(this.m_btn_task);
    this.closeOnTap([this.m_comp_node.m_bth_close, this.m_graph_bg], this.m_comp_node);
    this.m_comp_node.m_btn_get.on('click', this, this.onGetChapterReward);
    this.m_comp_node.on('resize', this, this.centre);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_TASK_TYPE, this, this.setType);
  }

  override onResize(): void {
    fillSafeArea(this);
    this.centre();
  }

  override setData(showChapterReward = false): void {
    this._type = ChapterManager.ins.checkTaskType();
    this.setType();
    if (showChapterReward) this.m_comp_node.showChapterReward();
  }

  override onUpdateData(): void {
    this.setType();
  }

  override onOpen(): void {
    this.m_comp_node.setClothTipsShow(ChapterManager.ins.isClothOpen());
    RedDotManager.ins.setStateByType(EnumRedTip.ChapterTask, ChapterManager.ins.checkChapterRed(false));
    this.stars.begin();
    this.m_mc_setTaskBig.play();
    AnimationManager.ins.showInScaleEffect(this.m_comp_node);
    this.m_comp_node.m_btn_get.title = LangManager.ins.getTextById(buttonTexts[this._type]);
  }

  override clearData(): void {
    this.m_comp_node.clearData();
  }

  override onClose(): void {
    this.stars.end();
    this.m_mc_setTaskBig.stop();
    this.m_btn_task.alpha = 0;
  }

  private setType(): void {
    const taskFinish = ChapterManager.ins.checkChapterFinish();
    this.m_comp_node.clearData();
    this.m_ctrl_state.selectedIndex = this._type + (this._type > 0 || taskFinish ? 1 : 0);
    this.m_comp_node.setData(this._type, taskFinish);
  }

  private onGetChapterReward(): void {
    if (this._type === 0) ChapterManager.ins.getChapterReward();
    else if (this._type === 1) void ChapterManager.ins.openNewChapter();
    else features.sdk?.openService();
  }

  /** Centres the window, and puts the star counter on its corner. */
  private centre(): void {
    const { m_comp_node: node, m_btn_task: counter } = this;
    node.setPosition((this.width - node.width) / 2, (this.height - node.height) / 2 + 20);
    counter.setPosition(node.x - 18, node.y - 84);
  }
}
