import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { Problem, projectFolder, type Step } from './step';

export const stepNames = ['tables', 'texts', 'items', 'art', 'grounds', 'sounds', 'fonts', 'ui', 'bundle'] as const;

/** Made from what the others have made, and so always the last. */
const lastStep = 'bundle';

/** What every step is made with, beside its own sources. */
const sharedSources = ['tools/content/step.ts', 'package-lock.json'];

export async function loadStep(name: string): Promise<Step> {
  const file = join(projectFolder, 'tools/content', `${name}.ts`);
  if (!existsSync(file)) throw new Problem('tools/content', name, 'there is no such step');
  return ((await import(pathToFileURL(file).href)) as { step: Step }).step;
}

/** Tells by sizes and times whether files have changed, or any in a folder. */
export function stampOf(paths: readonly string[]): string {
  const hash = createHash('sha1');
  const add = (path: string): void => {
    const file = join(projectFolder, path);
    if (!existsSync(file)) return;
    const state = statSync(file);
    if (state.isDirectory()) for (const entry of readdirSync(file).sort()) add(join(path, entry));
    else hash.update(`${path} ${state.size} ${state.mtimeMs}\n`);
  };
  for (const path of paths) add(path);
  return hash.digest('hex');
}

async function runStep(name: string, always: boolean): Promise<void> {
  const step = await loadStep(name);
  const stampFile = join(projectFolder, 'generated/stamps', name);
  const stamp = stampOf([`tools/content/${name}.ts`, ...step.sources, ...sharedSources]);
  if (!always && existsSync(stampFile) && readFileSync(stampFile, 'utf8') === stamp) return;
  const started = performance.now();
  await step.run();
  mkdirSync(dirname(stampFile), { recursive: true });
  writeFileSync(stampFile, stamp);
  console.log(`${name.padEnd(8)} ${Math.round(performance.now() - started)} ms`);
}

/** Runs the steps whose sources have changed, side by side, and then the last one. Answers whether all went well. */
export async function buildContent(names: readonly string[] = stepNames): Promise<boolean> {
  const good = await Promise.all(names.filter((name) => name !== lastStep).map(runApart));
  if (!good.every(Boolean)) return false;
  await runStep(lastStep, false);
  return true;
}

/** Each step has a process of its own. */
function runApart(name: string): Promise<boolean> {
  const args = ['--import', 'tsx', fileURLToPath(import.meta.url), '--changed', name];
  return new Promise((resolve) => {
    spawn(process.execPath, args, { cwd: projectFolder, stdio: 'inherit' }).on('close', (code) => resolve(code === 0));
  });
}

async function main(asked: string[]): Promise<void> {
  const changedOnly = asked[0] === '--changed';
  const names = changedOnly ? asked.slice(1) : asked;
  if (!names.length) {
    if (!(await buildContent())) process.exitCode = 1;
    return;
  }
  for (const name of names) await runStep(name, !changedOnly);
  if (!changedOnly) await runStep(lastStep, false);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  main(process.argv.slice(2)).catch((error: unknown) => {
    console.error(error instanceof Problem ? error.message : error);
    process.exitCode = 1;
  });
}
