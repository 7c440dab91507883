import { currentDeployment } from '../core/deployment';

declare module '../core/deployment' {
  interface Deployment {
    /** Ids under which the host knows this game's ads, messages and reports. */
    hostIds?: Partial<Record<HostId, string>>;
  }
}

const ids = [
  'wx-interstitial',
  'wx-banner-wide',
  'wx-banner-narrow',
  'wx-grid',
  'wx-custom',
  'wx-message-1',
  'wx-message-2',
  'wx-message-3',
  'wx-stay-branch',
  'qq-video',
  'qq-interstitial',
  'qq-box',
  'qq-message-1',
  'qq-message-2',
  'qq-message-3',
  'oppo-native-banner',
  'oppo-native-interstitial',
  'oppo-native-icon',
  'oppo-portal',
  'oppo-game-banner',
  'vivo-insert',
  'vivo-custom',
  'tt-interstitial',
  'tt-share-template',
  'bd-application',
] as const;

/** Ad slots that exist only if the deployment gives their ids. */
const unused = ['qq-grid', 'qq-custom', 'vivo-native-banner', 'vivo-native-interstitial'] as const;

export type HostId = (typeof ids)[number] | (typeof unused)[number];

/**
 * Returns the deployment's id for a slot. Without one, returns the slot's name, which is no real id and works only on the stand-ins in
 * `hosts/`.
 */
export function hostId(slot: HostId): string {
  return currentDeployment().hostIds?.[slot] ?? (unused.some((name) => name === slot) ? '' : slot);
}
