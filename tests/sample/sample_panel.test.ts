import '../../src/engine/node';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { packages } from '../../src/toolkit';
import { projectFolder } from '../../tools/content/step';
import { buildSample } from './build_sample';
import { diary, playSample } from './sample_panel';

test('builds, animates and taps a panel while the clock is stepped by hand', async () => {
  await buildSample(join(projectFolder, '.cache/sample'));
  loader.base = '../../.cache/sample/';
  expect(await packages.load('Sample')).toBe(true);
  expect(await playSample(async (milliseconds) => clock.run(milliseconds))).toEqual(diary);
});
