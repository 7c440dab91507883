import { BaseData } from '../core/records';
import {
  type ClothBoxRow,
  type ClothRow,
  type HeadRow,
  ItemConfig,
  type ItemRow,
  type ItemTable,
  type MapItemRow,
  type PrivilegeRow,
  type PropRow,
  type SceneryRow,
  type SpecialRow,
} from '../core/tables/item_config';
import { festivalRuns } from './festival_gold';
import { furnitureUrl, goldPrefix, itemUrl, pictureOf } from './item_pictures';

/** One thing that can be owned, and how many of it. What the tables say of it is read from them. */
export class ItemData extends BaseData {
  protected static override readonly registered = ['id', 'num'];

  readonly id: number;
  /** What it merges into. */
  readonly nextID: number | undefined;
  num: number;

  constructor(
    readonly bean_item: ItemRow,
    num: number,
    nextID?: number,
  ) {
    super();
    this.id = bean_item.id;
    this.num = num;
    this.nextID = nextID;
  }

  /** The id of its name's text. */
  get name(): string {
    return this.bean_item.name;
  }

  /** Where its details stand; currencies have none. */
  get table(): ItemTable | undefined {
    return this.bean_item.table;
  }

  get bean_prop(): PropRow | undefined {
    return this.table === 'prop' ? this.prop : undefined;
  }

  get bean_cloth(): ClothRow | undefined {
    return this.table === 'cloth' ? ItemConfig.ins.getClothCfgById(this.id) : undefined;
  }

  get bean_clo_box(): ClothBoxRow | undefined {
    return this.table === 'clo_box' ? ItemConfig.ins.getClothBoxCfgById(this.id) : undefined;
  }

  get bean_mapitem(): MapItemRow | undefined {
    return this.table === 'mapitem' ? ItemConfig.ins.getMapCfgById(this.id) : undefined;
  }

  get bean_privilege(): PrivilegeRow | undefined {
    return this.table === 'privilege' ? ItemConfig.ins.getPrivilegeCfgById(this.id) : undefined;
  }

  get bean_special(): SpecialRow | undefined {
    return this.table === 'special' ? ItemConfig.ins.getSpecialCfgById(this.id) : undefined;
  }

  get bean_head(): HeadRow | undefined {
    return this.table === 'head' ? ItemConfig.ins.getHeadCfgById(this.id) : undefined;
  }

  get bean_bg(): SceneryRow | undefined {
    return this.table === 'bg' ? ItemConfig.ins.getBgCfgById(this.id) : undefined;
  }

  get bean_effct(): SceneryRow | undefined {
    return this.table === 'effect' ? ItemConfig.ins.getEffectCfgById(this.id) : undefined;
  }

  get describe(): readonly string[] | undefined {
    return this.prop?.describe;
  }

  get level(): number | undefined {
    return this.prop?.level;
  }

  get bubble(): number | undefined {
    return this.prop?.bubble;
  }

  get cooldown(): number | undefined {
    return this.prop?.cooldown;
  }

  get price(): number | undefined {
    return this.prop?.price;
  }

  get countdown(): number | undefined {
    return this.prop?.countdown;
  }

  get stock(): number | undefined {
    return this.prop?.stock;
  }

  get disappear(): PropRow['disappear'] {
    return this.prop?.disappear;
  }

  get generate(): PropRow['generate'] {
    return this.prop?.generate;
  }

  get state(): PropRow['state'] {
    return this.prop?.state;
  }

  get capacity(): number | undefined {
    return this.prop?.capacity;
  }

  /** Of a special item: whether it works by being dragged. */
  get specialDraggable(): boolean | undefined {
    return this.specialRow?.draggable;
  }

  get specialFunction(): SpecialRow['parameter'] | undefined {
    return this.specialRow?.parameter;
  }

  getQualityNumber(): number {
    return this.worn?.quality_number ?? 1;
  }

  getMutex(): number {
    return this.worn?.mutex ?? 1;
  }

  getPosition(): number {
    return this.worn?.position ?? 1;
  }

  /** The address of its picture in its atlas, which may not be loaded. */
  getItemURL(): string {
    return pictureOf(this.bean_item.icon);
  }

  /** The address of its picture, once that can be shown. */
  get url(): Promise<string> {
    return itemUrl(this, 'plain');
  }

  /** The same on the board, where gold follows the festivals. */
  get url2(): Promise<string> {
    return itemUrl(this, 'board');
  }

  /** The same as the festival that runs shows it. */
  get url3(): Promise<string> {
    return itemUrl(this, 'festival');
  }

  /** Whether pictures with this prefix now follow the festival. */
  openCoinIcon(prefix: string): boolean {
    return prefix === goldPrefix && festivalRuns();
  }

  /** Furniture as it stands in the house. */
  getFurUrl(): Promise<string> {
    return this.bean_mapitem ? furnitureUrl(this.bean_mapitem) : this.url;
  }

  private get prop(): PropRow | undefined {
    return ItemConfig.ins.getPropCfgById(this.id);
  }

  private get specialRow(): SpecialRow | undefined {
    return this.state === 3 ? ItemConfig.ins.getSpecialCfgById(this.id) : undefined;
  }

  private get worn(): ClothRow | SceneryRow | undefined {
    return this.bean_cloth ?? this.bean_effct ?? this.bean_bg;
  }
}
