import { HandbookManager } from '../collection';
import { Global } from '../core/global';
import { BPassConfig } from '../core/tables/bpass_config';

interface SeasonLook {
  /** Ids of the clothes that Eileen wears on the season's screens. Defaults to the season's whole suit. */
  outfit?: readonly number[];
  cloth: number;
  furniture: number;
}

const looks: Readonly<Record<number, SeasonLook>> = {
  1: { outfit: [804021, 803016, 801021, 802021, 807016, 805019], cloth: 804021, furniture: 700004 },
  2: { outfit: [804042, 803027, 801042, 802042, 807029], cloth: 804042, furniture: 700212 },
  3: { outfit: [804050, 801050, 803038, 802053, 807037, 805040], cloth: 804050, furniture: 700318 },
  4: { outfit: [804049, 801049, 803037, 802052, 807036], cloth: 804049, furniture: 700418 },
  5: { outfit: [804056, 803041, 801056, 802059, 807040, 805046], cloth: 804056, furniture: 700450 },
  6: { cloth: 804060, furniture: 700504 },
};

export function outfitOf(season: number): readonly number[] {
  const suit = BPassConfig.ins.config[season]?.suit_ID;
  return looks[season]?.outfit ?? (suit ? HandbookManager.ins.getSuitArrayById(suit).map(Number) : []);
}

export const clothOf = (season: number): number | undefined => looks[season]?.cloth;
export const furnitureOf = (season: number): number | undefined => looks[season]?.furniture;

export function groundOf(season: number): string {
  return looks[season] ? Global.ins.bgTextPathDir(`season-${season}`, '.png') : '';
}
