import { EnumItemId } from '../core/enums';

const { Gold, Diamond, Power, Star, AdTickets } = EnumItemId;

/** Records of a player who has finished the beginning of the game, by their keys. */
export const settledPlayer: Readonly<Record<string, Record<string, unknown>>> = {
  local_chapter: { hasFinishMainScrpiteID: ['1_1'] },
  // The game skips all tutorials if the first story was seen but no version of the tutorials is recorded.
  local_guide: { curVersion: 0 },
  // Today's reward of the guest book was taken.
  local_sign: { signReward: { 0: Array.from({ length: 28 }, (_, day) => [day, day ? 0 : 1]) } },
  local_lv: { level: 12, exp: 30 },
  local_common: { _coinItemNumById: { [Gold]: 4200, [Diamond]: 860, [Power]: 74, [Star]: 23, [AdTickets]: 6 } },
};
