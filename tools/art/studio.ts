import { createReadStream, existsSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { launchBrowser } from '../browser';
import { projectFolder } from '../content/step';
import { findBrowser, howToGetBrowser } from '../install.mjs';

/** A task for the studio page: a function of a module in content/art, with its arguments. */
export interface Order {
  module: string;
  call: string;
  args: unknown[];
  /** Quality of the pictures, from 0 to 1. */
  quality?: number;
}

const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.mjs': 'text/javascript', '.woff2': 'font/woff2' };
const folders = [join(projectFolder, 'content/art'), join(projectFolder, 'node_modules')];

/** Opens the studio page, which renders models as pictures, in browsers without a window. Each open page has its own browser. */
export class Studio {
  private readonly browsers: Browser[] = [];
  private server?: Promise<Server>;

  async open(): Promise<Page> {
    if (!findBrowser()) throw new Error(`npm run art draws in a browser and found none. ${howToGetBrowser}`);
    this.server ??= serve();
    const browser = await launchBrowser();
    this.browsers.push(browser);
    const page = await browser.newPage();
    page.on('console', (message) => message.type() === 'error' && console.error(message.text()));
    const { port } = (await this.server).address() as AddressInfo;
    await page.goto(`http://127.0.0.1:${port}/content/art/studio.html`);
    await page.waitForFunction(() => document.title === 'ready');
    return page;
  }

  async close(): Promise<void> {
    await Promise.all(this.browsers.map((browser) => browser.close()));
    const server = await this.server;
    server?.close();
    server?.closeAllConnections();
  }
}

/** Runs an order in the studio page. Returns the drawn files by name. */
export async function draw(page: Page, order: Order): Promise<Record<string, Buffer>> {
  const files = await page.evaluate(
    (it) => (globalThis as unknown as { draw(it: Order): Promise<Record<string, string>> }).draw(it),
    order,
  );
  return Object.fromEntries(Object.entries(files).map(([name, data]) => [name, Buffer.from(data, 'base64')]));
}

async function serve(): Promise<Server> {
  const server = createServer((request, response) => {
    const file = join(projectFolder, normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://here').pathname)));
    if (!folders.some((folder) => file.startsWith(folder)) || !existsSync(file)) return response.writeHead(404).end();
    response.writeHead(200, { 'content-type': TYPES[extname(file)] ?? 'application/octet-stream' });
    createReadStream(file).pipe(response);
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  return server;
}
