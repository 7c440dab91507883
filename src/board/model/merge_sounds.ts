import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';

/** After the seventh level the sounds begin anew. */
const mergeSounds = 7;

export function playMerge(result: number): void {
  const level = ItemManager.inst.getPropCfgById(result)?.level ?? 1;
  SoundManager.ins.playSound(`merge${((level - 1) % mergeSounds) + 1}`);
}
