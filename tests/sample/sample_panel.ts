import {
  boxes,
  button,
  controller,
  decor,
  drawn,
  font,
  list,
  loader,
  move,
  onRole,
  panel,
  pulse,
  screen,
  text,
  transition,
  use,
  when,
} from '../../content/ui/kit';
import { input } from '../../src/engine/input';
import { Skeleton, SkeletonTemplate } from '../../src/engine/skeleton';
import { type Button, type List, packages, root, type UIObject } from '../../src/toolkit';

/* A panel with the most common kinds of UI objects, and a simulated player who uses it. */

export const Row = button(
  [600, 100],
  [
    controller('button', ['up', 'down']),
    when('button', 'up', decor([0, 0, 600, 100], boxes.row)),
    when('button', 'down', decor([0, 0, 600, 100], boxes.chosenCell)),
    text('title', [30, 0, 540, 100], font.name),
  ],
  { mode: 'radio' },
);

export const Turn = button([300, 110], [decor([0, 0, 300, 110], boxes.button('green')), text('title', [20, 0, 260, 100], onRole('green'))]);

const square = (fill: string, size: number) => drawn([{ kind: 'box', area: [0, 0, 100, 100], fill }])(size, size);
export const body = square('#2c7fab', 100);
export const head = square('#ea5343', 80);

export const SamplePanel = panel(screen, [
  controller('ctrl_page', ['fruits', 'figure']),
  decor([63, 100, 700, 1100], boxes.window),
  when('ctrl_page', 'fruits', list('list_fruits', [113, 300, 600, 320], 'Row', { gap: [0, 20], scroll: { direction: 'vertical' } })),
  when('ctrl_page', 'figure', loader('loader_figure', [413, 700, 0, 0])),
  text('txt_title', [113, 150, 600, 100], font.title, 'Fruits', { on: { ctrl_page: { figure: { text: 'Somebody' } } } }),
  use('btn_turn', 'Turn', [263, 1000], { title: 'Turn over' }),
  transition('mc_rise', { ...move('txt_title', [113, 250], [113, 150], { duration: 300, ease: 'linear' }), toLabel: 'top' }),
  transition('mc_pulse', pulse('btn_turn'), { auto: -1 }),
]);

const fruits = ['Apple', 'Pear', 'Plum', 'Cherry', 'Quince', 'Fig'];

/** Log that `playSample` must return. */
export const diary = [
  'Apple, Pear, Plum, Cherry, Quince, Fig',
  'rises',
  'top',
  'risen to 150',
  'chose Pear',
  'the finger pulled, and nothing was chosen',
  'chose Fig',
  'Somebody on the page figure, the list is gone',
  'nods low',
  'stands still',
];

/** Builds the panel and plays with it. Returns a log of the events. `pass` lets the given milliseconds go by. */
export async function playSample(pass: (milliseconds: number) => Promise<void>): Promise<string[]> {
  const seen: string[] = [];
  const shown = root.addChild(packages.create('Sample', 'SamplePanel')!);
  const [title, turn] = [shown.getChild('txt_title')!, shown.getChild('btn_turn')!];
  const rows = shown.getChild<List>('list_fruits')!;
  const page = shown.getController('ctrl_page')!;
  rows.itemRenderer = (index, row: Button) => {
    row.title = fruits[index]!;
  };
  rows.on('clickItem', undefined, (row: Button, index: number) => {
    const isMarked = row.selected && row.getController('button')!.selectedPage === 'down';
    if (isMarked && rows.selectedIndex === index) seen.push(`chose ${row.title}`);
  });
  turn.on('click', undefined, () => {
    page.selectedPage = 'figure';
  });
  rows.numItems = fruits.length;
  seen.push(rows.children.map((it) => it.text).join(', '));

  const rise = shown.getTransition('mc_rise')!;
  rise.setHook('top', () => seen.push('top'));
  const risen = new Promise<void>((resolve) => rise.play(1, 0, resolve));
  while (title.y === 250) await pass(10);
  seen.push(title.y > 150 ? 'rises' : 'jumped');
  await Promise.all([risen, pass(300)]);
  seen.push(`risen to ${title.y}`);

  tap(rows.getItem(1)!);
  const { x, y } = rows.localToGlobal(300, 300);
  input.press(x, y);
  for (let way = 0; way <= 500; way += 50) input.move(x, y - way);
  await pass(200);
  input.release();
  await pass(1500);
  if (rows.scrollY === rows.contentHeight - rows.height) seen.push('the finger pulled, and nothing was chosen');
  tap(rows.getItem(fruits.length - 1)!);
  tap(turn);
  seen.push(`${title.text} on the page ${page.selectedPage}, the list is ${rows.showing ? 'still there' : 'gone'}`);

  const figure = new Skeleton((await SkeletonTemplate.load('figure.sk'))!);
  for (const part of ['body', 'head']) figure.slot(part)!.replace(packages.getPicture(`ui://Sample/${part}`)!.texture, part);
  shown.getChild('loader_figure')!.node.addChild(figure);
  figure.events.on('label', undefined, ({ name }: { name: string }) => seen.push(`nods ${name}`));
  figure.events.on('stopped', undefined, () => seen.push('stands still'));
  figure.play('nod', { loop: false });
  await pass(600);
  return seen;
}

function tap(target: UIObject): void {
  const { x, y } = target.localToGlobal(target.width / 2, target.height / 2);
  input.press(x, y);
  input.release();
}
