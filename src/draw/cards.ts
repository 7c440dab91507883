import { MDebug } from '../core/debug';
import { randomWeight } from '../core/random';
import type { CardPoolRow } from '../core/tables/reward_rows';
import { rowsOf } from '../core/tables/rows';
import { type ItemData, ItemManager } from '../items';
import { DrawCardConfig } from './draw_card_config';

export const enumQuality = { normal: 1, rare: 2, senior: 3 } as const;

/** A reward that a pool can give. */
export interface CardRewardData {
  readonly ID: number;
  readonly data: ItemData;
  readonly quality: number;
  readonly weight: number;
}

/** Rules for drawing one card. */
export interface CardRules {
  /** Whether this is a tenth card, which never has normal quality. */
  tenth?: boolean;
  /** Whether a video pays for the card. It then never has the highest quality. */
  isVideo?: boolean;
}

/** Tables of the items that a player can own only once. */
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

/**
 * Draws cards one by one. Leaves out items that the player owns, and draws at most one piece of clothing and one of furniture. Returns the
 * best cards first.
 */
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
