import { EnumHourglassRecord, EnumParticularItem, EnumSpecialItemType as Special } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds16 } from '../core/format';
import { vibrateShort } from '../core/host';
import { SoundManager } from '../core/sound_manager';
import { TempData } from '../core/temp_data';
import { ItemManager } from '../items';
import { boardTime } from './board_time';
import { type GridDataArgs, LockType, UnlockState } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports, refuse } from './reports';
import { SpecialTargets } from './special_targets';

type Cell = GridDataArgs;

/** What a drop came to, with the cells that now stand where the dragged item and its target did. Else the dragged item goes back. */
export type DropResult = ['compose' | 'exchange' | 'fill' | 'increase', [source: Cell, target: Cell]] | ['scissors'] | null | undefined;

/** The hint about tapping producers. */
const tapHint = 13;
const challenge = 2;
/** After the seventh level the sounds begin anew. */
const mergeSounds = 7;

/** What it means to drop one item on another. */
export abstract class DropRules extends SpecialTargets {
  /** By kind: nothing where the special item does not work on its target, and the drop is an ordinary one. */
  private readonly uses: Readonly<Record<number, (source: Cell, target: Cell) => DropResult>> = {
    [Special.BonusFreeTime]: (source, target) => this.spendHourglass(source, target),
    [Special.DoubleCoin]: (source, target) => {
      boardReports.tell('saleOffered', source, target);
      return null;
    },
    [Special.Scissors]: (source, target) => {
      this.sellGridData(source, Left.destoryScissors);
      managers.specials.useScissors(target);
      return ['scissors'];
    },
    [Special.Increase]: (source, target) => this.addTaps(source, target),
    [Special.Flexible]: (source, target) => this.becomeAnother(source, target),
  };

  mergetGridData(source: Cell, target: Cell): DropResult {
    const [from, to] = [this.here(source), this.here(target)];
    if (from?.itemID === undefined || !to || !(this.isAvailable(from) || this.isBubble(from))) return null;
    const { aimPropData } = TempData.ins;
    if (features.guide?.IsInGuide && aimPropData && !this.checkSameItem(to, aimPropData)) return undefined;
    return from.itemID === to.itemID ? this.composeGridData(from, to) : this.exchangeGridData(from, to);
  }

  /** Two equal items. */
  composeGridData(source: Cell, target: Cell): DropResult {
    if (this.checkSameItem(source, target) || target.lockType === LockType.cloud || this.isBox(target)) return null;
    if (source.bubbleExtraData || target.bubbleExtraData) return this.exchangeGridData(source, target);
    const type = managers.specials.getType(source.itemID!);
    if (type === Special.BonusFreeTime) return this.addHourglasses(source, target);
    const charges = managers.specials.checkChargerOn(source) || managers.specials.checkChargerOn(target);
    const next = ItemManager.inst.getItemByID(source.itemID!)?.nextID;
    if (charges || next === undefined) return this.exchangeGridData(source, target);
    this.merge(source, target, next);
    return ['compose', [source, target]];
  }

  /** Any other drop. */
  exchangeGridData(source: Cell, target: Cell): DropResult {
    if (target.lockType < LockType.free || target.lockType === LockType.cloud) return null;
    if (target.itemID === EnumParticularItem.bag) return this.putIntoBag(source, target);
    if (target.itemID !== undefined && this.isAllAvailable([source, target])) {
      const used = this.worksOn(source, target) ? this.uses[managers.specials.getType(source.itemID!)]?.(source, target) : undefined;
      if (used !== undefined) return used;
      if (this.takeFiller(source, target)) return ['fill', [source, target]];
    }
    this.swap(source, target);
    return ['exchange', [source, target]];
  }

  private merge(source: Cell, target: Cell, next: number): void {
    this.resetOneGridData(source, Left.composeItem1);
    this.resetOneGridData(target, Left.composeItem2);
    playMerge(next);
    target.lockType = LockType.free;
    target.itemID = next;
    ItemManager.inst.addUnlockItem(next);
    managers.grid.setBirthDay(target, 1);
    boardReports.tell('placed', target, PlacedFor.merge, source);
    boardReports.tell('merged', target);
    this.TirggerGiftByAddProp(next);
    if (this.inSubBoard()) features.subsidiary?.checkTimeoutStep(challenge, true);
    vibrateShort();
  }

