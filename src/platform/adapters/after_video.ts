import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { clock } from '../../engine/clock';
import { PanelManager } from '../../ui/panel_manager';

/** Pauses the game while a video covers it. */
export function pauseGame(): void {
  clock.paused = true;
}

/** Resumes the game after a video. */
export function returnToGame(): void {
  clock.paused = false;
  PanelManager.inst.hideLoading();
  SoundManager.ins.ResumeMusic();
}

/**
 * Resumes the game and asks the server for the time, because the device's clock may have changed during the video. Without an answer the
 * game goes on with its own time.
 */
export async function resumeAndSyncTime(): Promise<void> {
  returnToGame();
  await features.server?.correctTime();
}
