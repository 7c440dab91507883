import type { Sample } from '../inspect/samples';
import { BpassManager } from './bpass_manager';

export const samples: Readonly<Record<string, Sample>> = {
  BpassNewMainPanel: { layer: 'mid', data: someLevels },
  BpassNewToGoPanel: { layer: 'mid' },
  BpassNewBuyPanel: { layer: 'tipView' },
  BpassNewExplainPanel: { layer: 'top1' },
};

/** Adds the merges of a week. The season's screen hasn't shown the last levels yet. */
function someLevels(): [] {
  const pass = BpassManager.ins;
  pass.addExp(300);
  Object.assign(pass.record, { beforeLv: undefined, beforeExp: undefined });
  for (const level of [0, 1]) pass.record.bpassRewardState[level] = [1, 0];
  pass.addExp(120);
  return [];
}
