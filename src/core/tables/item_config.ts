import { ConfigBase, res_assign } from '../config_base';
import type { EnumCoinEvent, EnumSpecialItemType } from '../enums';
import type { Rows } from './rows';

/** Item ids with their weights as texts; a single item needs no weight. A plain number is the id of the only possible item. */
export type OutputTable = number | Readonly<Record<string, string>>;
/** Name of the table with the details of an item. Currencies have none. */
export type ItemTable = 'prop' | 'cloth' | 'clo_box' | 'mapitem' | 'privilege' | 'special' | 'head' | 'bg' | 'effect';

/** Icon, name and description of gold pieces during each festival. */
type FestivalLook = { [Festival in EnumCoinEvent]?: string } & { [Festival in EnumCoinEvent as `${Festival}Name`]?: string } & {
  [Festival in EnumCoinEvent as `${Festival}Describe`]?: readonly string[];
};

export interface ItemRow extends FestivalLook {
  id: number;
  name: string;
  icon: string;
  table?: ItemTable;
}

/** A board item. Times are in seconds. Absent fields don't apply to the item. */
export interface PropRow {
  id: number;
  name?: string;
  level: number;
  chain: number;
  describe: readonly string[];

  /** 1: the discount shop may offer the item, for a percentage of `diamondprice`. */
  forsale?: 0 | 1;
  diamondprice?: number;
  /** Gold that the player gets for selling the item. */
  price?: number;
  /** 1: the player must confirm a sale. */
  important?: 1;
  /** 1: the player's highest item of this chain can't be sold, unless there are two of it. */
  only?: 1;
  /** 1: the item is the highest of its chain. */
  full?: 1;
  /** Ids of the producers that give the item. A single negative number stands for a source outside the board. */
  source?: readonly (number | string)[];
  /** 1 box with a timer, 2 producer that starts with a cooldown, 3 special item, 4 open box, 5 and 6 items that must be filled. */
  state?: 1 | 2 | 3 | 4 | 5 | 6;

  /** Possible results of a tap. For a currency piece: the currency and the amount. */
  create?: OutputTable;
  capacity?: number;
  cooldown?: number;
  /** Seconds of a longer cooldown, after which the producer holds `reserve` outputs. */
  longcd?: number;
  reserve?: number;
  /** Price in gems for skipping a whole `cooldown`. */
  jewel?: number;
  /** Number of outputs that a video refills. */
  video?: number;
  /** 1: taps cost no energy. */
  consume?: 1;
  /** 1: the item disappears when it is empty. */
  vanish?: 1;

  /** Items that drop without a tap: one every `countdown` seconds, with at most `stock` in store. */
  automatic?: OutputTable;
  countdown?: number;
  stock?: number;
  /** 1: the item disappears after `stock` drops. */
  disappear?: 1;
  /** Price in gems for skipping a whole `countdown`. With `advert` 1 a video skips it too. */
  recovery?: number;
  advert?: 1;

  /** Item ids and counts of the fillers that are needed before each output. */
  fill?: Readonly<Record<string, string>>;
  /** Price in gems for opening a bubble with this item. */
  bubble?: number;
  /** Reward of the collection book for finding the item for the first time. */
  reward?: Readonly<Record<string, string>>;
  /** Item that replaces this one when it is used up: always `after`, or one drawn from `generate`. */
  after?: number;
  generate?: OutputTable;
}

export interface ClothRow {
  id: number;
  name: string;
  quality_number: 1 | 2 | 3;
  icon: string;
  /** Picture names. The part after the first "_" is the name of the skeleton slot that shows the picture. */
  slot: readonly string[];
  hide_slot?: readonly string[];
  position: number;
  /** Tab under which the dressing room and the clothes mall list the piece. */
  mutex: number;
  unlock_condition: string;
}

export interface ClothBoxRow {
  id: number;
  cloth: readonly (number | string)[];
  /** Weights of the three qualities. */
  weight: readonly [string, string, string];
  number: number;
  showcloth: readonly (number | string)[];
}

