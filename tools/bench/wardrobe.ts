import { middle, openGame, printer, script, scroll } from './shared/running_game';

/*
 * Measures the dressing room of a player who owns all clothes: opening it, opening a tab full of clothes, scrolling, and putting clothes
 * on.
 */

const panel = 'WardrobeDetailPanel';
const print = printer('wardrobe');

/**
 * Returns a script that taps an object and measures the milliseconds until everything that the tap needs is loaded. Drawing time is left
 * out, because it depends on the machine.
 */
const tapAndWait = (path: string): string => `(async () => {
  const { x, y, width, height } = inspect.find('${path}');
  const at = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true, button: 0 };
  const canvas = document.querySelector('canvas');
  canvas.dispatchEvent(new MouseEvent('mousedown', { ...at, buttons: 1 }));
  const start = performance.now();
  canvas.dispatchEvent(new MouseEvent('mouseup', at));
  do await new Promise((resolve) => setTimeout(resolve)); while (!inspect.isReady('${panel}') && performance.now() - start < 5000);
  return performance.now() - start;
})()`;

const game = await openGame('.cache/bench-site-of-panels');
const { page } = game;
await page.evaluate(`(async () => {
  const table = await (await fetch('res/config/cloth.json')).json();
  inspect.change('local_wardrobe', { ownCloth: Object.fromEntries(Object.keys(table).map((id) => [id, 1])) });
})()`);

const open = `inspect.open('${panel}', [], 'stage')`;
// The first visit also opens the clothes shop.
print('first opening with the mall, ms of script', await script(game, open, 'ClothMallPanel'));
for (const [closing, behind] of [
  ['ClothMallPanel', panel],
  [panel, 'MenuPanel'],
] as const) {
  // The close buttons of both panels are in the same place, and the second tap of a double tap is ignored.
  await page.waitForTimeout(500);
  const { x, y } = await page.evaluate<{ x: number; y: number }>(`inspect.find('${closing}/btn_close')`);
  await page.mouse.click(x + 15, y + 15);
  await page.waitForFunction(`!inspect.find('${closing}') && inspect.isReady('${behind}')`);
}
print('opening, ms of script', await script(game, open, panel));
print('a tab of 55, ms of script', await script(game, `(${tapAndWait(`${panel}/list_btn:3`)})`, panel));
print('scrolling, ms of script a frame', await scroll(game, `${panel}/list_cloth`));
const times: number[] = [];
for (const piece of [1, 2, 3, 5, 6]) {
  times.push(await page.evaluate<number>(tapAndWait(`${panel}/list_cloth:${piece}`)));
  await page.waitForTimeout(800);
}
print('until something new can be worn, ms', middle(times));
await game.close();
