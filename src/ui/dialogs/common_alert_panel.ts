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
  /** Asked while another alert shows: each gets its answer. */
  private readonly next: AlertData[] = [];

  override init(): void {
    this.m_btn_sure.on('click', this, () => this.answer(this.affirmHandler, this.leave));
    this.m_btn_cancel.on('click', this, () => this.answer(this.cancelHandler, this.leave));
  }

  /** Without data it comes back after another window, and asks what it asked before. */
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

  /** The question that waits gets a showing of its own. */
  private readonly leave = (): void => {
    const next = this.next.shift();
    if (next) TipsManager.ins.showAlertTip(...next);
    else this.close();
  };
}
