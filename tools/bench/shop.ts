import { openGame, printer, script, scroll } from './shared/running_game';

/* Measures the main shop: opening it, and scrolling through all of its shelves. */

const panel = 'ShopPanel';
const print = printer('shop');

const game = await openGame('.cache/bench-site-of-panels');
print('opening, ms of script', await script(game, `inspect.open('${panel}')`, panel));
print('scrolling, ms of script a frame', await scroll(game, `${panel}/loader_shop/list_store`));
await game.close();
