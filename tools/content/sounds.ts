import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import { soundNames } from '../../content/sounds/master';
import type { Step } from './step';

export const step: Step = {
  sources: ['content/sounds', 'tools/content/sound_worker.ts', 'tools/content/sound_encoders.ts'],
  async run() {
    // The music comes first, as it takes longest.
    const names = [...soundNames];
    await Promise.all(Array.from({ length: Math.min(availableParallelism(), 6) }, () => work(() => names.shift())));
  },
};

/** One process makes sounds until none is left. */
function work(next: () => string | undefined): Promise<void> {
  return new Promise((resolve, reject) => {
    const worker = fork(fileURLToPath(new URL('./sound_worker.ts', import.meta.url)), { execArgv: ['--import', 'tsx'] });
    worker.on('message', () => {
      const name = next();
      if (name === undefined) worker.disconnect();
      else worker.send(name);
    });
    worker.on('exit', (code) => (code ? reject(new Error('a sound could not be made')) : resolve()));
  });
}
