import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { Problem, projectFolder, type Step } from './step';

/** In the order in which they need each other. */
export const stepNames = ['tables', 'texts', 'items', 'art', 'sounds', 'fonts', 'ui'] as const;

export async function loadStep(name: string): Promise<Step> {
  const file = join(projectFolder, 'tools/content', `${name}.ts`);
  if (!existsSync(file)) throw new Problem('tools/content', name, 'there is no such step');
  return ((await import(pathToFileURL(file).href)) as { step: Step }).step;
}

async function run(names: readonly string[]): Promise<void> {
  for (const name of names) {
    const started = performance.now();
    await (await loadStep(name)).run();
    console.log(`${name.padEnd(8)} ${Math.round(performance.now() - started)} ms`);
  }
}

const asked = process.argv.slice(2);
run(asked.length ? asked : stepNames).catch((error: unknown) => {
  console.error(error instanceof Problem ? error.message : error);
  process.exitCode = 1;
});
