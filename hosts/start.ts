import { isHostName } from './names';
import { buyInStore, watchVideo } from './page_windows';
import type { Script } from './script';
import { standIn } from './stand_in';

/*
 * Turns the browser's page into the host that is named in this script's own address, before the game's script runs. Parameters in the
 * page's address change the host's answers: `?player=anna` logs in another player; `?video=none`, `?purchase=late` and `?refusedLogins=1`
 * cause failures.
 */
const own = new URL(import.meta.url).searchParams;
const wishes = Object.fromEntries(new URLSearchParams(location.search));
const name = own.get('host') ?? '';

if (!isHostName(name)) throw new Error(`There is no host "${name}".`);
const script: Script = {
  player: 'me',
  screen: { width: innerWidth, height: innerHeight, notch: 0 },
  video: watchVideo,
  purchase: buyInStore,
  ...wishes,
  refusedLogins: Number(wishes.refusedLogins ?? 0),
};
const { shell, host } = standIn(name, script, own.get('server') ?? '');

// Payments are reported to the game server by the store, not by the game.
if (shell) {
  shell.store.onPaid = ({ order, token }) =>
    void fetch(`${own.get('server')}/orderPaid`, { method: 'POST', body: JSON.stringify({ order, token }) });
}
// Hiding the page counts as leaving the game.
if (host) document.addEventListener('visibilitychange', () => (document.hidden ? host.hide() : host.show()));
Object.assign(globalThis, { standIn: { script, shell, host } });
