import { GuideConfig, type GuideStepRow } from '../core/tables/guide_config';
import type { Sample } from '../inspect/samples';

const [lesson, toTheWorkbench] = [3, 23];
const pointing: GuideStepRow = { id: 666, ui: 'MenuComposeBtn', handType: 0, uiTips: 'guide_23' };

export const samples: Readonly<Record<string, Sample>> = {
  GuidePanel: { layer: 'guide', data: () => [[GuideConfig.ins.guideStepBean[toTheWorkbench]], lesson] },
  WeakGuidePanel: { layer: 'weakGuide', data: () => [[pointing], pointing.id] },
};
