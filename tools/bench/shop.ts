import { openGame, printer, script, scroll } from './shared/running_game';

/* The main shop: its opening, and scrolling through all of its shelves. */

const panel = 'ShopPanel';
const print = printer('shop');

const game = await openGame('.cache/bench-site-of-panels');
await game.page.evaluate('inspect.settle()');
await game.page.waitForTimeout(200);
await game.page.reload();
await game.page.waitForSelector('canvas[data-panel="MenuPanel"]');
await game.page.waitForTimeout(2500);
print('opening, ms of script', await script(game, `inspect.open('${panel}')`, panel));
print('scrolling, ms of script a frame', await scroll(game, `${panel}/loader_shop/list_store`));
await game.close();
