import { UI_NewbipackPanel } from '@views/Gift';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds11 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { CommonManager, showReward } from '../../items';
import { AnimationManager } from '../../ui/animation_manager';
import { inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { run } from '../../ui/run';
import { TipsManager } from '../../ui/tips_manager';
import { GiftManager } from './gift_manager';

type Action = (() => void) | null | undefined;

/** Sells the pack for new players. */
export class NewbipackPanel extends inSafeArea(UI_NewbipackPanel) {
  /** Runs when the panel closes, or after a purchase when the reward panel closes. */
  private endHandler: Action;

  override init(): void {
    this.m_btn_buy.on('click', this, () => void this.onClickBuy());
    this.m_btn_close.on('click', this, () => this.clickClose(true, true));
    void this.m_comp_model.addNpcRole('mike', 'impression_libao');
  }

  override addEvents(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override setData(endHandler?: Action): void {
    this.endHandler = endHandler;
    this.initUI();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
    this.updateTime();
  }

  override onClose(): void {
    const { endHandler } = this;
    this.endHandler = undefined;
    run(endHandler);
  }

  private initUI(): void {
    const { newbiepack: pack } = GiftManager.ins;
    if (!pack) return;
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
    showLanguage(this.m_ctrl_lang);
    this.m_label_title.text = text('lang_newbiepack');
    this.m_lab_tips.text = text('lang_newbiepack2');
    this.m_comp_discount.m_lab_tips.text = `-${pack.discount}%\nOFF`;
    this.m_comp_hotSell.initText();
    this.m_comp_hotSell.setDiscount(100 + pack.discount);
    this.m_comp_time.m_lab_timeTips.text = text('lang_packtime2', '').trim();
    this.m_btn_buy.m_lab_get.text = LangManager.ins.getPriceStr(pack.price, pack.purchaseID);
    for (const [group, content, tag] of [
      [this.m_comp_reward_0, pack.content1, pack.tag1],
      [this.m_comp_reward_1, pack.content2, pack.tag2],
    ] as const) {
      group.setData(CommonManager.ins.strToArr(content));
      group.m_lab_tips.text = LangManager.ins.getConfigById(tag);
    }
  }

  private updateTime(): void {
    const left = (GiftManager.ins.record.newbiepackEndTime ?? 0) - serverTime();
    this.m_comp_time.m_lab_time.text = left > 0 ? formatMilliseconds11(left) : '00:00:00';
  }

  private async onClickBuy(): Promise<void> {
    if (!(await GiftManager.ins.buyNewbipackTotalReward())) return;
    const { endHandler } = this;
    this.endHandler = undefined;
    TipsManager.ins.showBuoyancyTips('lang_purchasesuccess');
    this.close();
    showReward(GiftManager.ins.newbipackReward, { onClose: () => run(endHandler) });
  }
}
