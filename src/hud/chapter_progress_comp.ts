import { UI_MenuShowProGressComp, UI_TaskChapterRewardComp, type UI_TaskRewardItemComp } from '@views/Home';
import { ChapterManager } from '../chapters';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { timers, tweens } from '../engine/clock';
import { CommonManager, type ItemData, ItemManager } from '../items';
import { showLanguage } from '../ui/language_page';

const pause = 300;

/** The progress of the chapter, and its reward. */
export class MenuShowProGressComp extends UI_MenuShowProGressComp {
  override init(): void {
    this.m_comp_pro.on('click', this, () => ChapterManager.ins.openChpaterTaskPanel());
    this.m_comp_box.on('click', this, () => {
      if (this.m_ctrl_showReward.selectedIndex) this.hideReward();
      else this.m_ctrl_showReward.selectedIndex = 1;
    });
    for (const event of [EventType.CHANGE_CHAPTER_PRO, EventType.CHANGE_LANGUAGE])
      EventManager.ins.addNotice(event, this, this.updateReward);
    EventManager.ins.addNotice(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW, this, this.hideReward);
    this.updateReward();
  }

  initPro(): void {
    this.m_comp_pro.max = ChapterManager.ins.tasksCfg.length;
    this.m_comp_pro.value = this.done;
  }

  /** Animates the progress of the latest task, as soon as the camera has reached its target. */
  playTaskProTran(): void {
    if (ChapterManager.jumpTasking) {
      timers.frameOnce(1, this, this.playTaskProTran);
      return;
    }
    if (this.m_mc_showProGress.playing) return;
    const { m_comp_pro: bar, done } = this;
    this.initPro();
    bar.value = done - 1;
    this.m_mc_showProGress.play(1, 0, () => {
      const onComplete = (): void => {
        if (done >= bar.max) this.m_mc_box.play(1, 0, () => this.endTaskProTran());
        else timers.once(pause, this, this.endTaskProTran);
      };
      tweens.value(bar, done - 1, done, 1000, (value) => (bar.value = value), { ease: 'linear', onComplete });
    });
  }

  endTaskProTran(): void {
    timers.clear(this, this.endTaskProTran);
    timers.clear(this, this.playTaskProTran);
    tweens.clear(this.m_comp_pro);
    this.m_mc_showProGress.stop();
    this.m_mc_box.stop();
    this.m_comp_box.rotation = 0;
    this.initPro();
  }

  hideReward(): void {
    this.m_ctrl_showReward.selectedIndex = 0;
  }

  private get done(): number {
    return ChapterManager.ins.record.chapterTaskIdArr.length;
  }

  private updateReward(): void {
    this.m_comp_reward.setData(CommonManager.ins.strToArr(ChapterManager.ins.chapterCfg?.rewards ?? []));
  }
}

/** The rewards of the chapter. */
export class TaskChapterRewardComp extends UI_TaskChapterRewardComp {
  override setData(rewards: readonly (readonly [number, number])[]): void {
    const { m_list_reward: list } = this;
    const items = rewards.flatMap(([id, count]): ItemData | [] => ItemManager.inst.createItemDataByIdAndNum(id, count) ?? []);
    list.itemRenderer = (index: number, cell: UI_TaskRewardItemComp) => {
      const item = items[index]!;
      cell.m_comp_item.setData(item);
      cell.m_comp_item.setDetailsClick();
      showLanguage(cell.m_ctrl_lang);
      cell.m_lab_name.text = ItemManager.inst.getNameByStr(item.name);
      cell.m_lab_num.text = item.num > 1 ? `x${item.num}` : '';
    };
    list.numItems = items.length;
    list.width = 120 * items.length + 30 * Math.max(items.length - 1, 0);
    this.m_ctrl_type.selectedIndex = Math.max(items.length - 1, 0);
  }
}
