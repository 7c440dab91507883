import { features } from '../core/features';
import { random, random1 } from '../core/random';
import { LevelManager } from '../items';
import { boardTime } from './board_time';
import { BubbleConfig } from './bubble_config';
import { isFirstTime } from './first_times';
import { BoardType } from './grid_data';
import { firstGoods } from './item_ids';
import { managers } from './managers';

const none = -1;
/** Item in every player's first bubble, which a tutorial explains. */
const firstBubble = 200302;
/** Id of the party event. Bubbles appear on its board only from a certain level of the event. */
const party = 1;
/** Player level from which bubbles can hold producers and their parts. */
const producerLevel = 6;
/** Seconds between two bubbles, drawn from this range. */
const spacing = { least: 30, most: 40 };
const wanted = 19;

/** Decides whether a merge creates a bubble, and which item is in it. */
export class BubbleManager {
  private static made: BubbleManager | undefined;

  /** Time of the last bubble, in milliseconds. */
  m_lastBubbleBorn = 0;
  readonly m_specialBubble: readonly number[] = [109001, 109101, 109201, 109301, 109501, 109701, 109801];
  readonly m_specialBubbleSub: readonly number[] = [109001, 109101, 109501, 109701, 109801];

  static get inst(): BubbleManager {
    BubbleManager.made ??= new BubbleManager();
    return BubbleManager.made;
  }

  /** Returns the id of the item in the bubble that this merge creates, or -1 for no bubble. */
  checkBubble(merged: number): number {
    const { compose } = managers;
    if (!compose.findEmptyGrid(-1, -1, true) || features.guide?.IsInGuide) return none;
    if (!compose.getBean({ itemID: merged })?.bubble || !this.levelIsReached()) return none;
    if (isFirstTime('firstHandBubble')) return merged === firstBubble ? merged : none;
    if (merged < firstGoods || compose.getBubbles().includes(merged)) return none;
    const due = this.m_lastBubbleBorn + random1(spacing.least, spacing.most) * 1000;
    return due > boardTime() ? none : this.getBubble(merged);
  }

  /** Draws the item in a bubble, or -1 for no bubble. Each order item of the same chain greatly increases the chance of a bubble. */
  getBubble(merged: number): number {
    const config = BubbleConfig.ins;
    const goals = features.orders?.getOrderGoalsByItem(merged).length ?? 0;
    if (random(0, 10_000) >= config.getProbabilityById(1) * (wanted * goals + 1)) return none;
    const same = random(0, 10_000) < config.getProbabilityById(2);
    const { level } = LevelManager.ins;
    if (!same && level >= config.getLvlById(3)) {
      const specials = this.getSpecialBubble();
      return specials[random(0, specials.length)]!;
    }
    const producer = managers.compose.getBean({ itemID: merged })?.only === 1;
    return producer && level < producerLevel ? none : merged;
  }

  getSpecialBubble(): readonly number[] {
    return managers.compose.getBoardType() === BoardType.main ? this.m_specialBubble : this.m_specialBubbleSub;
  }

  private levelIsReached(): boolean {
    if (managers.compose.getBoardType() === BoardType.main) return LevelManager.ins.level >= BubbleConfig.ins.getLvlById(2);
    const { subsidiary } = features;
    return subsidiary?.eventId !== party || subsidiary.getNowLvl(party) >= subsidiary.getBubbleUnlockLvl();
  }
}
