/** What becomes of a rewarded video. */
export type VideoOutcome =
  | 'watched'
  | 'closed early'
  /** The host has none. */
  | 'none'
  /** Neither a video nor a word. */
  | 'no answer'
  /** It shows, and the host never says that it has ended. */
  | 'no end';

/** What becomes of a purchase in a native store. */
export type PurchaseOutcome =
  | 'paid'
  | 'refused'
  | 'cancelled'
  /** Paid, and told when the player has long gone on. */
  | 'late'
  /** Paid once, and told twice. */
  | 'twice'
  /** Paid, and the shell ends before it has told. */
  | 'vanishes';

/** What a stand-in of a host does when it is asked. It may be changed at any time; a function is asked each time anew. */
export interface Script {
  /** Who is logged in on the host. */
  player: string;
  /** So many logins are refused before one succeeds. */
  refusedLogins?: number;
  /** How long the host takes for its answers. */
  milliseconds?: number;
  screen?: { width: number; height: number; notch: number };
  video?: VideoOutcome | (() => Promise<VideoOutcome>);
  /** How long the player is away to share the game. */
  sharing?: number;
  /** The device's language, as its native shell tells it. */
  language?: string;
  purchase?: PurchaseOutcome | ((goodsId: string, cents: number) => Promise<PurchaseOutcome>);
  /** After so many milliseconds a late answer comes. */
  lateness?: number;
  /** What players of the Chinese market hear about their age: a code and a message. */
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

/** Answers whether this login succeeds. */
export function lets(script: Script): boolean {
  if (!script.refusedLogins) return true;
  script.refusedLogins -= 1;
  return false;
}
