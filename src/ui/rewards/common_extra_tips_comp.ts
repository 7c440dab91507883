import { UI_CommonExtraTipsComp } from '@views/Common';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';

/** Shows how many gems a video adds to the rewards. */
export class CommonExtraTipsComp extends UI_CommonExtraTipsComp {
  initText(): void {
    this.m_lab_extraTips.text = LangManager.ins.getTextById('lang_extra');
    this.m_lab_num.text = `x${features.common?.extraGemGetNum ?? 0}`;
  }
}
