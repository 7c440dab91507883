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

/** Manages the collection book: series of items from the board, characters of the story, and suits of clothes. Each entry pays once. */
export class HandbookManager {
  private static made: HandbookManager | undefined;

  /** Numbers of started series and of found items when the book was last opened. */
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

  /** Checks whether a reward can be claimed. */
  checkRed(): boolean {
    return this.checkAllItemRed() || this.checkAllRoleRed() || this.checkAllSuitRed();
  }

  // Series of items

  getItemsByChain(chain: number): number[] {
    return CollectConfig.ins.getCollectCfgById(chain)?.chain.map(Number) ?? [];
  }

  /** Returns all series, the started ones first. */
  getItemList(): number[] {
    const chains = CollectConfig.ins.getKeys();
    const begun = new Set(chains.filter((chain) => this.getItemsByChain(chain).some(isFound)));
    return [...chains.filter((chain) => begun.has(chain)), ...chains.filter((chain) => !begun.has(chain))];
  }

  /** Returns the number of found items, the number of all items, and the last found item or -1. */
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

  /** Returns the items of a series whose reward can be claimed. */
  getChainReward(chain: number): number[] {
    return this.getItemsByChain(chain).filter((id) => ItemManager.inst.getItemStateById(id) === waiting);
  }

  checkAllItemRed(): boolean {
    return CollectConfig.ins.getKeys().some((chain) => this.getChainReward(chain).length > 0);
  }

  getItemReward(id: number): Reward[] {
    return CommonManager.ins.objToArr(ItemManager.inst.getPropCfgById(id)?.reward ?? {});
  }

  /** Claims the reward for a found item, and returns it. The counters change later, when the flying reward arrives. */
  claimItem(id: number): Reward[] {
    if (ItemManager.inst.getItemStateById(id) !== waiting) return [];
    ItemManager.inst.setItemAfterReward(id);
    const reward = this.getItemReward(id);
    payReward(reward, { source: CurrencyAddSource.handbook, show: 'flights' });
    return reward;
  }

  /** Shows a tip about a claimed reward, logs the gain, and updates the red dots. */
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

  // Characters

  getAllRole(): string[] {
    return CharacterConfig.ins.getAllCharacterID();
  }

  getRole(id: string): CharacterRow | undefined {
    return CharacterConfig.ins.getCfgByCharacterID(id);
  }

  /** Checks whether the player has met a character. */
  checkRoleUnlock(id: string): boolean {
    return ChapterManager.ins.getChapterUnlockRole().includes(id);
  }

  /** Checks whether the gift for meeting a character is unclaimed. Only valid for characters whom the player has met. */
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

  /** Claims the gift for meeting a character. Returns false if that isn't possible. */
  claimRole(id: string): boolean {
    if (!this.checkRoleUnlock(id) || !this.checkRoleRed(id)) return false;
    this.setRoleUnlock(id);
    this.pay(this.getRole(id)?.reward, { energy: EnumEnergyGetType.HANDBOOK });
    EventManager.ins.emit(EventType.CHECK_HANDBOOK_ROLE_RED);
    updateButtons();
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

  /** Returns the suits that the book lists. */
  getAllSuitId(): number[] {
    return Object.values(this.getAllSuit()).flatMap(({ id, hide }) => (hide ? [] : id));
  }

  getSuitItemUnlockById(cloth: number): boolean {
    return WardrobeManager.ins.checkClothUnlock(cloth);
  }

  /** Returns the number of pieces of a suit that the player owns. */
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

  /** Claims the reward for a complete suit. Returns false if that isn't possible. */
  claimSuit(id: number): boolean {
    if (!this.checkSuitRed(id)) return false;
    this.setSuitUnlockState(id);
    this.pay(this.getSuitById(id)?.reward, { gems: EnumGemGetType.CLOTH_HANDBOOK });
    EventManager.ins.emit(EventType.CHECK_HANDBOOK_SUIT_RED);
    updateButtons();
    return true;
  }

  /** Returns whether the completion of a suit still has to be celebrated, and marks it as celebrated. */
  checkMC(id: number): boolean {
    if (this.record.m_suitMC[id] === 1) return false;
    this.record.m_suitMC[id] = 1;
    return true;
  }

  getSuitIdByClothId(cloth: number | undefined): number | undefined {
    return Object.values(this.getAllSuit()).find(({ suit }) => suit.includes(String(cloth)))?.id;
  }

  /** Returns the boxes that can contain a piece of clothing. */
  getClothBoxByClothId(cloth: number): number[] {
    return Object.values(ItemConfig.ins._clo_boxCfg).flatMap(({ id, showcloth }) => (showcloth.map(Number).includes(cloth) ? id : []));
  }

  /** Previews a piece of clothing as it is worn, together with its suit. */
  priviewCloth(item: number, closed?: () => void): void {
    const suit = ItemManager.inst.getItemByID(item)?.bean_cloth && this.getSuitIdByClothId(item);
    if (suit) PanelManager.ins.openPanel('top', 'HandbookClothDetailsPanel', { panelData: [suit, 1], onCloseHandler: closed });
  }

  /** Closes the book and the page of a suit. Call this before leading the player to the house or the board, which they would cover. */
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
    // Older saves don't tell which suits were celebrated. Suits whose reward was paid must have been.
    record.m_suitMC ??= Object.fromEntries(Object.entries(record.m_suitUnlock).flatMap(([id, state]) => (state === paid ? [[id, 1]] : [])));
  }
}

/** Updates the buttons for the parts of the book, and the button that opens the book. */
function updateButtons(): void {
  EventManager.ins.emit(EventType.UPDATE_HANDBOOK_BUTTON_RED);
  EventManager.ins.emit(EventType.UPDATE_HANDBOOK_STATE);
}

function isFound(item: number): boolean {
  return ItemManager.inst.getUnlockItemById(item);
}
