import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import type { Page } from 'playwright-core';
import { createServer } from 'vite';
import { packages } from '../content/ui/packages';
import { launchBrowser } from './browser';
import { buildContent } from './content/run';
import { projectFolder } from './content/step';

const usage = `npm run look -- <what> [options]

  ComposePanel               the panel in the running game, with sample data
  Common/CommonAlertPanel    one component
  Common                     contact sheets of a package
  people                     everybody; people/faces, people/suits, people/john, people/action_walk

  --lang de_De,th_TH         languages, a picture each (en_US)
  --tall                     a long phone, 826 by 1789, instead of 826 by 1468
  --pages ctrl_type:1,…      controller pages
  --play show --time 300     a transition, and the milliseconds until the picture
  --frames 6 --step 80       a row of pictures, so many milliseconds apart
  --out folder               where the pictures go (.cache/look)`;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: 'string', default: 'en_US' },
    tall: { type: 'boolean', default: false },
    pages: { type: 'string', default: '' },
    play: { type: 'string', default: '' },
    time: { type: 'string', default: '600' },
    frames: { type: 'string', default: '1' },
    step: { type: 'string', default: '80' },
    out: { type: 'string', default: join(projectFolder, '.cache/look') },
    ground: { type: 'string', default: '#fbf0da' },
    help: { type: 'boolean', default: false },
  },
});

async function save(page: Page, name: string): Promise<void> {
  const path = join(values.out, `${name.replaceAll('/', '-')}.png`);
  await page.screenshot({ path });
  console.log(path);
}

const isPeople = (what: string): boolean => /^people\b/.test(what);

/** A component, a package or people, on a page of its own. */
async function lookAtComponents(page: Page, site: string, what: string, lang: string): Promise<void> {
  const isSheet = !what.includes('/') || isPeople(what);
  const frames = Number(values.frames);
  for (let index = 0, count = isSheet ? 1 : frames; index < count; index++) {
    const time = Number(values.time) + (isSheet ? 0 : index * Number(values.step));
    const query = new URLSearchParams({
      show: what,
      lang,
      pages: values.pages,
      play: values.play,
      ground: values.ground,
      time: String(time),
    });
    if (isSheet) query.set('page', String(index));
    await page.goto(`${site}look.html?${query}`);
    await page.waitForFunction(() => document.title.startsWith('ready'), undefined, { timeout: 60_000 });
    if (isSheet) count = Number((await page.title()).split(' ')[1]);
    await save(page, `${what}-${lang}${count > 1 ? `-${index + 1}` : ''}`);
  }
}

/** A panel in the game itself. */
async function lookAtPanel(page: Page, site: string, panel: string, lang: string): Promise<void> {
  await page.goto(site);
  await page.waitForSelector('canvas[data-panel]:not([data-panel="LoadingPanel"])', { timeout: 60_000 });
  await page.waitForFunction(() => globalThis.inspect);
  await page.evaluate((code) => globalThis.inspect.speak(code), lang);
  await page.evaluate((id) => globalThis.inspect.open(id), panel);
  await page.waitForTimeout(Number(values.time) + 900);
  for (let index = 0; index < Number(values.frames); index++) {
    await save(page, `${panel}-${lang}${index ? `-${index + 1}` : ''}`);
    await page.waitForTimeout(Number(values.step));
  }
}

async function look(): Promise<void> {
  const [what] = positionals;
  if (!what || values.help) return console.log(usage);
  if (!(await buildContent())) console.error('Showing what could be built.');
  mkdirSync(values.out, { recursive: true });
  const server = await createServer({ root: projectFolder, logLevel: 'warn', server: { port: 0, host: '127.0.0.1', watch: null } });
  await server.listen();
  const site = server.resolvedUrls?.local[0] ?? '';
  const browser = await launchBrowser();
  const viewport = isPeople(what) ? { width: 1652, height: 1468 } : { width: 826, height: values.tall ? 1789 : 1468 };
  const page = await browser.newPage({ viewport, deviceScaleFactor: isPeople(what) ? 2 : 1 });
  page.on('pageerror', (error) => console.error(error));
  page.on('console', (message) => message.type() !== 'log' && message.type() !== 'debug' && console.error(message.text()));
  const isPanel = !what.includes('/') && what !== 'people' && !(what in packages);
  for (const lang of values.lang.split(','))
    if (isPanel) await lookAtPanel(page, site, what, lang);
    else await lookAtComponents(page, site, what, lang);
  await browser.close();
  await server.close();
}

await look();
