import { UI_TaskDetailsPanel } from '@views/Task';
import { EnumFlyIcon } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { Point } from '../core/geometry';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { tweens } from '../engine/clock';
import { CommonManager, ItemManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { ScreenBanner } from '../ui/screen_banner';
import { ChapterManager } from './chapter_manager';
import { StarCounter } from './star_counter';
import type { TaskDetailsItemComp } from './task_details_item';
import { showTaskPicture } from './task_picture';

const rewardsInRow = 3;

/** Shows a task with its rewards. Here the player pays for the task, or goes to the board for more stars. */
export class TaskDetailsPanel extends inSafeArea(UI_TaskDetailsPanel) {
  private readonly banner = new ScreenBanner('TaskDetailsPanel');
  private _bean!: ChapterTaskRow;
  private _itemInfoArr: [id: number, count: number][] = [];
  /** Position of the star before it flies. */
  private startPoint!: Point;
  private flying = false;
  private stars!: StarCounter;

  override init(): void {
    const { m_comp_node: node } = this;
    this.stars = new StarCounter(this.m_btn_task);
    this.startPoint = { x: node.m_comp_star.x, y: node.m_comp_star.y };
    this.closeOnTap([node.m_btn_close, this.m_graph_bg], node);
    node.m_btn_finish.on('click', this, () => ChapterManager.ins.triggerTask(this._bean.id));
    node.m_btn_compose.on('click', this, this.onCompose);
    node.m_list_item.itemRenderer = (index: number, cell: TaskDetailsItemComp) => {
      const item = ItemManager.inst.createItemDataByIdAndNum(...this._itemInfoArr[index]!);
      if (item) cell.setData(item);
    };
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.MAIN_TASK_STAR_FLY, this, this.startStarFlyTran);
    ChapterManager.ins.checkChapterRed();
  }

  override setData(task: ChapterTaskRow): void {
    const { m_comp_node: node } = this;
    this._bean = task;
    this._itemInfoArr = CommonManager.ins.strToArr(task.rewards);
    showTaskPicture(node.m_comp_item, task);
    node.m_lab_title_1.text = LangManager.ins.getTextById('lang_chapter', ChapterManager.ins.chapterCfg.id);
    node.m_lang_taskName.text = LangManager.ins.getConfigById(task.name);
    node.m_ctrl_rewards.selectedIndex = this._itemInfoArr.length > rewardsInRow ? 1 : 0;
    node.m_list_item.numItems = this._itemInfoArr.length;
    this.initBtn();
  }

  override onOpen(): void {
    const { m_comp_node: node } = this;
    AnimationManager.ins.showInScaleEffect(node);
    this.banner.begin();
    this.stars.begin();
    showLanguage(node.m_btn_compose.getController('ctrl_lang')!);
    node.m_btn_compose.title = LangManager.ins.getTextById('lang_goGetIt');
    node.m_lab_rewardTips.text = LangManager.ins.getTextById('lang_reward');
  }

  /** Cancels the flight of a star if the screen closes. The task is then not paid. */
  override clearData(): void {
    const { m_comp_star: star, m_mc_btn: press, m_list_item: rewards } = this.m_comp_node;
    rewards.numItems = 0;
    tweens.clear(star);
    star.m_mc_star.stop();
    star.visible = false;
    press.stop();
    this.flying = false;
    this.touchable = true;
  }

  override onClose(): void {
    this.stars.end();
    this.banner.end();
    EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
  }

  /** Lets a star fly onto the button, and then runs `endHandler`. Ignored while a star is flying. */
  startStarFlyTran(cost: number, endHandler: () => void): void {
    if (this.flying) return;
    this.flying = true;
    this.touchable = false;
    const { m_comp_star: star, m_btn_finish: button } = this.m_comp_node;
    const icon = button.getChild('loader_item')!;
    this.stars.show(cost);
    star.setPosition(this.startPoint.x, this.startPoint.y);
    star.visible = true;
    star.m_icon.alpha = 1;
    const aim = { x: button.x + icon.x + (icon.width - star.width) / 2, y: button.y + icon.y + (icon.height - star.height) / 2 };
    AnimationManager.ins.startFlyTween(star, aim, () => this.onStarLanded(cost, endHandler), false);
  }

  private onStarLanded(cost: number, endHandler: () => void): void {
    const { m_comp_star: star, m_mc_btn: press } = this.m_comp_node;
    SoundManager.ins.playSound('star');
    star.m_mc_star.play(1, 0, () => {
      star.visible = false;
    });
    press.setHook('tips', () => this.showPaidStars(cost));
    press.play(1, 0, () => {
      this.touchable = true;
      this.flying = false;
      endHandler();
    });
  }

  private showPaidStars(cost: number): void {
    const { m_comp_node: node } = this;
    const { x, y, width, height } = node.m_btn_compose;
    const text = LangManager.ins.getTextById('lang_reduceStar', cost);
    AnimationManager.ins.flyTipsComp(EnumFlyIcon.Star, text, node.localToGlobal(x + width / 2, y + height / 4));
  }

  private initBtn(): void {
    const { m_comp_node: node } = this;
    const canPay = ChapterManager.ins.canPay(this._bean);
    node.m_ctrl_type.selectedIndex = canPay ? 1 : 0;
    node.m_btn_finish.getChild('lab_title_1')!.text = `x${this._bean.cost}`;
  }

  private onCompose(): void {
    PanelManager.ins.closePanel('TaskDetailsPanel', false);
    features.compose?.openComposePanel(1);
  }
}
