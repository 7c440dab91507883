import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { enterFeature } from '../core/features';
import { Global } from '../core/global';
import { DataManager } from '../core/records';
import { type ClothRow, ItemConfig, type SceneryRow } from '../core/tables/item_config';
import { COMMON_ITEM, CurrencyAddSource, type ItemRecord, logGain, onGrant, onRenewal, type SceneryState } from '../items';
import { SuitConfig } from './suit_config';
import { defaultCloth, type OutfitIds, renameFormerClothes, type WardrobeRecord } from './wardrobe_record';

/** Manages clothes, effects and backgrounds that the player owns, wears and tries on. */
export class WardrobeManager {
  private static made: WardrobeManager | undefined;
  /** Number of tabs for clothes in the dressing room, and the indices of the two tabs after them. */
  static readonly num_parts = 5;
  static readonly effect_index = 5;
  static readonly bg_index = 6;

  /** Whether the dressing room has been open since the game started. */
  m_firstOpen = false;
  /** Clothes that are tried on, by place on the body. */
  private tempCloth: Record<number, ClothRow> = {};
  private readonly record = DataManager.inst.getDataRecorde<WardrobeRecord>('local_wardrobe');
  private readonly items = DataManager.inst.getDataRecorde<ItemRecord>('local_item');

  static get ins(): WardrobeManager {
    WardrobeManager.made ??= new WardrobeManager();
    return WardrobeManager.made;
  }

  private constructor() {
    this.init();
    onRenewal('local_wardrobe', this, this.init);
  }

  // Clothes

  getClothById(id: number): ClothRow | undefined {
    return ItemConfig.ins.getClothCfgById(id);
  }

  getAllClothByPosition(tab: number): ClothRow[] {
    return Object.values(ItemConfig.ins._clothCfg).filter((row) => row.mutex === tab);
  }

  /** Returns the clothes of a tab that the player owns. */
  getClothByPosition(tab: number): ClothRow[] {
    return this.getAllClothByPosition(tab).filter(({ id }) => this.checkClothUnlock(id));
  }

  getUrl(icon: string): string {
    return Global.ins.getItemIcon(icon);
  }

  /** Gives the player a piece of clothing, and logs the gain if it has a source. */
  setNewCloth(id: number, source?: number): void {
    if (this.checkClothUnlock(id)) return;
    this.record.ownCloth[id] = 1;
    logGain(COMMON_ITEM.CLOTH, 1, source, id);
  }

  setOldCloth(id: number): void {
    if (this.checkClothUnlock(id)) this.record.ownCloth[id] = 0;
  }

  /** Returns 1 for new clothes, 0 for seen ones, and undefined for those that the player doesn't own. */
  getClothNew(id: number): 0 | 1 | undefined {
    return this.record.ownCloth[id];
  }

  checkClothUnlock(id: number): boolean {
    return id in this.record.ownCloth;
  }

  /** Checks for new clothes. Ignores those that are no longer in the table: the player could never open them to clear the mark. */
  checkClothRed(): boolean {
    return Object.entries(this.record.ownCloth).some(([id, isNew]) => isNew === 1 && this.getClothById(Number(id)) !== undefined);
  }

  haveNewClothByPosition(tab: number): boolean {
    return this.getAllClothByPosition(tab).some(({ id }) => this.getClothNew(id) === 1);
  }

  checkClothRedByPosition(tabIndex: number): boolean {
    return this.haveNewClothByPosition(tabIndex + 1);
  }

  getLimited(suit: number): 1 | undefined {
    return SuitConfig.ins.isLimited(suit);
  }

  // The saved outfit

  /** Returns the list in the record itself, which changes with the outfit. */
  getCurrentCloth(): Readonly<OutfitIds> {
    return this.record.currentCloth;
  }

  setCurrentCloth({ position, id }: ClothRow): void {
    this.record.currentCloth[position] = id;
  }

  removeAllCurrentCloth(): void {
    for (const position of Object.keys(this.record.currentCloth)) delete this.record.currentCloth[Number(position)];
  }

  // Clothes that are tried on

  getTempCloth(): Readonly<Record<number, ClothRow>> {
    return this.tempCloth;
  }

  setTempCloth(row: ClothRow): void {
    this.tempCloth[row.position] = row;
  }

