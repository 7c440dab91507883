import { ChapterManager } from '../chapters';
import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { Point } from '../core/geometry';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { ItemConfig } from '../core/tables/item_config';
import type { ItemCounts, Rows } from '../core/tables/rows';
import { CommonManager, CurrencyAddSource, type GainKinds, ItemManager, payReward } from '../items';
import { onRenewal } from '../items/record_renewal';
import { PanelManager } from '../ui/panel_manager';
import { CharacterConfig, type CharacterRow, SuitConfig, type SuitRow, WardrobeManager } from '../wardrobe';
import { CollectConfig } from './collect_config';
import { type HandbookRecord, RewardState } from './handbook_record';

type Reward = [id: number, count: number];

const { waiting, paid } = RewardState;

/** All that can be found: things from the board in their series, the people of the story, and suits of clothes. Each pays once. */
export class HandbookManager {
  private static made: HandbookManager | undefined;

  /** Series begun and things found when the book was last opened. */
  unlockedChain = 0;
  unlockedItem = 0;
  private readonly record = DataManager.inst.getDataRecorde<HandbookRecord>('local_handbook');

  static get ins(): HandbookManager {
    HandbookManager.made ??= new HandbookManager();
    return HandbookManager.made;
  }

  private constructor() {
    this.fill();
    onRenewal('local_handbook', this, this.fill);
  }

  /** Something waits to be claimed. */
  checkRed(): boolean {
    return this.checkAllItemRed() || this.checkAllRoleRed() || this.checkAllSuitRed();
  }

  // Series of things

  getItemsByChain(chain: number): number[] {
    return CollectConfig.ins.getCollectCfgById(chain)?.chain.map(Number) ?? [];
  }

  /** The series that were begun come first. */
  getItemList(): number[] {
    const chains = CollectConfig.ins.getKeys();
    const begun = new Set(chains.filter((chain) => this.getItemsByChain(chain).some(isFound)));
    return [...chains.filter((chain) => begun.has(chain)), ...chains.filter((chain) => !begun.has(chain))];
  }

  /** How many are found, of how many, and the last one found; -1 for none. */
  getChainUnlock(chain: number): [found: number, all: number, last: number] {
    const items = this.getItemsByChain(chain);
    const found = items.filter(isFound);
    return [found.length, items.length, found.at(-1) ?? -1];
  }

  countFound(): void {
    const found = CollectConfig.ins.getKeys().map((chain) => this.getChainUnlock(chain)[0]);
    this.unlockedChain = found.filter((count) => count > 0).length;
    this.unlockedItem = found.reduce((sum, count) => sum + count, 0);
  }

  /** Those whose reward waits. */
  getChainReward(chain: number): number[] {
    return this.getItemsByChain(chain).filter((id) => ItemManager.inst.getItemStateById(id) === waiting);
  }

  checkAllItemRed(): boolean {
    return CollectConfig.ins.getKeys().some((chain) => this.getChainReward(chain).length > 0);
  }

  getItemReward(id: number): Reward[] {
    return CommonManager.ins.objToArr(ItemManager.inst.getPropCfgById(id)?.reward ?? {});
  }

  /** Pays for a thing that was found, and answers what. The counters wait for what flies to them. */
  claimItem(id: number): Reward[] {
    if (ItemManager.inst.getItemStateById(id) !== waiting) return [];
    ItemManager.inst.setItemAfterReward(id);
    const reward = this.getItemReward(id);
    payReward(reward, { source: CurrencyAddSource.handbook, show: 'flights' });
    return reward;
  }

  /** Tells the player and all others what has been claimed. */
  afterGetItemReward(currency: string, point: Point, amount: number): void {
    const isGold = Number(currency) === EnumItemId.Gold;
    const name = LangManager.ins.getTextById(isGold ? 'lang_gold' : 'lang_daimond');
    PanelManager.ins.openPanel('tipBroadcast', 'CommonTips3Panel', { panelData: [point, currency, `${name}+${amount}`] });
    if (isGold) features.operation?.setCoinGetEvent(EnumGoldGetType.ITEM_HANDBOOK, amount);
    else features.operation?.setGemGetEvent(EnumGemGetType.ITEM_HANDBOOK, amount);
    EventManager.ins.emit(EventType.UPDATE_HANDBOOK_RED);
    EventManager.ins.emit(EventType.UPDATE_HANDBOOK_RECEIVEALL);
    EventManager.ins.emit(EventType.UPDATE_HANDBOOK_STATE);
    EventManager.ins.emit(EventType.UPDATE_HANDBOOK_BUTTON_RED);
  }

  // People

  getAllRole(): string[] {
    return CharacterConfig.ins.getAllCharacterID();
  }

  getRole(id: string): CharacterRow | undefined {
    return CharacterConfig.ins.getCfgByCharacterID(id);
  }

  /** The player has met them. */
  checkRoleUnlock(id: string): boolean {
    return ChapterManager.ins.getChapterUnlockRole().includes(id);
  }

  /** Of somebody whom the player has met: the gift waits. */
  checkRoleRed(id: string): boolean {
    this.record.m_roleUnlock[id] ??= waiting;
    return this.record.m_roleUnlock[id] === waiting;
  }

  checkAllRoleRed(): boolean {
    return this.getAllRole().some((id) => this.checkRoleUnlock(id) && this.checkRoleRed(id));
  }

