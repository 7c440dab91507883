/*
 * Counts watched videos in a saved record and exchanges them for gems in fixed portions.
 * `addVideo` and `getReward` both change the count through `change`, so each step is announced to
 * the UI by the same event.
 */
import { EnumGemGetType, EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { DataManager, DataProxy, data_bind } from '../../core/records';
import { CurrencyAddSource, type ItemData, ItemManager, payReward } from '../../items';

@data_bind('local_accruedVideo')
export class AccruedVideoRecord extends DataProxy {
  /** Number of watched videos that have not earned gems yet. */
  accruedVideoTimes = 0;
}

/** Pays gems for every `costTimes` watched videos, regardless of what the videos were for. */
export class AccruedVideoManager {
  private static made: AccruedVideoManager | undefined;

  static get ins(): AccruedVideoManager {
    AccruedVideoManager.made ??= new AccruedVideoManager();
    return AccruedVideoManager.made;
  }

  readonly costTimes = 5;
  readonly gemNum = 10;
  /**
   * Fields are initialized from top to bottom, so `gemNum` has to stay above this line.
   */
  readonly rewardData: ItemData = ItemManager.inst.createItemDataByIdAndNum(EnumItemId.Diamond, this.gemNum)!;
  readonly record = DataManager.inst.getDataRecorde<AccruedVideoRecord>('local_accruedVideo');

  addVideo(): void {
    this.change(1);
  }

  checkCanGetReward(): boolean {
    return this.record.accruedVideoTimes >= this.costTimes;
  }

  /**
   * Pays one portion per call and keeps the rest. With 12 videos, the first call pays 10 gems and
   * leaves 7, the second leaves 2, and a third does nothing.
   */
  getReward(): void {
    if (!this.checkCanGetReward()) return;
    // The videos are taken off before the gems are paid, so listeners of the payment already see
    // the reduced count.
    this.change(-this.costTimes);
    payReward([[this.rewardData.id, this.gemNum]], { source: CurrencyAddSource.common, kinds: { gems: EnumGemGetType.COMMON } });
  }

  private change(videos: number): void {
    this.record.accruedVideoTimes += videos;
    EventManager.ins.emit(EventType.UPDATE_ACCRUED_VIDEO_TIMES);
  }
}
