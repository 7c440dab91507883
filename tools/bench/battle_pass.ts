import { openGame, printer, script, scroll } from './shared/running_game';

/* The ladder of a season with all its levels and rewards: its opening, and scrolling. */

const panel = 'BpassNewMainPanel';
const print = printer('battle_pass');

const game = await openGame('.cache/bench-site-of-panels');
await game.page.evaluate('inspect.settle()');
await game.page.waitForTimeout(200);
await game.page.reload();
await game.page.waitForSelector('canvas[data-panel="MenuPanel"]');
await game.page.waitForTimeout(2500);
print('opening, ms of script', await script(game, `inspect.open('${panel}')`, panel));
print('scrolling, ms of script a frame', await scroll(game, `${panel}/list_reward`));
await game.close();
