import { watch } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { createServer, type Plugin, type ViteDevServer } from 'vite';
import { hostNames, isHostName } from '../hosts/names';
import { buildContent, loadStep, stampOf, stepNames } from './content/run';
import { projectFolder } from './content/step';
import { standInHost } from './hosts';
import { startServer } from './server/start';

const { values } = parseArgs({ options: { host: { type: 'string' } } });

/**
 * Serves the game for development: a change of the code or of the content is seen at once. With `--host wx` the page is that
 * mini-game host, and a game server stands in beside it.
 */
async function serve(): Promise<void> {
  const changes = await watchContent();
  if (!(await buildContent())) process.exit(1);
  const port = Number(process.env.PORT) || 5173;
  const plugins = values.host ? [await hostOf(values.host)] : [];
  // Only this machine sees the sources, unless HOST opens them to a phone in the same network.
  const host = process.env.HOST || '127.0.0.1';
  const server = await createServer({ root: projectFolder, plugins, server: { port, host, strictPort: Boolean(process.env.PORT) } });
  await server.listen();
  server.printUrls();
  buildChanges(changes, server);
}

async function hostOf(name: string): Promise<Plugin> {
  if (!isHostName(name)) throw new Error(`There is no stand-in for "${name}", only for ${hostNames.join(', ')}.`);
  return standInHost(name, await startServer());
}

/** The steps whose sources have changed. `onChange` is told of each change. */
interface Changes {
  readonly steps: Set<string>;
  onChange?: () => void;
}

/** Watches from before the first build on, so that nothing is missed that is edited meanwhile. */
async function watchContent(): Promise<Changes> {
  const steps = await Promise.all(stepNames.map(async (name) => ({ name, sources: (await loadStep(name)).sources })));
  const changes: Changes = { steps: new Set() };
  for (const folder of ['content', 'tools', 'src'])
    watch(join(projectFolder, folder), { recursive: true }, (_event, file) => {
      if (!file) return;
      const path = `${folder}/${file.toString().replaceAll('\\', '/')}`;
      for (const { name, sources } of steps)
        if (sources.some((source) => path === source || path.startsWith(`${source}/`))) changes.steps.add(name);
      if (changes.steps.size) changes.onChange?.();
    }).on('error', (error: NodeJS.ErrnoException) => {
      // A folder has gone before it could be watched.
      if (error.code !== 'ENOENT') throw error;
    });
  return changes;
}

/** Runs the steps again whose sources change, and reloads the page when that changes what the game loads. */
function buildChanges(changes: Changes, server: ViteDevServer): void {
  let waiting: NodeJS.Timeout | undefined;
  let running = false;

  const site = (): string => stampOf(['generated/resources']);
  let shown = site();
  const buildAndShow = async (names: readonly string[]): Promise<void> => {
    if (!(await buildContent(names)) || site() === shown) return;
    shown = site();
    server.ws.send({ type: 'full-reload' });
  };
  let fonts = Promise.resolve();
  const build = async (): Promise<void> => {
    if (running) return;
    running = true;
    while (changes.steps.size) {
      // A new sign costs the fonts seconds, and nothing waits for them: a text can be read without.
      const withFonts = changes.steps.delete('fonts');
      const names = [...changes.steps];
      changes.steps.clear();
      if (names.length) await buildAndShow(names);
      if (withFonts) fonts = fonts.then(() => buildAndShow(['fonts']));
    }
    running = false;
  };

  changes.onChange = () => {
    clearTimeout(waiting);
    waiting = setTimeout(build, 50);
  };
  if (changes.steps.size) changes.onChange();
}

await serve();
