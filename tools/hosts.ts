import type { Plugin } from 'vite';
import { config } from '../src/core/platform_settings';

/** Hosts that a page can stand in for. */
export const hostNames = ['wx'] as const;
type HostName = (typeof hostNames)[number];

export function isHostName(name: string): name is HostName {
  return hostNames.some((known) => known === name);
}

/** Has the host's start script run before the game, and serves the resources from where that host has them. */
export function standInHost(name: HostName, server: string): Plugin {
  const remote = `/files/${config[name].ver}/resource/`;
  return {
    name: 'stand-in-host',
    transformIndexHtml: () => [
      { tag: 'script', attrs: { type: 'module', src: `/hosts/${name}/start.ts?server=${encodeURIComponent(server)}` }, injectTo: 'head' },
    ],
    configureServer({ middlewares }) {
      middlewares.use((request, _response, next) => {
        if (request.url?.startsWith(remote)) request.url = `/res/resource/${request.url.slice(remote.length)}`;
        next();
      });
    },
  };
}
