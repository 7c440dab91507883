import { UI_comp_recharge } from '@views/Common';
import { EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { EnergyManager, ItemManager, type Way } from '../items';
import { root } from '../toolkit';
import { growWhileHeld } from '../ui/buttons/press';
import { showLanguage } from '../ui/language_page';

/** Item whose picture is shown: a cloud full of energy. */
const picture = 100_304;

/** One of the two offers of the recharge panel. */
export class comp_recharge extends UI_comp_recharge {
  private _type: Way | undefined;

  override init(): void {
    growWhileHeld(this.m_btn_gemBuy);
    EventManager.ins.addNotice(EventType.GUIDE_END, this, this.initBuyInfo);
    void this.m_loader_icon.setUrl(urlOf(EnumItemId.Power));
    void this.m_loader_item.setUrl(urlOf(picture));
    this.m_com_guide.setMCScale(0);
  }

  override setData(type: Way): void {
    this.clearData();
    this._type = type;
    showLanguage(this.m_btn_buy.m_ctrl_lang);
    EventManager.ins.addNotice(this.soldEvent, this, this.initBuyInfo);
    if (type === 0) EventManager.ins.addNotice(EventType.UPDATE_FREEGIFT_GUIDE, this, this.updateFreeGiftGuide);
    (type === 0 ? this.m_btn_buy : this.m_btn_gemBuy).on('click', this, this.onClickBuy);
    this.initBuyInfo();
    this.updateFreeGiftGuide();
  }

  override clearData(): void {
    if (this._type === undefined) return;
    EventManager.ins.removeNotice(this.soldEvent, this, this.initBuyInfo);
    EventManager.ins.removeNotice(EventType.UPDATE_FREEGIFT_GUIDE, this, this.updateFreeGiftGuide);
    for (const it of [this.m_btn_buy, this.m_btn_gemBuy]) it.off('click', this, this.onClickBuy);
  }

  onClickBuy(): void {
    if (this._type === undefined) return;
    // Ignore further taps, because one tap must buy only once, even if a tutorial has passed it on. A hurried tap can't buy for gems, so it
    // must not block the next one.
    if (this._type === 0 || !root.touches.isHurried) root.touches.keepFromTap(this);
    void EnergyManager.ins.buyEnergy(this._type, this);
  }

  initBuyInfo(): void {
    if (this._type === undefined) return;
    this.m_ctrl_type.selectedIndex = this._type;
    if (this._type === 0) this.showVideoOffer();
    else this.showGemOffer();
  }

  /** Shows a hand if the player has come here from a task that asks for such a video. */
  updateFreeGiftGuide(): void {
    const show = this._type === 0 && features.freeGifts?.jumpGuide === true;
    const { m_com_guide: hand } = this;
    hand.visible = show;
    if (!show) hand.m_t10.stop();
    else if (!hand.m_t10.playing) hand.m_t10.play(-1);
  }

  private showVideoOffer(): void {
    const { energyCfg, record } = EnergyManager.ins;
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
    const left = Math.max(record.buyEnergyTimes, 0);
    const free = features.guide?.IsInGuide === true;
    const { m_btn_buy: button } = this;
    this.m_lab_power.text = `+${energyCfg.smallenerge}`;
    this.m_lang_dailyRemain.text = text('lang_dailyRemain', left);
    button.grayed = left === 0;
    button.m_ctrl_price.selectedIndex = left > 0 && !free ? 0 : 2;
    button.m_lang_free.text = text('lang_free');
    button.m_lang_sellOut.text = text(left > 0 ? 'lang_free' : 'lang_sellOut');
  }

  private showGemOffer(): void {
    const { energyCfg, record } = EnergyManager.ins;
    const { m_btn_gemBuy: button } = this;
    this.m_lab_power.text = `+${energyCfg.bigenerge}`;
    this.m_lang_dailyRemain.text = '';
    button.m_ctrl_price.selectedIndex = 1;
    void button.m_loader_coin.setUrl(urlOf(EnumItemId.Diamond));
    button.m_title02.text = record.buyEnergyCost;
  }

  private get soldEvent(): string {
    return this._type === 0 ? EventType.UPDATE_VIDEO_BUY_ENERGY : EventType.UPDATE_DIAMON_BUY_ENERGY;
  }
}

function urlOf(item: number): Promise<string> | string {
  return ItemManager.inst.getItemByID(item)?.url ?? '';
}
