import type { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../core/analytics_enums';
import { EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { timers } from '../engine/clock';
import type { CountedItems } from './amounts';
import type { CurrencyAddSource } from './change_sources';
import { ItemManager } from './item_manager';

type Action = () => void;

/** Boards, as the argument `forceToMain` of `addItem`. */
const boards = { main: true, event: 2, played: false } as const;

/** `pack` is for rewards that appear over a panel that already shows others: those of cards, tickets and packs. */
const panels = { panel: 'CommonRewardPanel', pack: 'CommonReward1Panel' } as const;
type RewardPanel = keyof typeof panels;

/** Kind of a purchase, followed by the id of the goods. */
type Bought = `${typeof EnumGemGetType.PURCHAS}${number}`;

/** Reasons for the gain of each currency, for analytics. */
export interface GainKinds {
  gold?: EnumGoldGetType | Bought;
  gems?: EnumGemGetType | Bought;
  energy?: EnumEnergyGetType | Bought;
}

export interface RewardOptions {
  /** Source in the log of gains. */
  source: CurrencyAddSource;
  /**
   * Where the reward is shown: on a reward panel, by `flights` that the caller starts, or nowhere. The counters change at once only with
   * `none`.
   */
  show?: RewardPanel | 'flights' | 'none';
  /** Board that gets the board items. */
  board?: keyof typeof boards;
  kinds?: GainKinds;
  /** Called when the reward panel closes, or at once if no panel opens. */
  onClose?: Action | undefined;
}

/** Grants a reward, logs it and shows it. Energy may rise above its limit. */
export function payReward(rewards: CountedItems, { source, show = 'panel', board = 'main', kinds, onClose }: RewardOptions): void {
  const items = summed(rewards);
  ItemManager.inst.addItemArr(items, show === 'none', true, true, boards[board], source);
  if (kinds) report(items, kinds);
  if (show === 'panel' || show === 'pack') showReward(items, { show, onClose });
  else onClose?.();
}

/** Adds up the counts of each item, so that several boxes of one kind are opened together. */
function summed(items: CountedItems): [id: number, count: number][] {
  const sums = new Map<number, number>();
  for (const [id, count] of items) sums.set(id, (sums.get(id) ?? 0) + count);
  return [...sums];
}

interface Showing {
  items: CountedItems;
  onClose: Action | undefined;
}

/** Rewards that wait until their panel has closed. */
const waiting: Readonly<Record<RewardPanel, Showing[]>> = { panel: [], pack: [] };

/** Shows rewards that the player has already been granted. Waits while the panel shows others. */
export function showReward(
  items: CountedItems,
  { show = 'panel', onClose }: { show?: RewardPanel; onClose?: Action | undefined } = {},
): void {
  if (!items.length || !features.panels) {
    if (onClose) timers.callLater({}, onClose);
  } else if (features.panels.isShowing(panels[show])) waiting[show].push({ items, onClose });
  else open(show, { items, onClose });
}

function open(show: RewardPanel, { items, onClose }: Showing): void {
  const onCloseHandler = (): void => {
    const next = waiting[show].shift();
    if (next) open(show, next);
    onClose?.();
  };
  features.panels?.openPanel('tipView', panels[show], { panelData: items, onCloseHandler });
}

function report(items: CountedItems, { gold, gems, energy }: GainKinds): void {
  const { operation } = features;
  for (const [id, count] of items) {
    if (id === EnumItemId.Gold && gold) operation?.setCoinGetEvent(gold, count);
    if (id === EnumItemId.Diamond && gems) operation?.setGemGetEvent(gems, count);
    if (id === EnumItemId.Power && energy) operation?.setEnergyGet(energy, count);
  }
}
