import { UI_MonthlyCardComp } from '@views/Shop';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { StoreManager } from '../../store/shop';
import { showLanguage } from '../../ui/language_page';
import { prepareCard, showCard } from './card_view';

/** Content of the monthly card, with the offer and the daily reward. The panel selects which of the two is visible. */
export class MonthlyCardComp extends UI_MonthlyCardComp {
  override init(): void {
    prepareCard(this, ['lang_motnthlyExplainTitle', 'lang_monthlyExplainTips']);
    this.m_btn_buy.on('click', this, () => void StoreManager.ins.buyMonthlyCard());
  }

  override setData(): void {
    const { ins: store } = StoreManager;
    const { name, pricenum: price, purchaseID: goodsId, head } = store.monthlyCfg;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const names = [text('lang_daimond'), text('lang_adCardTitle')];
    showLanguage(this.m_ctrl_lang);
    showCard(this, {
      title: LangManager.ins.getConfigById(name),
      now: store.getMonthlyNow(),
      daily: store.getMonthlyDaily(),
      totals: store.getMonthCardAllGet().map(([, count], index) => [count, names[index]!]),
      price,
      goodsId,
      daysLeft: String(store.getMonthlyRemainDay()),
      waits: store.checkMonthlyCardDailyGet(),
    });
    this.m_lang_monthlyTips.text = text('lang_monthlyTips');
    if (head && features.headFrames) this.m_comp_headFrame.setFrame(features.headFrames.getFrameUrlById(head));
  }
}
