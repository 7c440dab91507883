import { UI_CommonpointPanel } from '@views/Common';
import { showLanguage } from '../language_page';
import type { Action } from '../run';

type PointData = [
  affirmHandler: Action | null | undefined,
  cancelHandler: Action | null | undefined,
  type: 0 | 1,
  affirmStr: string,
  cancelStr: string,
  descStr: string,
  descStr2: string,
  titleStr: string,
];

/** Shows a message about the account, with a button that leads to help. */
export class CommonpointPanel extends UI_CommonpointPanel {
  private affirmHandler: PointData[0];
  private cancelHandler: PointData[1];

  override init(): void {
    this.m_btn_service.on('click', this, () => this.answer(this.affirmHandler));
    this.m_btn_close.on('click', this, () => this.answer(this.cancelHandler));
  }

  /** Without data, the panel is being reopened after another window, and keeps its message. */
  override setData(...data: PointData | [undefined] | []): void {
    showLanguage(this.m_btn_service.m_ctrl_lang);
    if (data.length === 0 || data.length === 1) return;
    const [affirmHandler, cancelHandler, type, affirmStr, cancelStr, descStr, descStr2, titleStr] = data;
    this.affirmHandler = affirmHandler;
    this.cancelHandler = cancelHandler;
    this.m_ctrl_type.selectedIndex = type;
    this.m_lang_loginerrornotice.text = titleStr;
    this.m_lang_loginerror.text = descStr;
    this.m_lang_loginerror1.text = descStr;
    this.m_lang_loginerror2.text = descStr2;
    this.m_btn_close.title = cancelStr;
    this.m_btn_service.title = affirmStr;
  }

  override onUpdateData(...data: PointData): void {
    this.setData(...data);
  }
}
