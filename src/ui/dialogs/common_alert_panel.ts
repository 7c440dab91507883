import { UI_CommonAlertPanel } from '@views/Common';
import type { Action } from '../run';
import { TipsManager } from '../tips_manager';

type AlertData = [
  affirmHandler: Action | null | undefined,
  cancelHandler: Action | null | undefined,
  btnCount: 1 | 2,
  affirmStr: string,
  cancelStr: string,
  descStr: string,
  titleStr: string,
];

/** A message with one button, or a question with two. */
export class CommonAlertPanel extends UI_CommonAlertPanel {
  private affirmHandler: AlertData[0];
  private cancelHandler: AlertData[1];
  /** Alerts that were requested while another one shows. They are shown one after the other. */
  private readonly next: AlertData[] = [];

  override init(): void {
    this.m_btn_sure.on('click', this, () => this.answer(this.affirmHandler, this.leave));
    this.m_btn_cancel.on('click', this, () => this.answer(this.cancelHandler, this.leave));
  }

  /** Without data, the panel is being reopened after another window, and keeps its question. */
  override setData(...data: AlertData | [undefined] | []): void {
    if (data.length === 0 || data.length === 1) return;
    const [affirmHandler, cancelHandler, btnCount, affirmStr, cancelStr, descStr, titleStr] = data;
    this.affirmHandler = affirmHandler;
    this.cancelHandler = cancelHandler;
    this.m_btn_sure.title = affirmStr;
    this.m_btn_cancel.title = cancelStr;
    this.m_lang_loginerror.text = descStr;
    this.m_lang_loginerrornotice.text = titleStr;
    this.m_ctrl_btn.selectedIndex = btnCount - 1;
  }

  override updateData(...data: AlertData): void {
    this.next.push(data);
  }

  /** Shows the next alert that waits, or closes the panel. */
  private readonly leave = (): void => {
    const next = this.next.shift();
    if (next) TipsManager.ins.showAlertTip(...next);
    else this.close();
  };
}
