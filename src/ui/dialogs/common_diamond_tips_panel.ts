import { UI_CommonDiamondTipsPanel } from '@views/Common';
import { features } from '../../core/features';
import { root } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import { showLanguage } from '../language_page';
import type { Action } from '../run';

type TipsData = [
  type: 0 | 1,
  titleStr: string,
  tipsStr: string,
  sureStr: string,
  cancelStr: string,
  sureHandler: Action | null | undefined,
  cancelHandler: Action | null | undefined,
  costInfo: readonly number[],
];

/** Asks whether to continue if a currency is needed or missing. */
export class CommonDiamondTipsPanel extends UI_CommonDiamondTipsPanel {
  private sureHandler: TipsData[5];
  private cancelHandler: TipsData[6];

  override init(): void {
    this.m_btn_go.on('click', this, this.onGo);
    this.m_btn_cancel.on('click', this, this.onCancel);
  }

  /** Without data, the panel is being reopened after another window, and keeps its question. */
  override setData(...data: TipsData | [undefined] | []): void {
    showLanguage(this.m_ctrl_lang, this.m_btn_go.m_ctrl_lang);
    if (data.length === 0 || data.length === 1) return;
    const [type, titleStr, tipsStr, sureStr, cancelStr, sureHandler, cancelHandler, costInfo] = data;
    this.sureHandler = sureHandler;
    this.cancelHandler = cancelHandler;
    this.m_lang_noEnoughDiamond.text = titleStr;
    this.m_lang_needSomeDiamond.text = tipsStr;
    this.m_btn_go.m_lang_goNow.text = sureStr;
    this.m_btn_cancel.m_lang_cancel.text = cancelStr;
    this.showCost(type === 1 ? costInfo : []);
  }

  override onUpdateData(...data: TipsData): void {
    this.setData(...data);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  private showCost([itemId, amount]: readonly number[]): void {
    this.m_ctrl_type.selectedIndex = itemId === undefined ? 0 : 1;
    if (itemId === undefined) return;
    this.m_lab_costTips.text = `X${amount}`;
    void this.m_loader_cost.setUrl(features.items?.getItemByID(itemId)?.url ?? '');
  }

  private onGo(): void {
    // Hasty taps must not pay.
    if (this.m_ctrl_type.selectedIndex === 1 && root.touches.isHurried) return;
    this.answer(this.sureHandler, () => this.clickClose());
  }

  private onCancel(): void {
    this.answer(this.cancelHandler, () => this.clickClose(false, true));
  }
}
