import { Global } from '../core/global';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { SoundManager } from '../core/sound_manager';

@data_bind('local_setting')
export class SettingRecord extends DataProxy {
  _music = true;
  _sound = true;
  _vibrate = false;
}

/** Manages the switches for music and sound. */
export class SettingManager {
  static readonly ins = new SettingManager();
  readonly record = DataManager.inst.getDataRecorde<SettingRecord>('local_setting');

  switchMusic(): void {
    this.record._music = !this.record._music;
    Global.ins.isMusicMute = !this.record._music;
    SoundManager.ins.mutedMusic(!this.record._music);
  }

  switchSound(): void {
    this.record._sound = !this.record._sound;
    Global.ins.isSoundMute = !this.record._sound;
    SoundManager.ins.mutedSound(!this.record._sound);
  }
}
