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
/** Sub-packages, named like their folders. The host loads them before the main screen opens. */
const subPackages = ['res', 'ui', 'music', 'map1'] as const;

/**
 * Files that are not in the packages: single tables, because the game loads a bundle of them, and large files, which come from a server.
 */
const leftOut = /^(res\/config|res\/resource)(\/|$)/;

const entry = 'virtual:host-entry';

/** Creates the program's entry, which imports replacements for missing browser functions, then the host's adapter, then the game. */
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

/** Returns the script with the addresses, ad units and keys that each deployment fills in. */
function deploymentOf(name: HostName): string {
  const { word, runtime, channel } = factsOf(name);
  const { data_server, func_server, cdn, vedioID, bannerID } = config[word];
  const settings = { [word]: { data_server, func_server, cdn, vedioID, bannerID } };
  const deployment = { runtime, ...(channel && { channel }), settings };
  return `// Addresses, ad units and keys of this deployment: see src/core/deployment.ts.\nglobalThis.deployment = ${JSON.stringify(deployment, null, 2)};\n`;
}

/** Builds the first package of a mini-game host, with its sub-packages. */
export async function buildMiniGame(name: HostName, outDir: string): Promise<void> {
  rmSync(outDir, { recursive: true, force: true });
  await build({
    // The site's own settings start from a page, which a mini-game host doesn't have.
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
  if (first > largestFirstPackage)
    throw new Error(
      `The first package has ${first.toFixed(1)} MB, but hosts only allow ${largestFirstPackage} MB. Move files into the sub-packages (subPackages in tools/host_packages.ts).`,
    );
}

/** Copies the files that the game loads from the server named `cdn`. */
export function copyRemoteFiles(name: HostName, outDir: string): void {
  rmSync(outDir, { recursive: true, force: true });
  cpSync(join(resources, 'res/resource'), join(outDir, config[factsOf(name).word].ver, 'resource'), { recursive: true });
}

/** Copies files of the site, except those that mini-game hosts never load from a package. */
function copy(path: string, to: string): void {
  const filter = (source: string): boolean => !leftOut.test(source.slice(resources.length + 1)) && !source.endsWith('.ogg');
  cpSync(join(resources, path), to, { recursive: true, filter });
}

/** Unpacks the screens' files: hosts read them as text, and compress the whole package themselves. */
function unpackScreens(outDir: string): void {
  for (const folder of ['ui', 'local/ui'].map((it) => join(outDir, it))) {
    const files = readdirSync(folder).filter((file) => file.endsWith('.bin'));
    for (const file of files.map((it) => join(folder, it))) writeFileSync(file, gunzipSync(readFileSync(file)));
  }
}

/** Returns the size of a file or folder in megabytes. */
function sizeOf(path: string): number {
  const state = statSync(path);
  return state.isDirectory() ? readdirSync(path).reduce((sum, file) => sum + sizeOf(join(path, file)), 0) : state.size / megabyte;
}

/** Builds the web page for a native shell, with all of its files in one folder. */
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
  console.log(`package ${sizeOf(outDir).toFixed(1)} MB`);
}
