import { UI_CommonOpNativePanel } from '@views/Common';
import { Global } from '../../core/global';
import type { NativeAdHost, NativeAdKind } from './native_ads';

type Action = () => void;

/** Draws a native ad. */
export class CommonOpNativePanel extends UI_CommonOpNativePanel {
  private adapter: NativeAdHost | undefined;
  private adId = '';
  private kind: NativeAdKind = 0;
  private closed: Action | undefined;
  private reload: Action | undefined;

  override init(): void {
    for (const area of [this.m_area_strip, this.m_area_picture]) area.on('click', this, this.onAd);
    for (const button of [this.m_btn_closeStrip, this.m_btn_closePicture]) button.on('click', this, this.onCloseButton);
  }

  override setData(
    picture = '',
    title = '',
    adId = '',
    adapter?: NativeAdHost,
    closed?: Action,
    reload?: Action,
    kind: NativeAdKind = 0,
    _position = 0,
  ): void {
    Object.assign(this, { adapter, adId, kind, closed, reload });
    this.m_ctrl_kind.selectedIndex = kind;
    const [loader, words] = kind === 1 ? [this.m_loader_picture, this.m_lab_title] : [this.m_loader_strip, this.m_lab_strip];
    loader.url = picture;
    words.text = title;
  }

  override onUpdateData(...data: Parameters<CommonOpNativePanel['setData']>): void {
    this.setData(...data);
  }

  override onResize(): void {
    this.setSize(Global.ins.stageSize.width, Global.ins.stageSize.height);
    super.onResize();
  }

  private onAd(): void {
    this.adapter?.reportNativeClick(this.kind, this.adId);
    this.reload?.();
  }

  private onCloseButton(): void {
    const { closed } = this;
    this.clickClose();
    closed?.();
  }
}