export interface PrivilegeRow {
  id: number;
  name: string;
  /** 1 more energy, 2 more slots in the bag, 3 rewards without videos, 4 no effect, only a picture. */
  functype: 1 | 2 | 3 | 4;
  funcparameter?: readonly number[];
  passID?: number;
}

export interface MapItemRow {
  id: number;
  /** Id of a piece of furniture, and index of the style that the item unlocks. */
  mapid: number;
  indexid: number;
  /** Task that adds the furniture to the house, as "chapter-task". */
  unlock: string;
  /** Set if the furniture appears without a choice once the player owns the item and the task is done. */
  unlockmap?: number;
}

export interface SpecialRow {
  id: number;
  type: EnumSpecialItemType;
  /** Strength of the effect, or ids of the items that a wish lamp can offer. */
  parameter: readonly (number | string)[];
  draggable?: true;
}

export interface HeadRow {
  id: number;
  icon: string;
  type?: number;
}

/** A background or an effect for the player's character. */
export interface SceneryRow {
  id: number;
  name: string;
  resource: string;
  icon: string;
  quality_number: 1 | 2 | 3;
  position: number;
  mutex: number;
}

/** All items that a player can own, by id, and the details of each kind. */
export class ItemConfig extends ConfigBase {
  static get ins(): ItemConfig {
    return ItemConfig.instance();
  }

  @res_assign('config/item') declare _itemCfg: Rows<ItemRow>;
  @res_assign('config/prop') declare _propCfg: Rows<PropRow>;
  @res_assign('config/cloth') declare _clothCfg: Rows<ClothRow>;
  @res_assign('config/clo_box') declare _clo_boxCfg: Rows<ClothBoxRow>;
  @res_assign('config/privilege') declare _privilegeCfg: Rows<PrivilegeRow>;
  @res_assign('config/mapitem') declare _mapCfg: Rows<MapItemRow>;
  @res_assign('config/special') declare _specialCfg: Rows<SpecialRow>;
  @res_assign('config/head') declare _headCfg: Rows<HeadRow>;
  @res_assign('config/bg') declare _bgCfg: Rows<SceneryRow>;
  @res_assign('config/effect') declare _effectCfg: Rows<SceneryRow>;

  /** Rows of the currencies. */
  coinItemCfg: Rows<ItemRow> = {};

  _init_(): void {
    this.coinItemCfg = Object.fromEntries(Object.entries(this._itemCfg).filter(([, row]) => !row.table));
  }

  get headCfg(): Rows<HeadRow> {
    return this._headCfg;
  }

  get bgCfg(): Rows<SceneryRow> {
    return this._bgCfg;
  }

  get effectCfg(): Rows<SceneryRow> {
    return this._effectCfg;
  }

  getItemCfgById(id: number | string): ItemRow | undefined {
    return this._itemCfg[id];
  }

  getPropCfgById(id: number | string): PropRow | undefined {
    return this._propCfg[id];
  }

  getClothCfgById(id: number | string): ClothRow | undefined {
    return this._clothCfg[id];
  }

  getClothBoxCfgById(id: number | string): ClothBoxRow | undefined {
    return this._clo_boxCfg[id];
  }

  getMapCfgById(id: number | string): MapItemRow | undefined {
    return this._mapCfg[id];
  }

  getSpecialCfgById(id: number | string): SpecialRow | undefined {
    return this._specialCfg[id];
  }

  getPrivilegeCfgById(id: number | string): PrivilegeRow | undefined {
    return this._privilegeCfg[id];
  }

  getHeadCfgById(id: number | string): HeadRow | undefined {
    return this._headCfg[id];
  }

  getBgCfgById(id: number | string): SceneryRow | undefined {
    return this._bgCfg[id];
  }

  getEffectCfgById(id: number | string): SceneryRow | undefined {
    return this._effectCfg[id];
  }
}
