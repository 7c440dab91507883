import type { Plugin } from 'vite';
import { factsOf, type HostName } from '../hosts/names';
import { config } from '../src/core/platform_settings';

/** Turns the page into a host, with its adapter, before the game starts. Serves the resources at the path where that host has them. */
export function standInHost(name: HostName, server: string): Plugin {
  const { word, adapter } = factsOf(name);
  const remote = `/files/${config[word].ver}/resource/`;
  const query = new URLSearchParams({ host: name, server });
  const scripts = [`/hosts/start.ts?${query}`, `/src/platform/adapters/${adapter}.ts`];
  return {
    name: 'stand-in-host',
    transformIndexHtml: () => scripts.map((src) => ({ tag: 'script', attrs: { type: 'module', src }, injectTo: 'head' })),
    configureServer({ middlewares }) {
      middlewares.use((request, _response, next) => {
        if (request.url?.startsWith(remote)) request.url = `/res/resource/${request.url.slice(remote.length)}`;
        next();
      });
    },
  };
}
