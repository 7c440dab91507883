/** Outcome of a rewarded video. */
export type VideoOutcome =
  | 'watched'
  | 'closed early'
  /** The host has no video to show. */
  | 'none'
  /** The host neither shows a video nor answers the request. */
  | 'no answer'
  /** The video is shown, but the host never reports its end. */
  | 'no end';

/** Outcome of a purchase in a native store. */
export type PurchaseOutcome =
  | 'paid'
  | 'refused'
  | 'cancelled'
  /** Paid, but reported to the game only after `lateness`. */
  | 'late'
  /** Paid once, but reported to the game twice. */
  | 'twice'
  /** Paid, but never reported to the game, as if the shell had ended. */
  | 'vanishes';

/** Tells a host's stand-in how to answer the game. May be changed at any time. Functions are called for each video or purchase. */
export interface Script {
  /** Name of the player who is logged in on the host. */
  player: string;
  /** Number of logins that are refused before one succeeds. */
  refusedLogins?: number;
  /** Milliseconds until the host answers. */
  milliseconds?: number;
  screen?: { width: number; height: number; notch: number };
  video?: VideoOutcome | (() => Promise<VideoOutcome>);
  /** Milliseconds for which the player leaves the game to share it. */
  sharing?: number;
  /** Language of the device, as the native shell reports it. */
  language?: string;
  purchase?: PurchaseOutcome | ((goodsId: string, cents: number) => Promise<PurchaseOutcome>);
  /** Milliseconds until a late purchase is reported. */
  lateness?: number;
  /** Result of the play-time check for minors in China: a code, "_" and a message for the player. */
  playTime?: string;
}

export async function outcomeOf<Outcome extends string, Args extends unknown[]>(
  scripted: Outcome | ((...args: Args) => Promise<Outcome>) | undefined,
  usual: Outcome,
  ...args: Args
): Promise<Outcome> {
  return typeof scripted === 'function' ? scripted(...args) : (scripted ?? usual);
}

export function after(script: Script, action: () => void, milliseconds = script.milliseconds ?? 0): void {
  setTimeout(action, milliseconds);
}

/** Returns whether this login succeeds, and counts down the refused ones. */
export function acceptsLogin(script: Script): boolean {
  if (!script.refusedLogins) return true;
  script.refusedLogins -= 1;
  return false;
}