  private putIntoBag(source: Cell, target: Cell): DropResult {
    const refusal = this.refusalOfBag(source);
    if (refusal) {
      refuse(refusal);
      return null;
    }
    // The time that a charger has given it is taken along; in the bag its timers stand still.
    managers.timers.continueCdForCharger(source);
    if (!features.bag?.addBagItem(source)) return null;
    this.resetOneGridData(source, Left.intoBag);
    if (features.guide?.IsInGuide) EventManager.ins.emit(EventType.GUIDE_COMPOSE_OR_BAG, EnumParticularItem.bag);
    features.guide?.completeWeakGuide?.(tapHint, false);
    return ['compose', [source, target]];
  }

  private refusalOfBag(source: Cell): string | undefined {
    if (this.getUnlockState(source) === UnlockState.unlocking) return 'lang_tips6';
    if (this.isBubble(source)) return 'lang_tips7';
    if (source.itemID === EnumParticularItem.limitStore) return 'lang_tips24';
    if (managers.specials.checkChargerOn(source)) return 'lang_tips25';
    return features.bag?.getBagFull() ? 'lang_tips8' : undefined;
  }

  /** A filler goes into an item that still needs one of its kind. */
  private takeFiller(source: Cell, target: Cell): boolean {
    const slot = this.getBean(target)?.fill?.[source.itemID!] && target.subExtraData?._fillData?.[source.itemID!];
    if (!slot || slot.count1 >= slot.count2 || target.recoverExtraData?.capacity !== 0) return false;
    if (!this.sellGridData(source, Left.destoryFiller)) return false;
    slot.count1 += 1;
    target.subExtraData!.fillCount = (target.subExtraData!.fillCount ?? 0) + 1;
    return true;
  }

  private addTaps(source: Cell, target: Cell): DropResult {
    SoundManager.ins.playSound('zengjiarl');
    managers.specials.addItemCapacity2(target, managers.specials.getSpecialPower(source.itemID!));
    boardReports.tell('changed', target);
    this.sellGridData(source, Left.destoryAddCapacity);
    return ['increase', [source, target]];
  }

  /** A joker becomes its target, and merges with it. */
  private becomeAnother(source: Cell, target: Cell): DropResult {
    const joker = source.itemID!;
    this.sendUserItemEvent(source, Left.destoryFlexible);
    this.resetAllExtraData(source);
    source.itemID = target.itemID!;
    boardReports.tell('turned', source, joker, 'joker');
    return this.composeGridData(source, target);
  }

  // Hourglasses

  private addHourglasses(source: Cell, target: Cell): DropResult {
    const [given, before] = [source, target].map((cell) => cell.specialExtraData?.bonusFreeTime ?? 0) as [number, number];
    this.sendUserItemEvent(target, undefined, undefined, given);
    this.sendUserItemEvent(source, Left.composeHourglass, undefined, given);
    target.specialExtraData = { ...target.specialExtraData, bonusFreeTime: before + given };
    this.recordHourglassInfo(EnumHourglassRecord.compose, before, before + given);
    this.resetOneGridData(source, Left.composeHourglass);
    target.lockType = LockType.free;
    playMerge(target.itemID!);
    boardReports.tell('told', 'lang_composeTips1', [formatMilliseconds16((before + given) * 1000)], false);
    return ['compose', [source, target]];
  }

  /** Spends as much time as the target still needs, or all there is. */
  private spendHourglass(source: Cell, target: Cell): DropResult {
    const needed = this.secondsLeft(target);
    const held = source.specialExtraData?.bonusFreeTime ?? 0;
    if (!(needed > 0)) return undefined;
    const spent = Math.min(held, needed);
    const left = held - spent;
    this.sendUserItemEvent(source, Left.useHourglass, undefined, spent);
    this.recordHourglassInfo(EnumHourglassRecord.use, held, left, target.itemID);
    if (left > 0) {
      source.specialExtraData!.bonusFreeTime = left;
      managers.timers.completeCdForBonusFreeTime(target);
    } else {
      managers.timers.reduceCdForBonusFreeTime(target, spent);
      this.sellGridData(source, Left.destoryHourglass);
    }
    SoundManager.ins.playSound('speed');
    boardReports.tell('hurried', target);
    return null;
  }

  private secondsLeft(cell: Cell): number {
    const end = managers.timers.getItemTime(cell);
    return end > 0 ? Math.floor((end - boardTime()) / 1000) : 0;
  }

  private here(cell: Cell): Cell | undefined {
    return this.getGridDataByRowAndVal(cell.row, cell.val);
  }
}

function playMerge(result: number): void {
  const level = ItemManager.inst.getPropCfgById(result)?.level ?? 1;
  SoundManager.ins.playSound(`merge${((level - 1) % mergeSounds) + 1}`);
}
