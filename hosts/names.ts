import type { PlatformWord } from '../src/core/platform_settings';

interface HostFacts {
  /** Key of the host's row in the platform settings. */
  word: PlatformWord;
  /** Value of `runtime` in the host's deployment. */
  runtime: string;
  channel?: string;
  /** File name of the adapter in `src/platform/adapters`. */
  adapter: string;
  /** Set for native shells, which contain the whole game. Mini-game hosts start from a small first package. */
  native?: true;
}

/** All hosts of the game besides the web page. */
const hostFacts = {
  wx: { word: 'wx', runtime: 'wx', adapter: 'wx_sdk' },
  qq: { word: 'qq', runtime: 'qq', adapter: 'qq_sdk' },
  tt: { word: 'tt', runtime: 'tt', adapter: 'tt_sdk' },
  baidu: { word: 'bd', runtime: 'bd', adapter: 'baidu_sdk' },
  oppo: { word: 'oppo', runtime: 'oppo', adapter: 'oppo_sdk' },
  vivo: { word: 'vivo', runtime: 'vivo', adapter: 'vivo_sdk' },
  android: { word: 'android', runtime: 'android', adapter: 'android_sdk', native: true },
  ios: { word: 'ios', runtime: 'ios', adapter: 'ios_sdk', native: true },
  ios_cn: { word: 'ios', runtime: 'ios', channel: 'china', adapter: 'ios_cn_sdk', native: true },
} as const satisfies Record<string, HostFacts>;

export type HostName = keyof typeof hostFacts;

export function factsOf(name: HostName): HostFacts {
  return hostFacts[name];
}

export const hostNames = Object.keys(hostFacts) as HostName[];

export function isHostName(name: string): name is HostName {
  return Object.hasOwn(hostFacts, name);
}
