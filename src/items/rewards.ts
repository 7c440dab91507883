import type { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../core/analytics_enums';
import { EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { timers } from '../engine/clock';
import type { CountedItems } from './amounts';
import type { CurrencyAddSource } from './change_sources';
import { ItemManager } from './item_manager';

type Action = () => void;

/** The boards as `addItem` tells them apart. */
const boards = { main: true, event: 2, played: false } as const;

/** `pack` stands over a panel that shows other rewards already; cards, tickets and packs have it. */
const panels = { panel: 'CommonRewardPanel', pack: 'CommonReward1Panel' } as const;
type RewardPanel = keyof typeof panels;

/** The kind of what was paid for, with the goods id. */
type Bought = `${typeof EnumGemGetType.PURCHAS}${number}`;

/** Why currencies were gained, for the analytics. */
export interface GainKinds {
  gold?: EnumGoldGetType | Bought;
  gems?: EnumGemGetType | Bought;
  energy?: EnumEnergyGetType | Bought;
}

export interface RewardOptions {
  /** By this the log of gains knows it. */
  source: CurrencyAddSource;
  /** On a reward panel; by `flights` that the caller sends off; or not at all. The counters rise when the player sees why. */
  show?: RewardPanel | 'flights' | 'none';
  /** Where board items come out. */
  board?: keyof typeof boards;
  kinds?: GainKinds;
  /** The player has seen it. */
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

/** What comes twice comes as one: several boxes of a kind are opened together. */
function summed(items: CountedItems): [id: number, count: number][] {
  const sums = new Map<number, number>();
  for (const [id, count] of items) sums.set(id, (sums.get(id) ?? 0) + count);
  return [...sums];
}

interface Showing {
  items: CountedItems;
  onClose: Action | undefined;
}

/** Rewards wait here while their panel shows others. */
const waiting: Readonly<Record<RewardPanel, Showing[]>> = { panel: [], pack: [] };

/** Shows what the player has been granted before. */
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
