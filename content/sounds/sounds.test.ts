import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { projectFolder } from '../../tools/content/step';
import { effects } from './effects';
import { soundNames, soundOf } from './master';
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

it.each([
  ['src', /(?:play(?:Sound|Music)|changeMusic|soundPathDir)\('([^']+)'/gi],
  ['content/ui', /\bsound(?:\(|: )'([^']+)'/g],
])('has every sound that is named in %s', (folder, asked) => {
  const files = readdirSync(join(projectFolder, folder), { recursive: true, encoding: 'utf8' });
  const named = files
    .filter((file) => /(?<!test)\.ts$/.test(file))
    .flatMap((file) => [...readFileSync(join(projectFolder, folder, file), 'utf8').matchAll(asked)].map((found) => found[1]!));
  expect(named).not.toEqual([]);
  expect(named.filter((name) => !soundNames.includes(name))).toEqual([]);
});
