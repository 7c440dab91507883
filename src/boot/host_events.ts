import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { DataManager } from '../core/records';
import { SoundManager } from '../core/sound_manager';
import { Server } from './server';

type Listen = ((listener: () => void) => void) | undefined;

interface LivingHost {
  showShareMenu?(options: object): void;
  onShow?: Listen;
  onHide?: Listen;
  onAudioInterruptionBegin?: Listen;
  onAudioInterruptionEnd?: Listen;
}

/**
 * Pauses the music and saves when the host hides the game. Music events are ignored until `started` returns true, which means that the
 * login has begun.
 */
export function setLifeEvent(started: () => boolean): void {
  const host = Global.ins.platformInst as LivingHost | undefined;
  if (!host) return;
  const whenStarted = (action: () => void) => () => {
    if (started()) action();
  };
  const pause = whenStarted(() => SoundManager.ins.PauseMusic());
  host.showShareMenu?.({});
  host.onShow?.(
    whenStarted(() => {
      SoundManager.ins.ResumeMusic();
      void Server.updateTime();
    }),
  );
  host.onHide?.(pause);
  host.onHide?.(save);
  host.onAudioInterruptionBegin?.(pause);
  host.onAudioInterruptionEnd?.(whenStarted(() => SoundManager.ins.ResumeMusic()));
  LocalStorage.setItem('version', Global.ins.gameVersionString, true);
}

function save(): void {
  DataManager.inst.saveLocalDataByName();
}

/** Saves the latest changes when the page is hidden, because hidden pages have no frames and may never be shown again. */
export function saveWhenHidden(): void {
  globalThis.document?.addEventListener('visibilitychange', save);
  globalThis.addEventListener?.('pagehide', save);
}
