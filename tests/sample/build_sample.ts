import '../../src/engine/node';
import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { Problem } from '../../tools/content/step';
import { buildAlone } from '../../tools/ui/build';
import { addModule, type SourcePackage } from '../../tools/ui/source';
import * as sample from './sample_panel';

/** Writes the files of the sample package into a folder, in the same form as the game's own packages. */
export async function buildSample(folder: string): Promise<void> {
  const register = { id: 'sample00', name: 'Sample', path: 'Sample', coded: { panel: 'SamplePanel', button: 'Row Turn' }, plain: {} };
  const source: SourcePackage = { folder: 'Sample', register, components: new Map(), pictures: new Map() };
  const problems: Problem[] = [];
  addModule(source, 'tests/sample/sample_panel.ts', sample, problems);
  const { definition, atlases } = await buildAlone(source);
  mkdirSync(folder, { recursive: true });
  writeFileSync(`${folder}/Sample.bin`, JSON.stringify(definition));
  definition.atlases.forEach((name, index) => {
    writeFileSync(`${folder}/${name}`, atlases[index]!);
  });
  copyFileSync(fileURLToPath(new URL('figure.sk', import.meta.url)), `${folder}/figure.sk`);
}
