import { cpSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { build, type Plugin } from 'vite';
import { factsOf, type HostName } from '../hosts/names';
import { config } from '../src/core/platform_settings';
import { projectFolder } from './content/step';

const megabyte = 1024 * 1024;
const largestFirstPackage = 4;

const resources = join(projectFolder, 'generated/resources');
/** The host loads these before the game goes on; names and folders are the same. */
const subPackages = ['res', 'ui', 'music', 'map1'] as const;

/** Tables travel in one file, and what is big comes from the content address. */
const leftOut = /^(res\/config|res\/resource)(\/|$)/;

const entry = 'virtual:host-entry';

/** The program begins with what the host lacks, then its adapter. */
function entryOf(name: HostName): Plugin {
  const { adapter, native } = factsOf(name);
  const environment = native ? [] : ['/hosts/environment/index.ts', '/hosts/environment/keep.ts'];
  const modules = [...environment, `/src/platform/adapters/${adapter}.ts`, '/src/main.ts'];
  return {
    name: 'host-entry',
    resolveId: (id) => (id === entry ? `\0${entry}` : undefined),
    load: (id) => (id === `\0${entry}` ? modules.map((path) => `import ${JSON.stringify(projectFolder + path)};`).join('\n') : undefined),
  };
}

/** What a deployment changes: addresses and ids of its own. */
function deploymentOf(name: HostName): string {
  const { word, runtime, channel } = factsOf(name);
  const { data_server, func_server, cdn, vedioID, bannerID } = config[word];
  const settings = { [word]: { data_server, func_server, cdn, vedioID, bannerID } };
  const deployment = { runtime, ...(channel && { channel }), settings };
  return `// Addresses, ad units and keys of this deployment: see src/core/deployment.ts.\nglobalThis.deployment = ${JSON.stringify(deployment, null, 2)};\n`;
}

/** The first package of a mini-game host, with its sub-packages. */
export async function buildMiniGame(name: HostName, outDir: string): Promise<void> {
  rmSync(outDir, { recursive: true, force: true });
  await build({
    // The site's own settings have a page as their start.
    configFile: false,
    root: projectFolder,
    publicDir: false,
    logLevel: 'warn',
    plugins: [entryOf(name)],
    resolve: { alias: { '@views': join(projectFolder, 'generated/views') } },
    build: {
      outDir,
      target: 'es2022',
      modulePreload: false,
      rolldownOptions: { input: entry, output: { format: 'iife', codeSplitting: false, entryFileNames: 'program.js' } },
    },
  });
  writeFileSync(join(outDir, 'deployment.js'), deploymentOf(name));
  writeFileSync(join(outDir, 'game.js'), "require('./deployment.js');\nrequire('./program.js');\n");
  const packages = subPackages.map((root) => ({ name: root, root: `${root}/` }));
  writeFileSync(join(outDir, 'game.json'), `${JSON.stringify({ deviceOrientation: 'portrait', subpackages: packages }, null, 2)}\n`);
  for (const path of ['local', 'version.json', 'notices.txt', ...subPackages]) copy(path, join(outDir, path));
  unpackScreens(outDir);
  for (const root of subPackages) writeFileSync(join(outDir, root, 'game.js'), '');
  const sizes = subPackages.map((root) => [root, sizeOf(join(outDir, root))] as const);
  const first = sizeOf(outDir) - sizes.reduce((sum, [, size]) => sum + size, 0);
  console.log(`first package ${first.toFixed(1)} MB; ${sizes.map(([root, size]) => `${root} ${size.toFixed(1)} MB`).join(', ')}`);
  if (first > largestFirstPackage) throw new Error(`The first package has more than ${largestFirstPackage} MB.`);
}

/** What the host's builds load from the content address. */
export function copyRemoteFiles(name: HostName, outDir: string): void {
  rmSync(outDir, { recursive: true, force: true });
  cpSync(join(resources, 'res/resource'), join(outDir, config[factsOf(name).word].ver, 'resource'), { recursive: true });
}

/** Without what another kind of build loads. */
function copy(path: string, to: string): void {
  const filter = (source: string): boolean => !leftOut.test(source.slice(resources.length + 1)) && !source.endsWith('.ogg');
  cpSync(join(resources, path), to, { recursive: true, filter });
}

/** Hosts read texts, and pack the whole game themselves. */
function unpackScreens(outDir: string): void {
  for (const folder of ['ui', 'local/ui'].map((it) => join(outDir, it))) {
    const files = readdirSync(folder).filter((file) => file.endsWith('.bin'));
    for (const file of files.map((it) => join(folder, it))) writeFileSync(file, gunzipSync(readFileSync(file)));
  }
}

/** In megabytes. */
function sizeOf(path: string): number {
  const state = statSync(path);
  return state.isDirectory() ? readdirSync(path).reduce((sum, file) => sum + sizeOf(join(path, file)), 0) : state.size / megabyte;
}

/** The shell shows the page, with everything beside it. */
export async function buildForShell(name: HostName, outDir: string): Promise<void> {
  const { adapter } = factsOf(name);
  const scripts: Plugin = {
    name: 'host-scripts',
    transformIndexHtml: {
      order: 'pre',
      handler: () => [
        { tag: 'script', attrs: { src: './deployment.js', 'vite-ignore': true }, injectTo: 'head-prepend' },
        { tag: 'script', attrs: { type: 'module', src: `/src/platform/adapters/${adapter}.ts` }, injectTo: 'head' },
      ],
    },
  };
  await build({ root: projectFolder, logLevel: 'warn', plugins: [scripts], build: { outDir } });
  unpackScreens(outDir);
  rmSync(join(outDir, 'res/config'), { recursive: true, force: true });
  writeFileSync(join(outDir, 'deployment.js'), deploymentOf(name));
  console.log(`all in one ${sizeOf(outDir).toFixed(1)} MB`);
}