  /** Takes off a piece that is tried on. The saved outfit doesn't change. */
  removeCurrentCloth({ position }: ClothRow): void {
    delete this.tempCloth[position];
  }

  /** Returns the piece that is tried on in this place, or else the saved one. */
  getCurrentClothByPosition(position: number): number | undefined {
    return this.tempCloth[position]?.id ?? this.record.currentCloth[position];
  }

  resetTempCloth(outfit: Readonly<OutfitIds>): void {
    this.tempCloth = {};
    for (const [position, id] of Object.entries(outfit)) {
      const row = this.getClothById(id);
      if (row) this.tempCloth[Number(position)] = row;
    }
  }

  // Effects around the player's character

  get allEffectNum(): number {
    return Object.keys(ItemConfig.ins.effectCfg).length;
  }

  get curEffect(): number | undefined {
    return this.record.curEffectID;
  }

  saveCurEffect(id?: number): void {
    this.record.curEffectID = id;
    EventManager.ins.emit(EventType.MODEL_UPDATE_EFFECT);
  }

  setTotalEffectNewState(isNew: boolean): void {
    this.record.effctNewRed = isNew;
  }

  checkHaveEffectNew(): boolean {
    return this.record.effctNewRed === true;
  }

  setEffectOldById(id: number): void {
    this.items.effectList[id] = 1;
  }

  checkEffectNewById(id: number): boolean {
    return this.items.effectList[id] === 2;
  }

  getOwnEffectArr(): SceneryRow[] {
    return ownedRows(this.items.effectList, ItemConfig.ins.effectCfg);
  }

  /** Returns the URL of the effect's skeleton. */
  getEffectRescourceUrlById(id: number): string | undefined {
    const row = ItemConfig.ins.getEffectCfgById(id);
    return row && Global.ins.getEffeectPath(row.resource);
  }

  /** Gives the player an effect. */
  addEffect(id: number): void {
    this.items.effectList[id] = 2;
    this.setTotalEffectNewState(true);
  }

  // Backgrounds of the dressing room

  get allBgNum(): number {
    return Object.keys(ItemConfig.ins.bgCfg).length;
  }

  get defaultBgUrl(): string {
    return Global.ins.bgTextPathDir('WDBG', '.jpg');
  }

  get curBg(): number | undefined {
    return this.record.curBgID;
  }

  saveCurBg(id?: number): void {
    this.record.curBgID = id;
  }

  setTotalBgNewState(isNew: boolean): void {
    this.record.BgNewRed = isNew;
  }

  checkHaveBgNew(): boolean {
    return this.record.BgNewRed === true;
  }

  setBgOldById(id: number): void {
    this.items.bgList[id] = 1;
  }

  checkBgNewById(id: number): boolean {
    return this.items.bgList[id] === 2;
  }

  getOwnBgBeanArr(): SceneryRow[] {
    return ownedRows(this.items.bgList, ItemConfig.ins.bgCfg);
  }

  /** Gives the player a background. */
  addBg(id: number): void {
    this.items.bgList[id] = 2;
    this.setTotalBgNewState(true);
  }

  getBgRescoureUrlById(id: number | undefined): string {
    const row = id === undefined ? undefined : ItemConfig.ins.getBgCfgById(id);
    return row ? Global.ins.bgTextPathDir(row.resource, '.jpg') : this.defaultBgUrl;
  }

  private init(): void {
    const isNewPlayer = !Object.keys(this.record.ownCloth).length;
    if (isNewPlayer) for (const id of Object.values(defaultCloth)) this.setNewCloth(id, CurrencyAddSource.initCloth);
    renameFormerClothes(this.record);
    this.resetTempCloth(this.record.currentCloth);
  }
}

function ownedRows(owned: Readonly<Record<number, SceneryState>>, rows: Readonly<Record<string, SceneryRow>>): SceneryRow[] {
  return Object.keys(owned).flatMap((id) => rows[id] ?? []);
}

declare module '../core/features' {
  interface Features {
    wardrobe?: WardrobeManager;
  }
}

enterFeature('wardrobe', () => WardrobeManager.ins);
onGrant('cloth', ({ id, source }) => WardrobeManager.ins.setNewCloth(id, source));
onGrant('bg', ({ id }) => WardrobeManager.ins.addBg(id));
onGrant('effect', ({ id }) => WardrobeManager.ins.addEffect(id));
