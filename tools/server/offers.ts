/** What the local game server offers to every player. Change it to see how the game reacts. */

export const flags = { privacyOpen: true, showAdCtrl: false, needLocation: false, moreGame: false, skipVideoSrc: false };

/** Rules for banners (1) and interstitials (2) in native builds. They are the same for all status groups of players. */
const always = { loginwait: 20, daywait: 60, newwait: 120, statusID: ['0', '1', '2', '3', '4', '5'] };
const toAll = (text: string): string[] => always.statusID.map(() => text);
export const adCfg = {
  1: { ...always, wait: toAll(''), behavior: toAll('1:1,2:1,3:0,4:0') },
  2: { ...always, wait: toAll('1:180,2:300'), behavior: toAll('1:1,2:1,3:0,4:0') },
};

export const mails = [
  {
    id: 1,
    title: 'Welcome to Brellomar',
    msg: 'The roof leaks, the cake is warm. A little something to begin with.',
    reward: '1:200,2:20',
    startTime: Date.UTC(2026, 0, 1),
    type: 1,
    icon: 'itemIcon_2',
  },
];

export const notices: readonly unknown[] = [];

interface Code {
  /** Items and amounts, such as "1:500,3:30". */
  data: string;
  /** Of the codes with type 2, a player can use one per series. The first two letters name the series. */
  type: 1 | 2;
  /** Time at which the code expires, in milliseconds. */
  endTime: number;
  /** If set, only players who registered at this time or later can use the code. In milliseconds. */
  registeredFrom?: number;
}

export const codes: Readonly<Record<string, Code>> = {
  UMBRELLA: { data: '2:50', type: 1, endTime: Date.UTC(2040, 0, 1) },
  AB1001: { data: '1:500,3:30', type: 2, endTime: Date.UTC(2040, 0, 1) },
  AB1002: { data: '1:500,3:30', type: 2, endTime: Date.UTC(2040, 0, 1) },
  SUMMER25: { data: '2:50', type: 1, endTime: Date.UTC(2025, 8, 1) },
  NEWCOMER: { data: '2:50', type: 1, endTime: Date.UTC(2040, 0, 1), registeredFrom: Date.UTC(2039, 0, 1) },
};