  getRoleState(id: string): RewardState | undefined {
    return this.record.m_roleUnlock[id];
  }

  setRoleUnlock(id: string): void {
    this.record.m_roleUnlock[id] = paid;
  }

  /** The gift for having met somebody. Answers whether it was there to be taken. */
  claimRole(id: string): boolean {
    if (!this.checkRoleUnlock(id) || !this.checkRoleRed(id)) return false;
    this.setRoleUnlock(id);
    this.pay(this.getRole(id)?.reward, { energy: EnumEnergyGetType.HANDBOOK });
    EventManager.ins.emit(EventType.CHECK_HANDBOOK_ROLE_RED);
    tellButtons();
    return true;
  }

  // Suits

  getAllSuit(): Rows<SuitRow> {
    return SuitConfig.ins.getSuitCfg();
  }

  getSuitById(id: number): SuitRow | undefined {
    return this.getAllSuit()[id];
  }

  getSuitArrayById(id: number): readonly string[] {
    return this.getSuitById(id)?.suit ?? [];
  }

  /** Those that the book lists. */
  getAllSuitId(): number[] {
    return Object.values(this.getAllSuit()).flatMap(({ id, hide }) => (hide ? [] : id));
  }

  getSuitItemUnlockById(cloth: number): boolean {
    return WardrobeManager.ins.checkClothUnlock(cloth);
  }

  /** How many of its pieces the player owns. */
  getSuitItemUnlockProgress(id: number): number {
    return this.getSuitArrayById(id).filter((cloth) => this.getSuitItemUnlockById(Number(cloth))).length;
  }

  getSuitUnlock(id: number): boolean {
    const { length } = this.getSuitArrayById(id);
    return length > 0 && this.getSuitItemUnlockProgress(id) === length;
  }

  getSuitProgress(): [complete: number, all: number] {
    const suits = this.getAllSuitId();
    return [suits.filter((id) => this.getSuitUnlock(id)).length, suits.length];
  }

  getSuitUnlockState(id: number): RewardState {
    this.record.m_suitUnlock[id] ??= waiting;
    return this.record.m_suitUnlock[id]!;
  }

  setSuitUnlockState(id: number): void {
    this.record.m_suitUnlock[id] = paid;
  }

  checkSuitRed(id: number): boolean {
    return this.getSuitUnlockState(id) === waiting && this.getSuitUnlock(id);
  }

  checkAllSuitRed(): boolean {
    return this.getAllSuitId().some((id) => this.checkSuitRed(id));
  }

  /** The reward for all its pieces. Answers whether it was there to be taken. */
  claimSuit(id: number): boolean {
    if (!this.checkSuitRed(id)) return false;
    this.setSuitUnlockState(id);
    this.pay(this.getSuitById(id)?.reward, { gems: EnumGemGetType.CLOTH_HANDBOOK });
    EventManager.ins.emit(EventType.CHECK_HANDBOOK_SUIT_RED);
    tellButtons();
    return true;
  }

  /** Whether the completion of a suit is still to be celebrated. It is, once. */
  checkMC(id: number): boolean {
    if (this.record.m_suitMC[id] === 1) return false;
    this.record.m_suitMC[id] = 1;
    return true;
  }

  getSuitIdByClothId(cloth: number | undefined): number | undefined {
    return Object.values(this.getAllSuit()).find(({ suit }) => suit.includes(String(cloth)))?.id;
  }

  /** Boxes that may hold it. */
  getClothBoxByClothId(cloth: number): number[] {
    return Object.values(ItemConfig.ins._clo_boxCfg).flatMap(({ id, showcloth }) => (showcloth.map(Number).includes(cloth) ? id : []));
  }

  /** Shows a cloth as it is worn, with the rest of its suit. */
  priviewCloth(item: number, closed?: () => void): void {
    const suit = ItemManager.inst.getItemByID(item)?.bean_cloth && this.getSuitIdByClothId(item);
    if (suit) PanelManager.ins.openPanel('top', 'HandbookClothDetailsPanel', { panelData: [suit, 1], onCloseHandler: closed });
  }

  /** The book lies in front of the house and of the board. Whoever leads there puts it away first, with the page of a suit. */
  putAway(): void {
    for (const id of ['HandbookClothDetailsPanel', 'HandbookPanel'] as const) PanelManager.ins.closePanel(id, false);
  }

  private pay(reward: ItemCounts = {}, kinds: GainKinds): void {
    payReward(CommonManager.ins.objToArr(reward), { source: CurrencyAddSource.handbook, kinds });
  }

  private fill(): void {
    const { record } = this;
    record.m_roleUnlock ??= {};
    record.m_suitUnlock ??= {};
    // Older saves don't say what was celebrated. What they have been paid for was.
    record.m_suitMC ??= Object.fromEntries(Object.entries(record.m_suitUnlock).flatMap(([id, state]) => (state === paid ? [[id, 1]] : [])));
  }
}

/** Those that lead to the book's parts, and to the book. */
function tellButtons(): void {
  EventManager.ins.emit(EventType.UPDATE_HANDBOOK_BUTTON_RED);
  EventManager.ins.emit(EventType.UPDATE_HANDBOOK_STATE);
}

function isFound(item: number): boolean {
  return ItemManager.inst.getUnlockItemById(item);
}
