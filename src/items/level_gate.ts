import { features } from '../core/features';
import { LevelManager } from './level_manager';

/** Opens what a level allows, and else tells from which level on. */
export function fromLevel(level: number, open: () => void): void {
  if (LevelManager.ins.level >= level) open();
  else features.tips?.showBuoyancyTips('lang_openWithLevelLimit', [level]);
}
