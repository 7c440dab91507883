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

/** Follows what WeChat and QQ do with the game. `started` tells whether the login has begun; before that nothing plays. */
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

/** A page that is hidden has no frames any more, and may never come back: what changed last is written now. */
export function saveWhenHidden(): void {
  globalThis.document?.addEventListener('visibilitychange', save);
  globalThis.addEventListener?.('pagehide', save);
}
