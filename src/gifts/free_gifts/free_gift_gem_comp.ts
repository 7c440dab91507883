import { UI_freeGiftGemComp } from '@views/Gift';
import { EnumItemId, EnumStoreGoods } from '../../core/enums';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds13 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import type { FreePackRow } from '../../core/tables/shop_rows';
import { StoreManager } from '../../store/shop';
import { shopOf } from '../../store/shop/main_shop';
import { takeFreePack } from '../../store/shop/purchases';

const [claimable, , soldOut] = [0, 1, 2];
/** Pages of the button: a video or only a word. */
const [video, word] = [0, 2];
/** Remaining time that is shown while the server time is being requested. */
const aMoment = '2:00';

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** Pack of gems or gold. It is free once a day, and costs a video after that. */
export class freeGiftGemComp extends UI_freeGiftGemComp {
  private pack: FreePackRow | undefined;

  override init(): void {
    this.m_btn_buy.on('click', this, () => this.pack && void takeFreePack(shopOf(0), this.pack.id, this.pack.rewardid));
  }

  override setData(pack: FreePackRow): void {
    const { ins: store } = StoreManager;
    const isFree = store.checkFreePackFree(pack.id);
    const state = isFree ? claimable : store.getFreePackTypeById(pack.id);
    this.clearData();
    this.pack = pack;
    this.m_ctrl_type.selectedIndex = state;
    this.m_ctrl_giftType.selectedPage = pack.rewardid === EnumItemId.Gold ? 'gold' : 'gems';
    this.m_lab_numGold.text = `X${pack.number}`;
    this.m_lab_numGem.text = `X${pack.number}`;
    this.m_lab_tipsGold.text = isFree ? '' : text('lang_freepackTips1');
    this.m_lab_tipsGem.text = isFree ? '' : text('lang_freepackTips');
    this.m_btn_buy.m_ctrl_price.selectedIndex = isFree || state === soldOut ? word : video;
    this.m_btn_buy.m_lang_free.text = text('lang_free');
    this.m_btn_buy.m_lang_sellOut.text = text(isFree ? 'lang_free' : 'lang_sellOut');
    this.m_lab_time.text = '';
    if (state === claimable) return;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.pack = undefined;
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  /** Shows the time until the next video, or until the daily reset if all packs of the day are used up. */
  private updateTime(): void {
    if (!this.pack) return;
    const { ins: store } = StoreManager;
    const { id } = this.pack;
    const end = store.getFreePackTypeById(id) === soldOut ? store.getStoreLimitTime(EnumStoreGoods.Free) : store.getFreePackCDById(id);
    const left = store.isGetingTime ? aMoment : formatMilliseconds13(Math.max((end ?? 0) - serverTime(), 0));
    this.m_lab_time.text = text('lang_freepackTimeTips', left);
  }
}
