import { scriptedHost } from './host';

/*
 * Makes a browser's page the mini-game host, before the game's own script runs. `?player=anna` in the page's address logs another
 * player in. This script's own address names the game server: `start.ts?server=http://…`.
 */
const server = new URL(import.meta.url).searchParams.get('server') ?? '';
const player = new URLSearchParams(location.search).get('player') ?? 'me';
const screen = { width: innerWidth, height: innerHeight, notch: 0 };

globalThis.deployment = {
  runtime: 'wx',
  settings: { wx: { data_server: `${server}/data`, func_server: `${server}/func`, cdn: '/files/' } },
};
Object.assign(globalThis, { wx: scriptedHost({ player, screen }) });
