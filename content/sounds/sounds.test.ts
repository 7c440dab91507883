import { expect, it } from 'vitest';
import { effects } from './effects';
import { soundOf } from './master';
import { music } from './music';
import { RATE } from './sound';

const loudest = (sound: Float32Array): number => sound.reduce((most, value) => Math.max(most, Math.abs(value)), 0);

it.each(Object.keys(music))('%s ends where it begins, with a breath in between', (name) => {
  for (const side of soundOf(name)) {
    const seam = Math.abs(side[0]! - side.at(-1)!);
    expect(seam).toBeLessThan(0.01);
    // Players of long files leave a short gap, which nobody hears while nothing sounds.
    expect(loudest(side.slice(-0.03 * RATE))).toBeLessThan(0.05);
  }
});

it('begins and ends every effect softly, and cuts none at the top', () => {
  const faulty = Object.keys(effects).filter((name) => {
    const [sound] = soundOf(name) as [Float32Array];
    const most = loudest(sound);
    return !(most > 0.02 && most < 0.9) || Math.abs(sound[0]!) > 0.02 || Math.abs(sound.at(-1)!) > 0.005;
  });
  expect(faulty).toEqual([]);
});
