import { MDebug } from '../core/debug';
import { randomWeight } from '../core/random';
import type { CardPoolRow } from '../core/tables/reward_rows';
import { rowsOf } from '../core/tables/rows';
import { type ItemData, ItemManager } from '../items';
import { DrawCardConfig } from './draw_card_config';

export const enumQuality = { normal: 1, rare: 2, senior: 3 } as const;

/** Something that a pool can give. */
export interface CardRewardData {
  readonly ID: number;
  readonly data: ItemData;
  readonly quality: number;
  readonly weight: number;
}

/** How a card is drawn. */
export interface CardRules {
  /** The tenth: never an ordinary one. */
  tenth?: boolean;
  /** For a video, the finest ones stay away. */
  isVideo?: boolean;
}

/** What the player can get only once. */
const uniqueTables = ['cloth', 'mapitem'];

export function cardsOf(pool: CardPoolRow): CardRewardData[] {
  return rowsOf(pool.drawcard).flatMap(({ id, reward, quality, Weight }) => {
    const [item = 0, count = 0] = reward.split(':').map(Number);
    const data = ItemManager.inst.createItemDataByIdAndNum(item, count);
    return data ? [{ ID: id, data, quality, weight: Weight }] : [];
  });
}

export function isOwned({ data }: CardRewardData): boolean {
  return uniqueTables.includes(data.table ?? '') && ItemManager.inst.hasItemByID(data.id);
}

/** Draws one by one: never what is owned, and of clothes and of furniture one each at the most. The best come first. */
export function drawCards(cards: readonly CardRewardData[], draws: readonly CardRules[]): CardRewardData[] {
  const left = new Set(cards.filter((card) => !isOwned(card)));
  const drawn = draws.flatMap((rules) => {
    const card = drawCard([...left], rules);
    const { table = '' } = card?.data ?? {};
    if (uniqueTables.includes(table)) for (const other of left) if (other.data.table === table) left.delete(other);
    return card ?? [];
  });
  return drawn.sort((a, b) => b.quality - a.quality);
}

export function drawCard(cards: readonly CardRewardData[], { tenth, isVideo }: CardRules): CardRewardData | undefined {
  const { normal, gold } = DrawCardConfig.ins;
  const chances = Object.entries(tenth ? gold : normal).filter(([quality]) => !isVideo || Number(quality) < enumQuality.senior);
  const quality = Number(randomWeight(Object.fromEntries(chances)));
  const candidates = cards.filter((card) => card.quality === quality);
  if (!candidates.length) MDebug.error(`nothing of quality ${quality} is left to draw`);
  const id = randomWeight(Object.fromEntries((candidates.length ? candidates : cards).map(({ ID, weight }) => [ID, weight])));
  return cards.find(({ ID }) => ID === Number(id));
}
