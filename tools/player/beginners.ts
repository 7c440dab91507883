import { execFile } from 'node:child_process';
import { rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { promisify } from 'node:util';
import { build } from 'vite';
import { projectFolder } from '../content/step';

/** Must be two levels below the project's folder, like the source files, because the code finds the resources by a relative path. */
const folder = `${projectFolder}/.cache/beginners-${process.pid}`;

/**
 * Simulates careless beginners, who never sell anything. Returns by seed the minutes after which each board was full, or Infinity. Each
 * beginner has a process, because the game keeps much in memory. The code is bundled into one file, which starts four times as fast.
 */
export async function playBeginners(count: number, minutes: number): Promise<Map<number, number>> {
  const results = new Map<number, number>();
  const waiting = Array.from({ length: count }, (_, index) => index + 1);
  const playOn = async (): Promise<void> => {
    for (let seed = waiting.shift(); seed !== undefined; seed = waiting.shift()) {
      const { stdout } = await promisify(execFile)(process.execPath, [`${folder}/beginner.js`, String(seed), String(minutes)]);
      results.set(seed, Number(stdout));
    }
  };
  try {
    await build({
      root: projectFolder,
      logLevel: 'warn',
      ssr: { noExternal: true, external: ['@napi-rs/canvas'] },
      build: { ssr: 'tools/player/beginner.ts', outDir: folder, copyPublicDir: false, minify: false },
    });
    await Promise.all(Array.from({ length: availableParallelism() }, playOn));
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
  return results;
}
