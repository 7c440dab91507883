import { createServer } from 'vite';
import { hostNames, isHostName } from '../hosts/names';
import { projectFolder } from './content/step';
import { FreshContent } from './fresh_content';
import { standInHost } from './hosts';
import { readOptions, stop, wholeNumber } from './options';
import { startServer } from './server/start';

const { values } = readOptions('npm start -- [--host wx]', { options: { host: { type: 'string' } } });

/**
 * Serves the game for development and reloads the page when code or content changes. With `--host wx` the page acts as that mini-game host,
 * and a local game server runs beside it.
 */
async function serve(): Promise<void> {
  const name = values.host;
  if (name !== undefined && !isHostName(name)) stop(`There is no host "${name}". Hosts: ${hostNames.join(', ')}`);
  const port = process.env.PORT ? wholeNumber('PORT', process.env.PORT) : 5173;
  const content = new FreshContent();
  const failed = await content.build();
  const plugins = name ? [standInHost(name, await startServer())] : [];
  // Only this machine can open the page, unless HOST also allows phones in the same network.
  const host = process.env.HOST || '127.0.0.1';
  const server = await createServer({ root: projectFolder, plugins, server: { port, host, strictPort: Boolean(process.env.PORT) } });
  await server.listen();
  server.printUrls();
  if (failed.length) console.error(`\nFailed steps: ${failed.join(', ')} (see above). They run again when you save a change.`);
  content.keep(() => server.ws.send({ type: 'full-reload' }));
}

await serve();
