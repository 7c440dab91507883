import { beforeEach, describe, expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';

const engine = vi.hoisted(() => ({
  sound: {
    played: [] as string[],
    music: '',
    play: (path: string) => void engine.sound.played.push(path),
    stop: () => {},
    playMusic: (path: string) => {
      engine.sound.music = path;
      engine.sound.played.push(path);
    },
    stopMusic: () => {
      engine.sound.music = '';
    },
    musicVolume: 1,
    effectVolume: 1,
    musicMuted: false,
    effectsMuted: false,
    muted: false,
  },
}));
const toolkit = vi.hoisted(() => ({ settings: { playSound: (_address: string): void => {} } }));
vi.mock('../engine/sound', () => engine);
vi.mock('../toolkit/settings', () => toolkit);
vi.mock('./local_storage', () => ({ LocalStorage: { getItem: () => '1' } }));

import { Global } from './global';
import { SoundManager } from './sound_manager';

const { sound } = engine;
let manager: SoundManager;

beforeEach(() => {
  sound.music = '';
  Object.assign(Global.ins, { isMusicMute: false, isSoundMute: false, loadComplete: true });
  manager = new SoundManager();
  sound.played = [];
});

test.each([
  [undefined, 'click', 'music/click.m4a'],
  [undefined, 'music/close', 'music/close.m4a'],
  [undefined, 'bell.ogg', 'music/bell.ogg'],
  ['ios', 'click', 'music/click.ogg'],
  ['android', 'music/click.m4a', 'music/click.ogg'],
])('on %s plays "%s" from %s', (runtime, name, path) => {
  vi.stubGlobal('deployment', { runtime });
  manager.playSound(name);
  vi.unstubAllGlobals();
  expect(sound.played).toEqual([path]);
});

test('applies the mute settings to button sounds and ignores sounds of UI packages', () => {
  toolkit.settings.playSound('ui://Common/click');
  toolkit.settings.playSound('music/click.m4a');
  Global.ins.isSoundMute = true;
  toolkit.settings.playSound('music/click.m4a');
  expect(sound.played).toEqual(['music/click.m4a']);
});

describe('music', () => {
  test('continues when the same music is requested again', () => {
    manager.playGameMusic();
    manager.playGameMusic();
    expect(sound.played).toEqual(['music/merge BGM.m4a']);
  });

  test('stays muted after a video and plays again when it is unmuted', () => {
    manager.PlayMusic('mainbgm');
    Global.ins.isMusicMute = true;
    manager.mutedMusic(true);
    manager.PauseMusic();
    manager.ResumeMusic();
    expect([sound.music, sound.muted]).toEqual(['', false]);
    Global.ins.isMusicMute = false;
    manager.mutedMusic(false);
    expect(sound.music).toBe('music/mainbgm.m4a');
  });

  test('fades out before the next music starts', () => {
    manager.playGameMusic();
    manager.changeMusic('chanan');
    clock.step(500);
    expect(sound.music).toBe('music/merge BGM.m4a');
    expect(sound.musicVolume).toBeLessThan(1);
    clock.step(600);
    expect([sound.music, sound.musicVolume]).toEqual(['music/chanan.m4a', 1]);
  });
});
