import { UI_TaskNodeComp } from '@views/Task';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import type { ChapterRow } from '../core/tables/chapter_config';
import { CommonManager } from '../items';
import { showLanguage } from '../ui/language_page';
import { ChapterManager } from './chapter_manager';

export type ScreenType = 0 | 1 | 2;

/** Pixels above, between and below the rows. */
const [top, gap, margin] = [380, 22, 48];
const roomForButton = 186;

/** Window of the task screen, with the chapter and its tasks. Without open tasks, a button leads on. */
export class TaskNodeComp extends UI_TaskNodeComp {
  private _type: ScreenType = 0;
  private _taskFinish = false;
  private _chapterCfg!: ChapterRow;
  private _rewardShow = false;

  override init(): void {
    this.m_btn_get.setFirstScale(this.m_btn_get.scaleX);
    this.m_slider_task.max = 100;
    this.showProgress(100);
    for (const part of [this.m_comp_task, this.m_comp_Tips]) part.on('resize', this, this.stack);
  }

  override setData(type: ScreenType, taskFinish: boolean): void {
    this._type = type;
    this._taskFinish = taskFinish;
    this._chapterCfg = shownChapter(type);
    const { id, name, describe, rewards } = this._chapterCfg;
    const { record, tasksCfg } = ChapterManager.ins;
    showLanguage(this.m_ctrl_lang);
    this.m_comp_reward.setData(CommonManager.ins.strToArr(rewards));
    this.m_lab_title_1.text = LangManager.ins.getTextById('lang_chapter', id);
    this.m_lang_chapterName.text = LangManager.ins.getConfigById(name);
    this.m_lab_des.text = LangManager.ins.getConfigById(describe);
    this.showProgress(Math.floor((record.chapterTaskIdArr.length * 100) / tasksCfg.length));
    this.m_loader_box.on('click', this, this.onBox);
    if (this.hasTasks) {
      this.m_comp_task.setData();
      this.m_comp_Tips.setData();
    }
    this.stack();
  }

  override clearData(): void {
    this.m_loader_box.off('click', this, this.onBox);
    this.hideChapterReward();
    this.m_comp_reward.clearData();
    this.m_comp_task.clearData();
  }

  setClothTipsShow(isClothOpen: boolean): void {
    this.m_ctrl_showCloth.selectedIndex = isClothOpen ? 1 : 0;
  }

  showChapterReward(): void {
    this._rewardShow = true;
    this.stack();
  }

  hideChapterReward(): void {
    this._rewardShow = false;
    this.stack();
  }

  private get hasTasks(): boolean {
    return this._type === 0 && !this._taskFinish;
  }

  private onBox(): void {
    SoundManager.ins.playSound('click');
    if (this._rewardShow) this.hideChapterReward();
    else this.showChapterReward();
  }

  private showProgress(percent: number): void {
    this.m_slider_task.value = percent;
    this.m_label_progress.text = `${percent}%`;
  }

  /** Arranges the visible parts, and adjusts the height of the window. The unfolded reward replaces the other ways to get stars. */
  private stack(): void {
    const { m_comp_reward: reward, m_comp_task: tasks, m_comp_Tips: jumps } = this;
    let y = top;
    reward.visible = this._rewardShow;
    if (this._rewardShow) y += reward.height + gap;
    if (!this.hasTasks) {
      this.height = y + roomForButton;
      return;
    }
    tasks.y = y;
    y += tasks.height;
    jumps.visible = jumps.count > 0 && !this._rewardShow;
    jumps.y = y + gap;
    if (jumps.visible) y += gap + jumps.height;
    this.height = y + margin;
  }
}

/** Returns the current chapter, or the next one if the current one is completed and there is another. */
function shownChapter(type: ScreenType): ChapterRow {
  const { chapterCfg } = ChapterManager.ins;
  return (type !== 0 && ChapterManager.ins.getMainChapterCfgById(chapterCfg.id + 1)) || chapterCfg;
}
