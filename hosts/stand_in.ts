import type { Deployment } from '../src/core/deployment';
import { scriptedHost, scriptedKit } from './mini_game';
import { factsOf, type HostName } from './names';
import { scriptedQuickGame } from './quick_game';
import type { Script } from './script';
import { scriptedShell } from './shell';

/** The imitated host. Tests use it to check the game's calls and to act for the player. */
export interface StandIn {
  host?: ReturnType<typeof scriptedHost>;
  quickGame?: ReturnType<typeof scriptedQuickGame>;
  shell?: ReturnType<typeof scriptedShell>;
}

/** Defines the global objects of a host. Must run before the game starts. `server` is the game server's address. */
export function standIn(name: HostName, script: Script, server: string): StandIn {
  const { word, runtime, channel, native } = factsOf(name);
  const files = native ? {} : { cdn: '/files/' };
  const deployment: Deployment = {
    runtime,
    ...(channel && { channel }),
    settings: { [word]: { data_server: `${server}/data`, func_server: `${server}/func`, ...files } },
    analytics: server,
    purchaseLog: server,
  };
  Object.assign(globalThis, { deployment, wx: undefined, qq: undefined, tt: undefined, swan: undefined, qg: undefined, QOR: undefined });
  globalThis.nativeRuntime = undefined;
  if (native) {
    const shell = scriptedShell(runtime === 'android' ? 'android' : 'ios', script);
    globalThis.nativeRuntime = shell.runtime;
    return { shell };
  }
  if (name === 'oppo' || name === 'vivo') {
    const quickGame = scriptedQuickGame(script);
    Object.assign(globalThis, { qg: quickGame });
    return { quickGame };
  }
  const host = scriptedHost(script);
  if (name === 'qq') Object.assign(globalThis, { QOR: scriptedKit(script) });
  Object.assign(globalThis, { [name === 'baidu' ? 'swan' : name]: host });
  return { host };
}
