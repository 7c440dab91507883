import { join } from 'node:path';
import { factsOf, hostNames, isHostName } from '../hosts/names';
import { projectFolder } from './content/step';
import { buildForShell, buildMiniGame, copyRemoteFiles } from './host_packages';
import { readOptions, stop } from './options';

/*
 * `npm run build -- --host wx` writes the files that the host loads to `dist/wx`, and those for the server named `cdn` to `dist/wx-files`.
 * A native shell gets all files in one folder.
 */

const { values } = readOptions('npm run build -- --host wx', { options: { host: { type: 'string', default: '' } } });
const { host } = values;
if (!isHostName(host)) stop(`There is no host "${host}". Hosts: ${hostNames.join(', ')}`);
const outDir = join(projectFolder, 'dist', host);
const { native } = factsOf(host);
if (native) await buildForShell(host, outDir);
else {
  await buildMiniGame(host, outDir);
  copyRemoteFiles(host, `${outDir}-files`);
}
console.log(`dist/${host} is ready. Before you ship it, fill in the addresses, ad units and keys in dist/${host}/deployment.js.`);
if (!native) console.log(`Upload the content of dist/${host}-files to the server that deployment.js names as cdn.`);
