import { UI_CommonIDPanel } from '@views/Loading';
import { features } from '../../core/features';
import type { UIObject } from '../../toolkit';
import { onWholeStage } from '../../ui/full_screen';
import { TipsManager } from '../../ui/tips_manager';

/** Players tell it to the support. */
export function copyId(): void {
  const id = features.server?.openID;
  if (id) features.sdk?.setClipboardData(id);
  else TipsManager.ins.showBuoyancyTips('lang_fixUserFail');
}

/** The row with the id and the button that copies it. Only the server gives players an id. */
export function showIdRow(row: Record<'m_img_ID' | 'm_lab_ID' | 'm_btn_copy', UIObject>): void {
  for (const part of [row.m_img_ID, row.m_lab_ID, row.m_btn_copy]) part.visible = Boolean(features.server?.openID);
}

/** Always on the screen, so that every picture of the game tells whose it is. */
export class CommonIDPanel extends onWholeStage(UI_CommonIDPanel) {
  override init(): void {
    this.touchable = false;
    this.m_lab_id.text = `ID:${features.server?.openID ?? ''}`;
  }
}
