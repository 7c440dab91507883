import { DataProxy, data_bind } from '../core/records';

/** Ids of clothes, by place on the body. */
export type OutfitIds = Record<number, number>;

/** Clothes that the player owns and wears. The owned backgrounds and effects are in the record of the items. */
@data_bind('local_wardrobe')
export class WardrobeRecord extends DataProxy {
  /** Owned clothes by id: 1 new, 0 seen. */
  ownCloth: Record<number, 0 | 1> = {};
  currentCloth: OutfitIds = {};
  declare curEffectID?: number;
  declare curBgID?: number;
  /** Whether effects or backgrounds were added since the player last opened their tab. */
  declare effctNewRed?: boolean;
  declare BgNewRed?: boolean;
}

/** Clothes that every player owns, and wears where nothing else is chosen: hair, dress and shoes. */
export const defaultCloth: Readonly<OutfitIds> = { 1: 801000, 4: 804001, 5: 805001 };

/** Ids of shoes in older versions, with their present ids. */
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
