import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';
import { fileURLToPath } from 'node:url';
import { stop } from '../options';

/* `npm run bench` runs all benchmarks, `npm run bench -- start board` only the named ones. They print a JSON line for each figure. */

const folder = fileURLToPath(new URL('.', import.meta.url));
const all = readdirSync(folder).filter((it) => it.endsWith('.ts') && !it.endsWith('_page.ts') && it !== 'run.ts');
const asked = process.argv.slice(2);
const files = asked.length ? asked.map((it) => `${it}.ts`) : all;
const unknown = files.find((it) => !all.includes(it));
if (unknown) stop(`There is no benchmark "${parse(unknown).name}". Benchmarks: ${all.map((it) => parse(it).name).join(', ')}`);

for (const file of files) {
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', join(folder, file)], { stdio: 'inherit' });
  if (status) process.exitCode = 1;
}
