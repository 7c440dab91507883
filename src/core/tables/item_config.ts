import { ConfigBase, res_assign } from '../config_base';
import type { EnumCoinEvent, EnumSpecialItemType } from '../enums';
import type { Rows } from './rows';

/** Item ids and their weights, as texts; a single one needs no weight. A plain number is the one item that comes. */
export type OutputTable = number | Readonly<Record<string, string>>;
/** The detail table of an item; currencies have none. */
export type ItemTable = 'prop' | 'cloth' | 'clo_box' | 'mapitem' | 'privilege' | 'special' | 'head' | 'bg' | 'effect';

/** What gold pieces look like, and are called, during a festival. */
type FestivalLook = { [Festival in EnumCoinEvent]?: string } & { [Festival in EnumCoinEvent as `${Festival}Name`]?: string } & {
  [Festival in EnumCoinEvent as `${Festival}Describe`]?: readonly string[];
};

export interface ItemRow extends FestivalLook {
  id: number;
  name: string;
  icon: string;
  table?: ItemTable;
}

/** A board item. Times are seconds; what is absent doesn't apply. */
export interface PropRow {
  id: number;
  name?: string;
  level: number;
  chain: number;
  describe: readonly string[];

  /** 1: may be offered in the discount shop, at a share of `diamondprice`. */
  forsale?: 0 | 1;
  diamondprice?: number;
  /** Gold for selling it from the board. */
  price?: number;
  /** Selling it asks first. */
  important?: 1;
  /** The highest one of its chain can't be sold. */
  only?: 1;
  /** The top of its chain. */
  full?: 1;
  /** Where it comes from; a negative code stands alone and names a place off the board. */
  source?: readonly (number | string)[];
  /** 1 box with a timer, 2 producer that begins with a wait, 3 special item, 4 open box, 5 and 6 items to be filled. */
  state?: 1 | 2 | 3 | 4 | 5 | 6;

  /** What a tap yields. Of a currency piece: the currency and the amount. */
  create?: OutputTable;
  capacity?: number;
  cooldown?: number;
  /** After this longer wait it holds `reserve` outputs. */
  longcd?: number;
  reserve?: number;
  /** Gems that end a whole `cooldown`. */
  jewel?: number;
  /** Outputs for a video. */
  video?: number;
  /** Taps cost no energy. */
  consume?: 1;
  /** It goes when it is empty. */
  vanish?: 1;

  /** What it drops by itself, one every `countdown`, at most `stock` in store. */
  automatic?: OutputTable;
  countdown?: number;
  stock?: number;
  /** It goes after `stock` drops. */
  disappear?: 1;
  /** Gems that end a whole `countdown`; 1: a video does so too. */
  recovery?: number;
  advert?: 1;

  /** Fillers that it needs before each output. */
  fill?: Readonly<Record<string, string>>;
  /** Gems that open its bubble. */
  bubble?: number;
  /** What the collection book pays for the first one. */
  reward?: Readonly<Record<string, string>>;
  /** What takes its place when it is used up: always the same, or drawn. */
  after?: number;
  generate?: OutputTable;
}

export interface ClothRow {
  id: number;
  name: string;
  quality_number: 1 | 2 | 3;
  icon: string;
  /** Pictures; what follows the first "_" of each is the skeleton's slot that it fills. */
  slot: readonly string[];
  hide_slot?: readonly string[];
  position: number;
  /** Clothes of one group exclude each other. */
  mutex: number;
  unlock_condition: string;
}

export interface ClothBoxRow {
  id: number;
  cloth: readonly (number | string)[];
  /** By quality. */
  weight: readonly [string, string, string];
  number: number;
  showcloth: readonly (number | string)[];
}

export interface PrivilegeRow {
  id: number;
  name: string;
  /** 1 more energy, 2 more slots in the bag, 3 rewards without videos, 4 a picture only. */
  functype: 1 | 2 | 3 | 4;
  funcparameter?: readonly number[];
  passID?: number;
}

export interface MapItemRow {
  id: number;
  /** A piece of furniture, and the place of the style in its list. */
  mapid: number;
  indexid: number;
  /** The task that brings the piece, as "chapter-task". */
  unlock: string;
  /** The piece that this item itself brings. */
  unlockmap?: number;
}

export interface SpecialRow {
  id: number;
  type: EnumSpecialItemType;
  /** Its power, or the items that a wish lamp offers. */
  parameter: readonly (number | string)[];
  draggable?: true;
}

export interface HeadRow {
  id: number;
  icon: string;
  type?: number;
}

/** A background or an effect of the player's figure. */
export interface SceneryRow {
  id: number;
  name: string;
  resource: string;
  icon: string;
  quality_number: 1 | 2 | 3;
  position: number;
  mutex: number;
}

/** Every thing that a player can own, by its id, with the details of each kind. */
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

  /** The currencies. */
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
