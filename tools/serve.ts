import { parseArgs } from 'node:util';
import { createServer, type Plugin } from 'vite';
import { hostNames, isHostName } from '../hosts/names';
import { projectFolder } from './content/step';
import { FreshContent } from './fresh_content';
import { standInHost } from './hosts';
import { startServer } from './server/start';

const { values } = parseArgs({ options: { host: { type: 'string' } } });

/**
 * Serves the game for development and reloads the page when code or content changes. With `--host wx` the page acts as that mini-game host,
 * and a local game server runs beside it.
 */
async function serve(): Promise<void> {
  const content = new FreshContent();
  const failed = await content.build();
  const port = Number(process.env.PORT) || 5173;
  const plugins = values.host ? [await hostOf(values.host)] : [];
  // Only this machine can open the page, unless HOST also allows phones in the same network.
  const host = process.env.HOST || '127.0.0.1';
  const server = await createServer({ root: projectFolder, plugins, server: { port, host, strictPort: Boolean(process.env.PORT) } });
  await server.listen();
  server.printUrls();
  if (failed.length) console.error(`\nFaults in ${failed.join(', ')}, see above. They are built again at the next change.`);
  content.keep(() => server.ws.send({ type: 'full-reload' }));
}

async function hostOf(name: string): Promise<Plugin> {
  if (!isHostName(name)) throw new Error(`There is no stand-in for "${name}", only for ${hostNames.join(', ')}.`);
  return standInHost(name, await startServer());
}

await serve();
