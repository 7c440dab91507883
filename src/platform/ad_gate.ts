import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { type AdCfg, Global } from '../core/global';

export const banner = 1;
export const interstitial = 2;
type AdKind = typeof banner | typeof interstitial;

const second = 1000;

/**
 * Checks the server's rules for banners and interstitials: not right after the login, not too often, and not for every group of players.
 * Times are server times in milliseconds.
 */
export function mayShowAd(kind: AdKind, cfg: AdCfg, now: number, loginTime: number | undefined, lastAd: number | undefined): boolean {
  if (loginTime === undefined || now - loginTime <= cfg.loginwait * second) return false;
  if (!hasPlayedEnough(cfg)) return false;
  const band = cfg.statusID.indexOf(String(features.user?.statusArea));
  if (band < 0) {
    MDebug.error('no rule for ads covers the status', features.user?.statusArea);
    return false;
  }
  const today = features.purchases?.getUserType() ?? 1;
  if (kind === interstitial) {
    const wait = cfg.wait[band];
    if (!wait || wait === '0') return false;
    const gap = valueFor(wait, today);
    if (gap !== undefined && lastAd !== undefined && now - lastAd <= gap * second) return false;
  }
  return valueFor(cfg.behavior[band] ?? '', today) !== 0;
}

/** Checks whether the player has played long enough today. The day of the registration has its own minimum. */
function hasPlayedEnough({ newwait, daywait }: AdCfg): boolean {
  const record = features.purchases?.record;
  if (record?.day_first_protect) return true;
  const peace = (Global.ins.newbieType === 1 ? newwait : daywait) * second;
  const played = features.user?.record.user_onlineTime ?? 0;
  if (played === 0 || played <= peace) return false;
  if (record) record.day_first_protect = true;
  return true;
}

/** Returns the value for a kind of player (`getUserType`) from a text such as "1:60,2:0". */
function valueFor(pairs: string, kind: number): number | undefined {
  const pair = pairs.split(',').find((text) => Number(text.split(':')[0]) === kind);
  return pair === undefined ? undefined : Number(pair.split(':')[1]);
}
