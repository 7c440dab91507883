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

/** What is new in the mall, and what is free: the red dots on the way there. */
export class ClothMallNews extends ClothMallGoods {
  /** The bundles' card for suits has not been tapped in this run of the game. */
  m_clothRed = true;

  constructor() {
    super();
    this.initAllClothNew();
    onRenewal('local_clothMall', this, this.initAllClothNew);
  }

  /** Marks what came in since the last start. */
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

  // Tabs and the ways to the mall

  /** The tab of suits (0) or of pieces (1) has been seen. */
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

  /** Something is new or free there. The dressing room's button shows it. */
  checkWardrobeClothMallRed(): boolean {
    const hasNews = (this.record.customizeRed && this.checkCustomizeBuyRed()) || this.checkTotalClothmallRed();
    return show(EnumRedTip.WardrobeClothMall, Global.openPurchase() && hasNews);
  }

  /** For the bundles' card. */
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

  /** The player leaves a part of the body. */
  newAllMutexClothmallChangeOld(part: number): void {
    for (const cloth of [...(this.record.newClothMallRed[part] ?? [])]) this.newClothmallChangeOld(cloth, false);
  }

  /** Shows a piece as it is worn. */
  priviewCloth(cloth: number): void {
    if (!ItemManager.inst.getItemByID(cloth)?.bean_cloth) return;
    HandbookManager.ins.priviewCloth(cloth);
    this.newClothmallChangeOld(cloth);
  }
}
