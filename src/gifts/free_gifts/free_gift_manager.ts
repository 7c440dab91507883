import { ChapterManager } from '../../chapters';
import { MDebug } from '../../core/debug';
import { EnumFreeTaskType, EnumStoreGoods } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { DataManager } from '../../core/records';
import type { VideoTaskRow } from '../../core/tables/reward_rows';
import { rowsOf } from '../../core/tables/rows';
import { CommonManager, CurrencyAddSource, ItemManager, onRenewal, payReward } from '../../items';
import { StoreManager } from '../../store/shop';
import { PanelManager } from '../../ui/panel_manager';
import { FreeGiftConfig } from './free_gift_config';
import type { FreeGiftRecord } from './free_gift_record';
import './free_gift_record';

/** Sections of the shop that offer the videos of each task. */
const sections: Readonly<Partial<Record<EnumFreeTaskType, EnumStoreGoods>>> = {
  [EnumFreeTaskType.shopGold]: EnumStoreGoods.Gold,
  [EnumFreeTaskType.shopGem]: EnumStoreGoods.Diamond,
  [EnumFreeTaskType.shopSpeical]: EnumStoreGoods.Special,
  [EnumFreeTaskType.shopEnergyBall]: EnumStoreGoods.Daily,
};

const emit = (event: string): void => EventManager.ins.emit(event);

/** Counts the videos of the day for each task. The total number earns three rewards. */
export class FreeGiftManager {
  private static made: FreeGiftManager | undefined;

  static get ins(): FreeGiftManager {
    FreeGiftManager.made ??= new FreeGiftManager();
    return FreeGiftManager.made;
  }

  /** Task that unlocks the video tasks, as "chapter_task". */
  readonly openMainTask = '1_4';
  readonly record = DataManager.inst.getDataRecorde<FreeGiftRecord>('local_freegift');
  /** Whether a hand points at the video of the task from which the player has come. The next tap hides the hand. */
  jumpGuide = false;
  /** Section of the shop that offers this video, or undefined if it is not in the shop. */
  jumpShopGoods: EnumStoreGoods | undefined;
  private wasOpen = false;

  private constructor() {
    this.fill();
    onRenewal('local_freegift', this, this.fill);
    this.wasOpen = this.checkFreeGiftOpen();
  }

  // Availability

  checkFreeGiftOpen(): boolean {
    return ChapterManager.ins.checkChpaterTaskHasFinishByStr(this.openMainTask);
  }

  /** Runs when a task of a chapter is done. Updates the red dots if the video tasks are now unlocked. */
  triggerFreeGiftOpen(): void {
    const isOpen = this.checkFreeGiftOpen();
    if (isOpen && !this.wasOpen) emit(EventType.CHECK_BUNDLES_RED);
    this.wasOpen = isOpen;
  }

  openFreeGiftUI(): void {
    if (this.record.dailyRed) {
      this.record.dailyRed = false;
      emit(EventType.UPDATE_MENU_FREE_GIFT_RED);
    }
    PanelManager.ins.openPanel('top', 'VideoTaskPanel');
  }

  checkFreeGiftRed(): boolean {
    return this.checkFreeGiftOpen() && (this.record.dailyRed || this.aims.some((aim) => this.getMainAimStateByMainId(aim) === 1));
  }

  // Tasks

  get tasks(): VideoTaskRow[] {
    return rowsOf(FreeGiftConfig.ins.taskCfg);
  }

  addTaskPro(type: EnumFreeTaskType, num = 1): void {
    this.record.dailyTaskTypePro[type] = this.getTaskPro(type) + num;
    this.updateTaskUI();
  }

  getTaskPro(type: EnumFreeTaskType): number {
    return this.record.dailyTaskTypePro[type] ?? 0;
  }

  getTaskTypeAimNum(type: EnumFreeTaskType): number {
    return FreeGiftConfig.ins.taskTypeCfg[type]?.aim ?? 0;
  }

  checkTaskFinishByType(type: EnumFreeTaskType): boolean {
    return this.getTaskPro(type) >= this.getTaskTypeAimNum(type);
  }

  getTaskTypeDes(type: EnumFreeTaskType): string {
    return LangManager.ins.getConfigById(FreeGiftConfig.ins.taskTypeCfg[type]?.des ?? '');
  }

  getTaskTypeIconUrl(type: EnumFreeTaskType): Promise<string> {
    return ItemManager.inst.getItemUrlById(Number(FreeGiftConfig.ins.taskTypeCfg[type]?.icon));
  }

  /** Returns the number of all videos watched today. */
  getCurVideoTimes(): number {
    return Object.values(this.record.dailyTaskTypePro).reduce((sum, count) => sum + (Number.isFinite(count) ? count : 0), 0);
  }

  // Rewards

  get aims(): number[] {
    return Object.keys(FreeGiftConfig.ins.aimCfg).map(Number);
  }

  get mainAniMax(): number {
    return this.getMainTaskAimNumByMainId(this.aims.at(-1) ?? 0);
  }

  /** Returns the number of videos that a reward takes. */
  getMainTaskAimNumByMainId(aim: number): number {
    return FreeGiftConfig.ins.aimCfg[aim]?.aim ?? 0;
  }

  getMainAimRewardOf(aim: number): [item: number, count: number] | undefined {
    const { reward } = FreeGiftConfig.ins.aimCfg[aim] ?? {};
    return reward ? CommonManager.ins.strToArr([reward])[0] : undefined;
  }

  /** Returns 0 while videos are missing, 1 if the reward can be claimed, and 2 if it was claimed. */
  getMainAimStateByMainId(aim: number): 0 | 1 | 2 {
    if (this.record.dailyMainTaskGet[aim]) return 2;
    return this.getCurVideoTimes() >= this.getMainTaskAimNumByMainId(aim) ? 1 : 0;
  }

  getMainAimReward(aim: number): void {
    const reward = this.getMainAimRewardOf(aim);
    if (!reward || this.getMainAimStateByMainId(aim) !== 1) {
      MDebug.log(`the reward ${aim} for videos can't be claimed now`);
      return;
    }
    this.record.dailyMainTaskGet[aim] = 1;
    payReward([reward], { source: CurrencyAddSource.freeTask });
    this.updateTaskUI();
  }

  // Opening the place that offers a task's videos

  jumpVideoUIByType(type: EnumFreeTaskType): void {
    const section = sections[type];
    this.jumpGuide = true;
    this.jumpShopGoods = section;
    if (section) StoreManager.ins.jumpShopPanel(section, true, () => this.openFreeGiftUI());
    else PanelManager.ins.openPanel('top', 'CommonRechargePanel');
  }

  clickCancelGuide(): void {
    if (!this.jumpGuide) return;
    this.jumpGuide = false;
    this.jumpShopGoods = undefined;
    emit(EventType.UPDATE_FREEGIFT_GUIDE);
  }

  /** Resets the counters at the start of a new day. Unclaimed rewards are lost. */
  arossTheDay(): void {
    Object.assign(this.record, { dailyTaskTypePro: {}, dailyMainTaskGet: {}, dailyRed: true });
    this.fill();
    this.updateTaskUI();
  }

  private updateTaskUI(): void {
    emit(EventType.UPDATE_VIDEO_TASK_UI);
    emit(EventType.UPDATE_MENU_FREE_GIFT_RED);
  }

  private fill(): void {
    for (const type of Object.keys(FreeGiftConfig.ins.taskTypeCfg)) this.record.dailyTaskTypePro[type] ??= 0;
    for (const aim of this.aims) this.record.dailyMainTaskGet[aim] ??= 0;
  }
}
