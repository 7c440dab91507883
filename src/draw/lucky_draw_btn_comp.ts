import { UI_LuckyDrawBtnComp } from '@views/LuckyDraw';
import { BUY_TYPE, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { CurrencyAddSource, CurrencyUseSource, ItemManager, payReward } from '../items';
import { showLanguage } from '../ui/language_page';
import { LuckyDrawManager } from './lucky_draw_manager';

/** Button for one draw or for ten. */
export class LuckyDrawBtnComp extends UI_LuckyDrawBtnComp {
  private ten = false;
  private paying = false;

  override init(): void {
    this.m_btn_drawCard.setFirstScale(1.5);
    this.m_btn_drawCard.on('click', this, this.buy);
  }

  initType(type: 0 | 1): void {
    this.ten = type === 1;
    this.m_btn_drawCard.m_ctrl_bottom.selectedIndex = this.ten ? 0 : 1;
    this.initCostTips();
  }

  initText(): void {
    showLanguage(this.m_btn_drawCard.m_ctrl_lang);
    this.m_btn_drawCard.m_lab_freeTips.text = LangManager.ins.getTextById('lang_drawCardBtn', this.times);
    this.m_txt_ad.text = LangManager.ins.getTextById('lang_free');
  }

  updateCostInfo(): void {
    const cost = ItemManager.inst.getItemByID(this.currency);
    void this.m_loader_cost.setUrl(cost?.url ?? '');
    this.m_txt_costNum.text = `x${LuckyDrawManager.ins.getCurDrawCardCostNum(this.ten)}`;
  }

  initCostTips(): void {
    this.m_ctrl_type.selectedIndex = this.isFree ? 1 : 0;
  }

  private get times(): number {
    return this.ten ? 10 : 1;
  }

  private get currency(): number {
    return LuckyDrawManager.ins.curCardPoolCfg?.costId ?? EnumItemId.Diamond;
  }

  /** Whether the draw costs only a video. */
  private get isFree(): boolean {
    return !this.ten && LuckyDrawManager.ins.record.dailyVideoTimes > 0;
  }

  private async buy(): Promise<void> {
    if (this.paying) return;
    this.paying = true;
    const { isFree } = this;
    const paid = await (isFree ? ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.VIODE, 0) : this.pay());
    this.paying = false;
    if (paid) this.draw(isFree);
  }

  private pay(): Promise<boolean> {
    const type = this.currency === EnumItemId.Gold ? BUY_TYPE.GOLD : BUY_TYPE.DIAMOND;
    const price = LuckyDrawManager.ins.getCurDrawCardCostNum(this.ten);
    return ItemManager.inst.BuyItemByTypeAndAmount(type, price, null, null, undefined, '', CurrencyUseSource.luckyDraw);
  }

  private draw(isVideo: boolean): void {
    const draw = LuckyDrawManager.ins;
    SoundManager.ins.playSound('cardstart');
    SoundManager.ins.PlayMusic('chanan');
    if (isVideo) draw.costLuckyVideoTimes(1);
    else features.operation?.setDrawCardEvent(this.times);
    const cards = draw.drawCardByTimes(this.times, isVideo);
    payReward(
      cards.map(({ data }) => [data.id, data.num]),
      { source: CurrencyAddSource.luckyDraw, show: 'flights' },
    );
    EventManager.ins.emit(EventType.START_LUCKY_DRAW, cards);
    features.server?.saveRewardData();
  }
}
