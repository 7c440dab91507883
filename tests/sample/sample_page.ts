import { timers } from '../../src/engine/clock';
import { stage } from '../../src/engine/stage';
import { packages } from '../../src/toolkit';
import { playSample } from './sample_panel';

async function play(): Promise<string[]> {
  await stage.start(document.querySelector('canvas')!);
  await packages.load('Sample');
  return playSample((milliseconds) => new Promise((resolve) => timers.once(milliseconds, {}, resolve)));
}

Object.assign(globalThis, { play });
