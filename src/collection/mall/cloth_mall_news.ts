import { ChapterManager } from '../../chapters';
import { EnumRedTip } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { Global } from '../../core/global';
import { RedDotManager } from '../../core/red_dots';
import { rowsOf } from '../../core/tables/rows';
import { ItemManager } from '../../items';
import { onRenewal } from '../../items/record_renewal';
import { HandbookManager } from '../handbook_manager';
import { bodyParts, ClothMallGoods, partOf } from './cloth_mall_goods';

const [suits, pieces] = [0, 1];
const free = 3;

function show(dot: string, state: boolean): boolean {
  RedDotManager.ins.setStateByType(dot, state);
  return state;
}

/** Controls the red dots for new and free goods, in the mall and on the buttons that lead there. */
export class ClothMallNews extends ClothMallGoods {
  /** Whether the card for suits among the bundles hasn't been tapped since the game started. */
  m_clothRed = true;

  constructor() {
    super();
    this.initAllClothNew();
    onRenewal('local_clothMall', this, this.initAllClothNew);
  }

  /** Marks goods that were added since the last start as new. */
  initAllClothNew(): void {
    const { record } = this;
    for (const { id } of rowsOf(this.allCustomizedCfg)) {
      if (record.customizNew[id] === undefined) {
        record.customizNew[id] = 1;
        record.customizeRed = true;
      } else if (this.checkCustomizedOutdated(id)) record.customizNew[id] = 0;
    }
    for (const part of bodyParts) {
      record.clothMallOld[part] ??= [];
      record.newClothMallRed[part] ??= [];
      const known = new Set([...record.clothMallOld[part], ...record.newClothMallRed[part]]);
      const added = this.allClothmallID[part]!.filter((id) => !known.has(id));
      if (!added.length) continue;
      record.newClothMallRed[part].push(...added);
      record.clothMallNew[part] = 1;
      record.clothmallRed = true;
    }
  }

  // Tabs, and buttons that lead to the mall

  /** Marks the tab of suits (0) or of pieces (1) as seen. */
  delClothMallRed(type: number): void {
    const { record } = this;
    if (type === pieces) record.clothmallRed = false;
    if (type === suits && record.customizeRed) {
      record.customizeRed = false;
      EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
    }
    this.checkTotalClothmallRed();
    this.checkTotalCustomizeRed();
    this.checkWardrobeClothMallRed();
  }

  checkTotalCustomizeRed(): boolean {
    return show(EnumRedTip.TotalCustomize, this.record.customizeRed);
  }

  checkTotalClothmallRed(): boolean {
    const isFree = bodyParts.some((part) => this.checkFreeClothmallRedById(part));
    return show(EnumRedTip.TotalClothmall, this.record.clothmallRed || isFree);
  }

  /** Checks for new or free goods, and updates the red dot on the button in the dressing room. */
  checkWardrobeClothMallRed(): boolean {
    const hasNews = (this.record.customizeRed && this.checkCustomizeBuyRed()) || this.checkTotalClothmallRed();
    return show(EnumRedTip.WardrobeClothMall, Global.openPurchase() && hasNews);
  }

  /** Checks whether the card for suits among the bundles has a red dot. */
  customoizeOutRed(): boolean {
    return (this.m_clothRed || this.checkTotalCustomizeRed()) && ChapterManager.ins.isClothOpen();
  }

  // Suits

  checkCustomizeRedById(suit: number): boolean {
    const { customizNew } = this.record;
    if (!this.checkCustomizeCanBuy(suit)) customizNew[suit] = 0;
    return show(EnumRedTip.customizeId + suit, customizNew[suit] === 1);
  }

  seeCustomize(suit: number): void {
    this.record.customizNew[suit] = 0;
    this.checkCustomizeRedById(suit);
  }

  // Pieces, by the part of the body

  checkFreeClothmallRedById(part: number): boolean {
    const isFree = this.allClothmallID[part]?.some((id) => this.allClothmallCfg[id]?.type === free && !ItemManager.inst.hasItemByID(id));
    return show(EnumRedTip.clothmallFree + part, isFree ?? false);
  }

  checkClothmallRedById(part: number): boolean {
    return show(EnumRedTip.clothmallMutex + part, this.record.clothMallNew[part] === 1);
  }

  checkClothmallNewByClothId(cloth: number, checkMutexRed = false): void {
    if (!ItemManager.inst.getItemByID(cloth)?.bean_cloth) return;
    const part = partOf(cloth);
    show(EnumRedTip.clothmallClothNew + cloth, this.record.newClothMallRed[part]?.includes(cloth) ?? false);
    if (checkMutexRed) this.checkClothmallRedById(part);
  }

  newClothmallChangeOld(cloth: number, checkRed = true): void {
    const part = partOf(cloth);
    const { newClothMallRed, clothMallOld } = this.record;
    newClothMallRed[part] = (newClothMallRed[part] ?? []).filter((id) => id !== cloth);
    clothMallOld[part] ??= [];
    if (!clothMallOld[part].includes(cloth)) clothMallOld[part].push(cloth);
    if (checkRed) this.checkClothmallNewByClothId(cloth, true);
  }

  /** Marks all pieces for a part of the body as seen, because the player leaves this part. */
  newAllMutexClothmallChangeOld(part: number): void {
    for (const cloth of [...(this.record.newClothMallRed[part] ?? [])]) this.newClothmallChangeOld(cloth, false);
  }

  /** Previews a piece as it is worn, and marks it as seen. */
  priviewCloth(cloth: number): void {
    if (!ItemManager.inst.getItemByID(cloth)?.bean_cloth) return;
    HandbookManager.ins.priviewCloth(cloth);
    this.newClothmallChangeOld(cloth);
  }
}
