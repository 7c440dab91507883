import { packages as register } from '../content/ui/packages';
import { LangManager } from './core/lang_manager';
import { clock } from './engine/clock';
import { loader } from './engine/loader';
import { stage } from './engine/stage';
import { showPeople } from './look_people';
import { Component, Graph, packages, root, settings, TextField, type UIObject } from './toolkit';

/*
 * Shows components by themselves, for `npm run look`: ?show=Common for a sheet of a whole package, ?show=Common/CommonAlertPanel
 * for one. `lang` chooses the language, `page` the sheet, `pages=ctrl_type:1` controller pages, `play=show` a transition,
 * `time` the milliseconds that pass before the picture.
 */

const query = new URLSearchParams(location.search);
const binders = import.meta.glob<Record<string, { bindAll(): void }>>('../generated/views/binders/*.ts');

const language = query.get('lang') ?? 'en_US';
const margin = 24;
const caption = 26;

async function loadPackage(name: string): Promise<void> {
  const binder = binders[`../generated/views/binders/${name}.ts`];
  if (binder) for (const it of Object.values(await binder())) it.bindAll();
  await packages.load(register[name]?.path ?? `ui/${name}`);
}

/** Gives texts named after a text of the game its words, as screens do. */
function translate(item: UIObject): void {
  const text = item instanceof TextField && item.name.startsWith('lang_') && LangManager.ins.getTextById(item.name);
  if (text && text !== item.name) item.text = text;
  if (!(item instanceof Component)) return;
  for (const name of ['ctrl_lang', 'cLang']) {
    const controller = item.getController(name);
    if (controller) controller.selectedPage = language;
  }
  for (const child of item.children) translate(child);
}

function create(packageName: string, name: string): Component | undefined {
  const item = packages.create(packageName, name);
  if (!item) return undefined;
  for (const pair of (query.get('pages') ?? '').split(',').filter(Boolean)) {
    const [controller = '', page = ''] = pair.split(':');
    item.getController(controller)?.setSilently(/^\d+$/.test(page) ? Number(page) : page);
  }
  translate(item);
  const play = query.get('play');
  if (play) item.getTransition(play)?.play();
  return item;
}

function write(words: string, x: number, y: number, width: number): void {
  const text = new TextField();
  text.setSize(width, caption);
  text.fontSize = 18;
  text.color = '#6b432a';
  text.text = words;
  text.setPosition(x, y);
  root.addChild(text);
}

/** A screen is cut off at its edges: what dims the game would cover its neighbours. */
function framed(item: Component): Component {
  item.setPivot(0, 0);
  if (item.width < stage.designWidth) return item;
  const frame = new Component();
  frame.setSize(item.width, item.height);
  frame.clipped = true;
  frame.addChild(item);
  return frame;
}

/** Fills sheets row by row, and shows the one that is asked for. Answers how many there are. */
function showSheet(packageName: string, asked: number): number {
  const names = Object.keys(packages.get(packageName)?.definition.components ?? {});
  let [x, y, rowHeight, sheet] = [margin, margin, 0, 0];
  for (const name of names) {
    const made = create(packageName, name);
    if (!made) continue;
    const item = framed(made);
    const scale = Math.min(1, 560 / item.width, 520 / item.height);
    const width = Math.max(item.width * scale, 150);
    const height = item.height * scale + caption;
    if (x + width > root.width - margin) [x, y, rowHeight] = [margin, y + rowHeight + margin, 0];
    if (y + height > root.height - margin) [x, y, rowHeight, sheet] = [margin, margin, 0, sheet + 1];
    if (sheet === asked) {
      item.setScale(scale);
      item.setPosition(x, y + caption);
      root.addChild(item);
      write(name, x, y, width + margin);
    } else item.dispose();
    x += width + margin;
    rowHeight = Math.max(rowHeight, height);
  }
  return sheet + 1;
}

async function show(): Promise<void> {
  const [folder = '', name] = (query.get('show') ?? 'Common').split('/');
  const packageName = register[folder]?.name ?? folder;
  await stage.start(document.querySelector('canvas') as HTMLCanvasElement);
  settings.playSound = () => {};
  await Promise.all([loader.load(['language', 'configure', 'script'].map((it) => `res/config/${it}.json`)), loadPackage('Common')]);
  if (packageName !== 'Common' && packageName !== 'people') await loadPackage(folder);
  LangManager.ins.initLanguage();
  LangManager.ins.chooseLanguage(language);
  const ground = new Graph();
  ground.setSize(root.width, root.height);
  ground.color = query.get('ground') ?? '#fbf0da';
  root.addChild(ground);
  let sheets = 1;
  if (packageName === 'people') sheets = await showPeople(name ?? '', Number(query.get('page') ?? 0));
  else if (name) {
    const item = create(packageName, name);
    if (item?.width === 826) item.setSize(root.width, root.height);
    if (item) {
      item.setPosition(Math.round((root.width - item.width) / 2), Math.round((root.height - item.height) / 2));
      root.addChild(item);
    }
  } else sheets = showSheet(packageName, Number(query.get('page') ?? 0));
  await document.fonts.ready;
  clock.run(Number(query.get('time') ?? 600));
  await new Promise((resolve) => setTimeout(resolve, 400));
  document.title = `ready ${sheets}`;
}

void show();
