import { createReadStream, existsSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, normalize } from 'node:path';
import type { Browser } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { projectFolder } from '../../tools/content/step';
import { buildMiniGame } from '../../tools/host_packages';
import { memoryDisk } from '../../tools/server/fixture';
import { GameServer } from '../../tools/server/game_server';
import { listen } from '../../tools/server/listen';
import { launchBrowser, phone } from './browser';

const folder = join(projectFolder, `.cache/host-package-${process.pid}`);
const remote = /^\/game-files\/[\d.]+\/resource\//;
let browser: Browser;
let game: Server;
let files: Server;

const addressOf = (server: Server): string => `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

beforeAll(async () => {
  const worker = { input: 'hosts/bare_host.ts', output: { format: 'iife', entryFileNames: 'bare_host.js' } } as const;
  await buildMiniGame('wx', join(folder, 'game'));
  await build({
    configFile: false,
    root: projectFolder,
    publicDir: false,
    logLevel: 'warn',
    build: { outDir: folder, emptyOutDir: false, rolldownOptions: worker },
  });
  files = createServer(({ url = '/' }, response) => {
    const path = decodeURIComponent(url);
    if (path === '/') return void response.setHeader('Content-Type', 'text/html').end('<canvas></canvas>');
    const file = remote.test(path)
      ? join(projectFolder, 'generated/resources/res/resource', path.replace(remote, ''))
      : join(folder, normalize(path));
    if (!existsSync(file)) return void response.writeHead(404).end();
    if (file.endsWith('.js')) response.setHeader('Content-Type', 'text/javascript');
    // Hosts forbid code that is created at run time, such as `eval`.
    response.setHeader('Content-Security-Policy', "script-src 'self'");
    createReadStream(file).pipe(response);
  });
  await new Promise<void>((resolve) => files.listen(0, '127.0.0.1', resolve));
  game = await listen(new GameServer(memoryDisk()));
  browser = await launchBrowser();
});

afterAll(async () => {
  await browser?.close();
  files?.close();
  game?.close();
  rmSync(folder, { recursive: true, force: true });
});

it('plays from the packages of a mini-game host, without page, fonts and browser functions', async () => {
  const page = await browser.newPage({ viewport: phone });
  const errors: string[] = [];
  page.on('console', (message) => message.type() === 'error' && !message.text().includes('favicon') && errors.push(message.text()));
  await page.goto(addressOf(files));
  await page.evaluate((server) => {
    const canvas = document.querySelector('canvas')!.transferControlToOffscreen();
    const settings = { canvas, width: innerWidth, height: innerHeight, folder: `${location.origin}/game/`, server };
    new Worker('/bare_host.js').postMessage(settings, [canvas]);
  }, addressOf(game));
  const [worker] = page.workers().length ? page.workers() : [await page.waitForEvent('worker')];
  const screen = () => worker!.evaluate(() => globalThis.document?.querySelector('canvas')?.getAttribute('data-panel'));
  await expect.poll(screen, { timeout: 60_000 }).toBe('MenuPanel');
  expect(errors.filter((text) => !text.startsWith('Failed to load resource'))).toEqual([]);
  await page.close();
});
