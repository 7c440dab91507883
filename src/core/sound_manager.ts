import { tweens } from '../engine/clock';
import { sound } from '../engine/sound';
import { settings } from '../toolkit/settings';
import { EnumItemId } from './enums';
import { Global } from './global';
import { LocalStorage } from './local_storage';

const gameMusic = 'merge BGM';
/** Plays while the player has unlimited energy. */
const fastMusic = 'merge BGMup';
const fadeTime = 1000;

/** Starts and stops all sounds and music. Names are those of files in `music/`, without extension. */
export class SoundManager {
  private static instance: SoundManager | undefined;

  static get ins(): SoundManager {
    SoundManager.instance ??= new SoundManager();
    return SoundManager.instance;
  }

  /** Path of the music that was requested last. */
  bgm: string | undefined;
  isPlayingBGM = false;
  /** Mute settings of the player, which apply again after a pause. */
  private _mutedMusic = false;
  private _mutedSound = false;

  constructor() {
    sound.musicVolume = 0.5;
    sound.effectVolume = 0.7;
    settings.playSound = (address) => {
      if (!address.startsWith('ui://')) this.playSound(address);
    };
    sound.effectsMuted = !switchedOn('sound');
    sound.musicMuted = !switchedOn('music');
  }

  /** Returns whether sounds are .ogg files, as in native shells, instead of .m4a files. */
  isOgg(): boolean {
    return Global.ins.isIOS() || Global.ins.isAndroid();
  }

  playSound(name: string, loops = 1): void {
    if (this.effectsAllowed()) sound.play(this.pathOf(name), loops);
  }

  stopSound(name: string): void {
    if (this.effectsAllowed()) sound.stop(this.pathOf(name));
  }

  PlayMusic(name: string): void {
    if (!Global.ins.isMusicMute && switchedOn('music')) this.PlayBGM(this.pathOf(name));
  }

  PlayBGM(path: string): void {
    if (path === this.bgm && this.isPlayingBGM) return;
    this.bgm = path;
    this.isPlayingBGM = true;
    sound.playMusic(path);
  }

  playGameMusic(): void {
    if (Global.ins.loadComplete) this.PlayMusic(gameMusic);
  }

  playGameUpMusic(): void {
    if (Global.ins.loadComplete) this.PlayMusic(fastMusic);
  }

  /** Fades the music out, then plays another one at full volume. */
  changeMusic(name: string): void {
    const fade = (volume: number): void => {
      sound.musicVolume = volume;
    };
    const playNext = (): void => {
      this.PlayMusic(name);
      sound.musicVolume = 1;
    };
    tweens.value(this, 1, 0, fadeTime, fade, { ease: 'quadOut', beside: true, onComplete: playNext });
  }

  mutedMusic(mute: boolean): void {
    sound.musicMuted = mute;
    this._mutedMusic = mute;
    if (mute) {
      this.isPlayingBGM = false;
      sound.stopMusic();
    } else if (this.bgm) this.PlayBGM(this.bgm);
    else this.playGameMusic();
  }

  mutedSound(mute: boolean): void {
    sound.effectsMuted = mute;
    this._mutedSound = mute;
  }

  /** Mutes all sound while a video plays or the host hides the game. */
  PauseMusic(): void {
    sound.muted = true;
  }

  ResumeMusic(): void {
    sound.muted = false;
    this.mutedMusic(this._mutedMusic);
    this.mutedSound(this._mutedSound);
  }

  playGetCoinPropSound(itemId: number): void {
    const name = coinSounds[itemId];
    if (name) this.playSound(name);
  }

  private effectsAllowed(): boolean {
    return !Global.ins.isSoundMute && switchedOn('sound');
  }

  private pathOf(name: string): string {
    const { soundDir } = Global.ins;
    const inFolder = name.includes(soundDir) ? name : soundDir + name;
    const path = /\.(m4a|ogg)/.test(inFolder) ? inFolder : `${inFolder}.m4a`;
    return this.isOgg() ? path.replace('.m4a', '.ogg') : path;
  }
}

const coinSounds: Readonly<Record<number, string>> = {
  [EnumItemId.Gold]: 'gold',
  [EnumItemId.Diamond]: 'gem',
  [EnumItemId.Power]: 'energy',
};

/** Reads a stored switch, "1" or "0". The game never turns these switches off, but they are part of the save. */
function switchedOn(key: 'music' | 'sound'): boolean {
  const stored = LocalStorage.getItem<string | number>(key);
  if (stored) return Number(stored) !== 0;
  LocalStorage.setItem(key, '1');
  return true;
}
