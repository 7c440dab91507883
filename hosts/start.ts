import { isHostName } from './names';
import { buyInStore, watchVideo } from './page_windows';
import type { Script } from './script';
import { standIn } from './stand_in';

/*
 * Makes a browser's page the host that this script's own address names, before the game's own script runs. The page's address may
 * script it: `?player=anna` logs another player in, `?video=none`, `?purchase=late` and `?refusedLogins=1` let things go wrong.
 */
const own = new URL(import.meta.url).searchParams;
const wishes = Object.fromEntries(new URLSearchParams(location.search));
const name = own.get('host') ?? '';

if (!isHostName(name)) throw new Error(`There is no stand-in for "${name}".`);
const script: Script = {
  player: 'me',
  screen: { width: innerWidth, height: innerHeight, notch: 0 },
  video: watchVideo,
  purchase: buyInStore,
  ...wishes,
  refusedLogins: Number(wishes.refusedLogins ?? 0),
};
const { shell, host } = standIn(name, script, own.get('server') ?? '');

// The store tells the game server itself what was paid.
if (shell) {
  shell.store.onPaid = ({ order, token }) =>
    void fetch(`${own.get('server')}/orderPaid`, { method: 'POST', body: JSON.stringify({ order, token }) });
}
// Who leaves the page leaves the game.
if (host) document.addEventListener('visibilitychange', () => (document.hidden ? host.hide() : host.show()));
Object.assign(globalThis, { standIn: { script, shell, host } });
