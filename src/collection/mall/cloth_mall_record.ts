import { DataProxy, data_bind } from '../../core/records';

/** 1 while it is new. */
type NewMark = 0 | 1;

/** What was bought in the mall for clothes, and what the player has seen there. Parts of the body go by their number. */
@data_bind('local_clothMall')
export class ClothMallRecord extends DataProxy {
  /** Pieces and suits came in since their tab was last shown. */
  clothmallRed = false;
  customizeRed = false;
  /** An entry for each purchase of a suit. */
  hasBuyCustomizedID: number[] = [];
  customizNew: Record<number, NewMark> = {};
  clothMallNew: Record<number, NewMark> = {};
  /** Pieces that are marked as new, and those that are not any more. */
  newClothMallRed: Record<number, number[]> = {};
  clothMallOld: Record<number, number[]> = {};
}
