import { DataProxy, data_bind } from '../../core/records';

/** 1 for goods that are new. */
type NewMark = 0 | 1;

/** Purchases in the mall, and the goods that the player has seen there. */
@data_bind('local_clothMall')
export class ClothMallRecord extends DataProxy {
  /** Whether pieces or suits were added since their tab was last open. */
  clothmallRed = false;
  customizeRed = false;
  /** Ids of the bought suits, with an entry for each purchase. */
  hasBuyCustomizedID: number[] = [];
  customizNew: Record<number, NewMark> = {};
  clothMallNew: Record<number, NewMark> = {};
  /** Pieces that are marked as new, and pieces that no longer are, by the part of the body. */
  newClothMallRed: Record<number, number[]> = {};
  clothMallOld: Record<number, number[]> = {};
}
