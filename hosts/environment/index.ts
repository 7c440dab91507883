import { HostCrypto } from './chance';
import { HostAbortController, hostFetch } from './network';
import { makePage } from './page';
import { HostAudio, HostAudioContext, HostBufferSource } from './sound';
import { HostTextDecoder, HostTextEncoder } from './texts';

/* Defines the browser's globals that the game and its renderer need on a mini-game host. Must run before both of them. */

const always = {
  ...makePage(),
  window: globalThis,
  self: globalThis,
  fetch: hostFetch,
  AbortController: HostAbortController,
  Audio: HostAudio,
  AudioContext: HostAudioContext,
  AudioBufferSourceNode: HostBufferSource,
};
/** Globals that some hosts already have. */
const ifMissing = {
  navigator: { userAgent: 'mini-game', platform: '', maxTouchPoints: 5 },
  location: { href: '', search: '' },
  crypto: new HostCrypto(),
  TextEncoder: HostTextEncoder,
  TextDecoder: HostTextDecoder,
  performance: { now: Date.now },
  queueMicrotask: (action: () => void): void => void Promise.resolve().then(action),
};

const surroundings = globalThis as Record<string, unknown>;
const put = (name: string, value: unknown): void => {
  Object.defineProperty(surroundings, name, { value, configurable: true, writable: true });
};
for (const [name, value] of Object.entries(always)) put(name, value);
for (const [name, value] of Object.entries(ifMissing)) if (surroundings[name] === undefined) put(name, value);
