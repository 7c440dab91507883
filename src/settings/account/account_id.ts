import { UI_CommonIDPanel } from '@views/Loading';
import { features } from '../../core/features';
import type { UIObject } from '../../toolkit';
import { onWholeStage } from '../../ui/full_screen';
import { TipsManager } from '../../ui/tips_manager';

/** Copies the id, which players send to the support. */
export function copyId(): void {
  const id = features.server?.openID;
  if (id) features.sdk?.setClipboardData(id);
  else TipsManager.ins.showBuoyancyTips('lang_fixUserFail');
}

/** Shows the id and the button that copies it, if the player has an id. Only the server assigns ids. */
export function showIdRow(row: Record<'m_img_ID' | 'm_lab_ID' | 'm_btn_copy', UIObject>): void {
  for (const part of [row.m_img_ID, row.m_lab_ID, row.m_btn_copy]) part.visible = Boolean(features.server?.openID);
}

/** Always shows the player's id, so that every screenshot identifies the player. */
export class CommonIDPanel extends onWholeStage(UI_CommonIDPanel) {
  override init(): void {
    this.touchable = false;
    this.m_lab_id.text = `ID:${features.server?.openID ?? ''}`;
  }
}
