import { openGame, printer, script, scroll } from './shared/running_game';

/* Measures the panel with all levels and rewards of a season: opening it, and scrolling. */

const panel = 'BpassNewMainPanel';
const print = printer('battle_pass');

const game = await openGame('.cache/bench-site-of-panels');
print('opening, ms of script', await script(game, `inspect.open('${panel}')`, panel));
print('scrolling, ms of script a frame', await scroll(game, `${panel}/list_reward`));
await game.close();
