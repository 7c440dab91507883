import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';

/** Number of merge sounds. Higher levels start again with the first sound. */
const mergeSounds = 7;

export function playMerge(result: number): void {
  const level = ItemManager.inst.getPropCfgById(result)?.level ?? 1;
  SoundManager.ins.playSound(`merge${((level - 1) % mergeSounds) + 1}`);
}
