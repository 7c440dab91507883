import { DataProxy, data_bind } from '../core/records';

/** Clothes by their place on the body. */
export type OutfitIds = Record<number, number>;

/** What the player wears, and owns in clothes. Backgrounds and effects are owned in the record of the items. */
@data_bind('local_wardrobe')
export class WardrobeRecord extends DataProxy {
  /** By cloth id: 1 new, 0 seen. */
  ownCloth: Record<number, 0 | 1> = {};
  currentCloth: OutfitIds = {};
  declare curEffectID?: number;
  declare curBgID?: number;
  /** Some came since the player last looked there. */
  declare effctNewRed?: boolean;
  declare BgNewRed?: boolean;
}

/** What everybody owns, and wears where nothing else is chosen: hair, dress and shoes. */
export const defaultCloth: Readonly<OutfitIds> = { 1: 801000, 4: 804001, 5: 805001 };

/** Shoes had these ids in older versions. */
const formerShoes: Readonly<Record<number, number>> = { 806001: 805001, 806002: 805002, 806003: 805003, 806004: 805004 };

export function renameFormerClothes({ ownCloth, currentCloth }: WardrobeRecord): void {
  for (const [position, id] of Object.entries(currentCloth)) {
    const renamed = formerShoes[id];
    if (renamed) currentCloth[Number(position)] = renamed;
  }
  for (const [former, id] of Object.entries(formerShoes)) {
    const flag = ownCloth[Number(former)];
    if (flag === undefined) continue;
    ownCloth[id] = flag;
    delete ownCloth[Number(former)];
  }
}
