import { UI_CommonIDPanel } from '@views/Loading';
import { features } from '../../core/features';
import { fillStage } from '../../ui/full_screen';
import { TipsManager } from '../../ui/tips_manager';

/** Players tell it to the support. */
export function copyId(): void {
  const id = features.server?.openID;
  if (id) features.sdk?.setClipboardData?.(id);
  else TipsManager.ins.showBuoyancyTips('lang_fixUserFail');
}

/** Always on the screen, so that every picture of the game tells whose it is. */
export class CommonIDPanel extends UI_CommonIDPanel {
  override init(): void {
    this.touchable = false;
    this.m_lab_id.text = `ID:${features.server?.openID ?? ''}`;
  }

  override onResize(): void {
    fillStage(this);
  }
}
