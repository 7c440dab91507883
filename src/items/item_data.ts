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

/** An item and its count. All other properties are read from the tables. */
export class ItemData extends BaseData {
  protected static override readonly registered = ['id', 'num'];

  readonly id: number;
  /** Id of the item that it merges into. */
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

  /** Text id of the name. */
  get name(): string {
    return this.bean_item.name;
  }

  /** Table that has the details of the item. Currencies have none. */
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

  /** Whether a special item is used by dragging it onto another one. */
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

  /** Returns the URL of the item's picture in its atlas, which may not be loaded yet. */
  getItemURL(): string {
    return pictureOf(this.bean_item.icon);
  }

  /** URL of the item's picture. Resolves when the picture can be shown. */
  get url(): Promise<string> {
    return itemUrl(this, 'plain');
  }

  /** URL of the picture on the board: like `url`, but gold on the main board has its festival picture while a festival runs. */
  get url2(): Promise<string> {
    return itemUrl(this, 'board');
  }

  /** URL of the picture in festival panels: like `url`, but gold always has the picture of the festival. */
  get url3(): Promise<string> {
    return itemUrl(this, 'festival');
  }

  /** Checks whether pictures with this prefix currently change with the festival. */
  openCoinIcon(prefix: string): boolean {
    return prefix === goldPrefix && festivalRuns();
  }

  /** Returns the URL of furniture as it looks in the house, or `url` for other items. */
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
