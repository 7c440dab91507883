import { features } from '../core/features';
import { LevelManager } from './level_manager';

/** Calls `open` if the player has reached the level. Otherwise shows which level is needed. */
export function fromLevel(level: number, open: () => void): void {
  if (LevelManager.ins.level >= level) open();
  else features.tips?.showBuoyancyTips('lang_openWithLevelLimit', [level]);
}
