import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { factsOf, hostNames, isHostName } from '../hosts/names';
import { projectFolder } from './content/step';
import { buildForShell, buildMiniGame, copyRemoteFiles } from './host_packages';

/*
 * `npm run build -- --host wx` writes the files that the host loads to `dist/wx`, and those for the server named `cdn` to `dist/wx-files`.
 * A native shell gets all files in one folder.
 */

const { values } = parseArgs({ options: { host: { type: 'string', default: '' } } });
const { host } = values;
if (!isHostName(host)) {
  console.error(`There is no host "${host}", only ${hostNames.join(', ')}.`);
  process.exit(1);
}
const outDir = join(projectFolder, 'dist', host);
if (factsOf(host).native) await buildForShell(host, outDir);
else {
  await buildMiniGame(host, outDir);
  copyRemoteFiles(host, `${outDir}-files`);
}
console.log(`dist/${host} is ready. Its deployment.js has the addresses, ad units and keys to fill in.`);
