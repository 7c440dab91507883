import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { clock } from '../../engine/clock';
import { PanelManager } from '../../ui/panel_manager';

/** Nothing in the game moves while a video covers it. */
export function standStill(): void {
  clock.paused = true;
}

/** The player sees the game again. */
export function returnToGame(): void {
  clock.paused = false;
  PanelManager.inst.hideLoading();
  SoundManager.ins.ResumeMusic();
}

/** Videos take time, and the device's clock may have been changed meanwhile. A server that doesn't answer holds nothing up. */
export async function returnInTime(): Promise<void> {
  returnToGame();
  await features.server?.correctTime();
}
