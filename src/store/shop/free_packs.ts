import { MDebug } from '../../core/debug';
import { EnumFreeTaskType, EnumItemId, EnumStoreGoods } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import { rowsOf } from '../../core/tables/rows';
import type { FreePackRow } from '../../core/tables/shop_rows';
import { TimeEventType, TimeManager } from '../../core/time_manager';
import { CurrencyAddSource, payReward } from '../../items';
import { StoreConfig } from '../store_config';
import type { StoreRecord } from './store_record';

/** Codes for the sources of gems and gold in the analytics. */
const [withoutVideo, gemVideo, goldVideo] = ['0', '6', '10'];

/** Manages the packs of gems and gold that are free once a day and then cost a video. */
export class FreePacks {
  /** Whether the server time is being requested after a video. Until then, no other video can start. */
  isGetingTime = false;

  constructor(private readonly record: StoreRecord) {}

  get rows(): FreePackRow[] {
    return rowsOf(StoreConfig.ins.freecfg);
  }

  /** Adds the claims of packs that are missing in the save. */
  fill(): void {
    for (const { id, limitnum } of this.rows) {
      this.record.freeGiftNum[id] ??= limitnum;
      this.record.freeGiftFreeNum[id] ??= 1;
    }
  }

  /** Continues the cool-downs. Shortens those that are longer than possible, because they were saved while the clock was wrong. */
  resume(): void {
    this.isGetingTime = false;
    for (const { id, cd } of this.rows) {
      const end = this.record.freeGiftCDTimer[id];
      if (end) this.coolDown(id, Math.min(end, serverTime() + cd * 1000));
    }
  }

  renew(): void {
    for (const { id, limitnum } of this.rows) {
      this.record.freeGiftNum[id] = limitnum;
      this.record.freeGiftFreeNum[id] = 1;
      this.announce(id);
    }
    EventManager.ins.emit(EventType.CHECK_STORE_RED);
  }

  isFree(id: number): boolean {
    return Boolean(this.record.freeGiftFreeNum[id]);
  }

  /** Returns the state of the claims for videos: 0 if one is available, 1 during the cool-down, 2 if none are left. */
  typeOf(id: number): 0 | 1 | 2 {
    if (!this.record.freeGiftNum[id]) return 2;
    return this.isGetingTime || (this.record.freeGiftCDTimer[id] ?? 0) > serverTime() ? 1 : 0;
  }

  /** With `watched`, the player has paid with a video. A free claim that has become available meanwhile, at midnight, is then kept. */
  claim(id: number, watched: boolean): void {
    const { record } = this;
    const row = StoreConfig.ins.freecfg[id];
    const isFree = !watched && this.isFree(id);
    if (!row || !(isFree || watched || record.freeGiftNum[id])) {
      MDebug.log(`the free pack ${id} has no claim left`);
      return;
    }
    const isGold = row.rewardid === EnumItemId.Gold;
    if (isFree) record.freeGiftFreeNum[id] = 0;
    else this.countVideo(row, isGold);
    payReward([[row.rewardid, row.number]], { source: CurrencyAddSource.shopVideo });
    const { operation } = features;
    if (isGold) operation?.setCoinGetEvent(isFree ? withoutVideo : goldVideo, row.number);
    else operation?.setGemGetEvent(isFree ? withoutVideo : gemVideo, row.number);
    EventManager.ins.emit(EventType.CHECK_STORE_RED);
    this.announce(id);
  }

  private countVideo({ id, cd }: FreePackRow, isGold: boolean): void {
    const { record } = this;
    record.freeGiftNum[id] = Math.max(0, (record.freeGiftNum[id] ?? 0) - 1);
    if (isGold) record.buyGoldTimes += 1;
    else record.buyDiamondTimes += 1;
    features.freeGifts?.addTaskPro(isGold ? EnumFreeTaskType.shopGold : EnumFreeTaskType.shopGem);
    this.isGetingTime = true;
    void this.readClock().then(() => {
      this.isGetingTime = false;
      this.coolDown(id, record.freeGiftNum[id] ? serverTime() + cd * 1000 : null);
      this.announce(id);
    });
  }

  private async readClock(): Promise<void> {
    try {
      await features.server?.updateTime();
    } catch (error) {
      MDebug.error('the clock could not be read after a video', error);
    }
  }

  private coolDown(id: number, end: number | null): void {
    this.record.freeGiftCDTimer[id] = end;
    TimeManager.ins.addTimerHandler(TimeEventType.FREE_PACK_CD + id, end ?? undefined, () => {
      this.record.freeGiftCDTimer[id] = null;
      this.announce(id);
    });
  }

  private announce(id: number): void {
    if (Global.openPurchase()) EventManager.ins.emit(EventType.REFRESH_FREE_PACK_UI);
    else EventManager.ins.emit(`${EventType.STORE_GOODS_BASE}${EnumStoreGoods.Free}_${id}`, StoreConfig.ins.freecfg[id]);
  }
}
