import '../engine/node';
import '../events';
import './fixture';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { LocalStorage } from '../core/local_storage';
import { seeded } from '../core/seeded';
import { ItemConfig } from '../core/tables/item_config';
import { decodeStr } from '../core/text_code';
import { treeOf } from '../core/watched';
import { clock } from '../engine/clock';
import { storage } from '../engine/storage';
import { CommonManager, ItemManager, UserManager } from '../items';
import { faultOf } from './board_check';
import { at, begin, noon, setTime } from './fixture';
import { BoardType, type GridDataArgs, indexOf, LockType } from './grid_data';
import * as play from './index';
import { boardReports, EnumSellRecord as Left } from './index';
import { managers } from './managers';

type Cell = GridDataArgs;

const [gold, gems, energy] = [1, 2, 3] as const;
const second = 1000;
const hour = 3600 * second;

/** Amount of each currency. */
type Purse = Record<typeof gold | typeof gems | typeof energy, number>;

/** Party event that never ends, so that its board can be played too. */
const endlessParty = { m_subData: { 1: { m_isOpen: true, m_deadline: Number.MAX_SAFE_INTEGER } } };

/** Plays both boards at random, and checks after each move that no item or currency changed without a reason. */
export class RandomPlay {
  /** Number of moves of each kind that had an effect. */
  readonly done: Record<string, number> = {};
  private now = noon;
  private readonly random: () => number;
  private readonly draw: (below: number) => number;
  private board: number = BoardType.main;
  /** Item of each cell of each board, according to the reports. */
  private readonly toldOf: Record<number, (number | undefined)[]> = { [BoardType.main]: [], [BoardType.event]: [] };
  private wrongReport: string | undefined;
  private announcedPrice = 0;
  private readonly allItems: readonly number[];
  private readonly charms: readonly number[];

  /** Kinds of moves. `move` returns the changes of currencies that are expected, or undefined if the move had no effect. */
  private readonly moves: readonly (readonly [weight: number, name: string, move: () => Partial<Purse> | undefined])[] = [
    [30, 'merge', () => this.dropOnEqual()],
    [12, 'drop', () => this.dropAnywhere()],
    [30, 'tap', () => this.tap()],
    [1, 'empty', () => this.tapUntilEmpty()],
    [1, 'charge', () => this.charge()],
    [6, 'sell', () => this.sell()],
    [2, 'undo', () => this.undo()],
    [4, 'speed up', () => this.speedUp()],
    [1, 'video', () => (play.speedUpForVideo(this.cell(isItem)) ? {} : undefined)],
    [2, 'unlock', () => (play.startUnlocking(this.cell((cell) => cell.unlockExtraData)) ? {} : undefined)],
    [2, 'bubble', () => this.openBubble()],
    [1, 'price tag', () => this.sellTagged()],
    [10, 'serve', () => this.serve()],
    [20, 'grant', () => this.grant()],
    [12, 'wait', () => this.wait(this.draw(40) * second)],
    [0.3, 'long wait', () => this.wait(this.draw(10) * hour)],
    [0.3, 'other board', () => this.changeBoard()],
    [0.3, 'close and open', () => this.reopen(this.draw(20) * hour)],
    [0.1, 'reload', () => this.reload()],
  ];
  private readonly weights = this.moves.reduce((sum, [weight]) => sum + weight, 0);

  constructor(seed: number) {
    this.random = seeded(seed);
    this.draw = (below) => Math.floor(this.random() * below);
    Math.random = this.random;
    pretend({ orders: customers() });
    this.listen();
    begin({ local_lv: { level: 12, exp: 0 }, local_subsidiary: endlessParty }, this.now);
    this.allItems = Object.values(ItemConfig.ins._propCfg)
      .map(({ id }) => id)
      .filter((id) => id !== 199991);
    this.charms = this.allItems.filter((id) => managers.specials.getType(id) !== -1);
    this.open();
  }

  /** Plays this number of moves. Throws at the first fault, and names the move that caused it. */
  run(count: number): void {
    for (let move = 0; move < count; move++) this.move();
  }

  private move(): void {
    const [, name, move] = this.choose();
    const before = purse();
    const changes = move();
    if (changes) this.done[name] = (this.done[name] ?? 0) + 1;
    const fault = this.faultAfter(before, changes ?? {});
    if (fault) throw new Error(`after "${name}": ${fault}`);
  }

  private choose(): (typeof this.moves)[number] {
    if (this.draw(2) && !managers.compose.findEmptyGrid(-1, -1, true)) return [0, 'serve', () => this.serve()];
    let rest = this.random() * this.weights;
    for (const choice of this.moves) {
      rest -= choice[0];
      if (rest < 0) return choice;
    }
    return this.moves[0]!;
  }

  private faultAfter(before: Purse, changes: Partial<Purse>): string | undefined {
    if (this.wrongReport) return this.wrongReport;
    const after = purse();
    for (const currency of [gold, gems, energy] as const) {
      const due = before[currency] + (changes[currency] ?? 0);
      if (after[currency] !== due) return `currency ${currency} is ${after[currency]} and should be ${due}`;
    }
    const cells = plainCells();
    const stray = cells.find((cell, index) => cell.itemID !== this.told[index]);
    if (stray) return `cell ${stray.row}, ${stray.val} has the item ${stray.itemID}, but ${this.told[indexOf(stray)]} was reported`;
    return faultOf(cells);
  }

  private get told(): (number | undefined)[] {
    return this.toldOf[this.board]!;
  }

  private listen(): void {
    const expect = (cell: Cell, was: number | undefined, what: string): void => {
      const there = this.told[indexOf(cell)];
      if (there !== was) this.wrongReport ??= `${what} on ${cell.row}, ${cell.val}, where ${there} was`;
    };
    boardReports.on('placed', this, (cell, reason) => {
      if (reason !== 'layout') expect(cell, undefined, `${cell.itemID} was placed`);
      this.told[indexOf(cell)] = cell.itemID;
    });
    boardReports.on('removed', this, (cell, item) => {
      expect(cell, item, `${item} was removed`);
      this.told[indexOf(cell)] = undefined;
    });
    boardReports.on('turned', this, (cell, before) => {
      expect(cell, before, `${before} turned`);
      this.told[indexOf(cell)] = cell.itemID;
    });
    boardReports.on('swapped', this, (moved, other) => {
      const [a, b] = [indexOf(moved), indexOf(other)];
      [this.told[a], this.told[b]] = [this.told[b], this.told[a]];
    });
    EventManager.ins.addNotice(EventType.UPDATE_COMPOSE_TIMER_COST, this, (price: number) => {
      this.announcedPrice = price;
    });
  }

  // Moves

  private dropOnEqual(): Partial<Purse> | undefined {
    const source = this.cell(
      (cell) => isHeld(cell) && canMerge(cell) && managers.compose.findCanComposeGridDataById(cell.itemID!, true).length > 1,
    );
    const others = managers.compose.findCanComposeGridDataById(source.itemID ?? 0, true).filter((cell) => cell !== source);
    return others.length && play.dropItem(source, others[this.draw(others.length)]!) ? {} : undefined;
  }

  private dropAnywhere(): Partial<Purse> | undefined {
    return play.dropItem(this.cell(isHeld), at(this.draw(9), this.draw(7))) ? {} : undefined;
  }

  private tap(): Partial<Purse> | undefined {
    const cell = this.cell(
      (it) => it.lockType === 1 && (it.recoverExtraData ?? it.unlockExtraData ?? it.specialExtraData ?? it.itemID! < 100400),
    );
    const row = managers.compose.getBean(cell);
    const endless = managers.specials.getInfinityPowerTimer() > this.now;
    const byItself = !(cell.recoverExtraData ?? cell.unlockExtraData)?.capacity;
    const result = play.tapItem(cell);
    if (result === 'given') return { [energy]: row!.consume || endless || byItself ? 0 : -1 };
    if (result === 'endlessEnergy') return play.useEndlessEnergy(cell) ? {} : undefined;
    if (result === 'lamp') return play.takeWish(cell, cell.specialExtraData!.wishes![this.draw(3)]!) ? {} : undefined;
    if (result === 'noEnergy') ItemManager.inst.addItem(energy, 100);
    if (result === 'noEnergy') return { [energy]: 100 };
    if (result !== 'collected') return result === 'used' ? {} : undefined;
    const [currency, amount] = Object.entries(row!.create!)[0]!;
    return { [currency]: Number(amount) };
  }

  /** Taps a producer until it is empty, because cooldowns and chargers need empty producers. */
  private tapUntilEmpty(): Partial<Purse> | undefined {
    const cell = this.cell((it) => it.lockType === 1 && it.recoverExtraData && !managers.compose.getBean(it)!.vanish);
    const before = purse()[energy];
    while (cell.recoverExtraData?.capacity && play.tapItem(cell) === 'given') this.serve();
    return { [energy]: purse()[energy] - before };
  }

  private charge(): Partial<Purse> | undefined {
    const empty = this.cell((it) => managers.timers.isWaiting(it));
    const place = managers.compose.findEmptyGrid(empty.row, empty.val, true);
    const charger = place && managers.compose.addGridData(109701, LockType.free, place);
    return charger && play.tapItem(charger) === 'used' ? {} : undefined;
  }

  private sell(): Partial<Purse> | undefined {
    const cell = this.cell(isItem);
    const price = managers.compose.getBean(cell)?.price ?? 0;
    return play.sellItem(cell) ? { [gold]: price } : undefined;
  }

  private undo(): Partial<Purse> | undefined {
    // Reads the price first: the restored item may drop its last output at once and disappear.
    const sold = ItemManager.inst.m_deletedItem as Cell | undefined;
    const price = sold && managers.compose.getBean(sold)?.price;
    return play.undoSale() && { [gold]: -price! };
  }

  private speedUp(): Partial<Purse> | undefined {
    const cell = this.cell((it) => managers.timers.isWaiting(it));
    const free = freeTimes();
    if (!play.speedUp(cell)) return this.moreGems();
    return { [gems]: freeTimes() < free ? 0 : -this.announcedPrice };
  }

  private openBubble(): Partial<Purse> | undefined {
    const cell = this.cell((it) => it.bubbleExtraData);
    const price = play.bubblePriceOf(cell);
    return play.openBubble(cell) ? { [gems]: -price } : this.moreGems();
  }

  private moreGems(): Partial<Purse> | undefined {
    if (purse()[gems] > 50) return undefined;
    ItemManager.inst.addItem(gems, 1000);
    return { [gems]: 1000 };
  }

  private sellTagged(): Partial<Purse> | undefined {
    const tag = this.cell((cell) => Math.floor((cell.itemID ?? 0) / 100) === 1096);
    const price = tag.itemID === undefined ? undefined : play.sellTagged(tag, this.cell(isItem));
    return price ? { [gold]: price } : undefined;
  }

  /** Removes an item as if an order took it. */
  private serve(): Partial<Purse> | undefined {
    const cell = this.cell((it) => isItem(it) && it.lockType === 1);
    return managers.compose.sellGridData(cell, Left.destoryOrderItem) ? {} : undefined;
  }

  private grant(): Partial<Purse> | undefined {
    const waiting = features.orders?.reduceExtraOrder();
    const twin = this.draw(4) ? this.cell((cell) => isItem(cell) && cell.lockType !== 0).itemID : undefined;
    const others = this.draw(2) ? this.allItems : this.charms;
    const item = waiting ?? twin ?? others[this.draw(others.length)]!;
    return managers.compose.addGridData(item, LockType.free, null, null, false) ? {} : undefined;
  }

  // Time

  private wait(milliseconds: number): Partial<Purse> {
    const ends = new Map(
      managers.compose.cellsWhere(isItem).map((cell) => [cell, [cell.itemID, managers.timers.getItemTime(cell)] as const]),
    );
    const before = purse()[energy];
    this.pass(milliseconds);
    managers.timers.tick();
    // A producer that has just become empty may be refilled only by the next tick.
    managers.timers.tick();
    const stuck = managers.compose.firstCellWhere(
      (cell) => managers.timers.isWaiting(cell) && !(managers.timers.getItemTime(cell) > this.now),
    );
    if (stuck) throw new Error(`${JSON.stringify(stuck)} waits, but no timer is running`);
    for (const [cell, [item, end]] of ends) {
      if (end <= this.now || cell.itemID !== item || cell.pause) continue;
      const next = managers.timers.getItemTime(cell);
      // Chargers round ends to whole milliseconds.
      if (next === -1 || next > end + 1) throw new Error(`the timer of ${JSON.stringify(cell)} went from ${end} to ${next}`);
    }
    return { [energy]: purse()[energy] - before };
  }

  private reopen(milliseconds: number): Partial<Purse> {
    const before = purse()[energy];
    managers.compose.m_composePanelOpen = false;
    this.pass(milliseconds);
    this.open();
    return { [energy]: purse()[energy] - before };
  }

  /** Switches to the other board. It must be unchanged since it was last played. */
  private changeBoard(): Partial<Purse> {
    this.board = this.board === BoardType.main ? BoardType.event : BoardType.main;
    return this.reopen(0);
  }

  /** Restarts the game with the content of the host's storage. */
  private reload(): Partial<Purse> {
    clock.step();
    const had = purse()[energy];
    const before = JSON.stringify(plainCells().map(({ itemID, lockType }) => [itemID, lockType]));
    const texts = storage.keys().map((key) => [key, storage.get(key)!] as const);
    LocalStorage.cache = Object.fromEntries(texts.map(([key, text]) => [key, JSON.parse(/^[{["\d]/.test(text) ? text : decodeStr(text))]));
    clock.step();
    managers.compose.setBoardType(this.board);
    const after = JSON.stringify(plainCells().map(({ itemID, lockType }) => [itemID, lockType]));
    if (before !== after) throw new Error(`the board was saved as ${before} and came back as ${after}`);
    managers.bubbles.m_lastBubbleBorn = 0;
    this.open();
    return { [energy]: purse()[energy] - had };
  }

  private open(): void {
    managers.compose.m_composePanelOpen = true;
    managers.compose.setBoardType(this.board);
    managers.compose.initItemState();
    managers.grid.checkChargerForOpen();
    managers.timers.tick();
  }

  private pass(milliseconds: number): void {
    this.now += milliseconds;
    setTime(this.now);
    clock.step();
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
  }

  // Chance

  /** Returns a random cell that passes the test, or any cell if none does. */
  private cell(test: (cell: Readonly<Cell>) => unknown): Cell {
    const cells = managers.compose.cellsWhere(test);
    return cells[this.draw(cells.length)] ?? at(this.draw(9), this.draw(7));
  }
}

const isItem = (cell: Readonly<Cell>): boolean => cell.itemID !== undefined;
const isHeld = (cell: Readonly<Cell>): boolean => isItem(cell) && (cell.lockType === 1 || cell.lockType === 2);

const canMerge = (cell: Readonly<Cell>): boolean => ItemManager.inst.getItemByID(cell.itemID!)?.nextID !== undefined;

/** Stand-in for the orders. They need every third item, and keep the items of wish lamps until there is room on the board. */
function customers() {
  const extraOrder: number[] = [];
  return {
    extraOrder,
    extraOrderSpace: 0 as const,
    addExtraOrder: (item: number) => void extraOrder.push(item),
    reduceExtraOrder: () => extraOrder.shift(),
    set_have: new Set<number>(),
    set_complete: new Set<number>(),
    getAllOrderItem: () => [],
    getOrderGoalsByItem: (item: number) => (item % 3 ? [] : [item]),
  };
}

function plainCells(): Cell[] {
  return (treeOf(managers.compose.gridData!) as unknown as Cell[][]).flat();
}

function purse(): Purse {
  const [a, b, c] = [gold, gems, energy].map((currency) => CommonManager.ins.getCoinItemNumById(currency));
  return { [gold]: a!, [gems]: b!, [energy]: c! };
}

function freeTimes(): number {
  const { boxFreeTimes = 0, motherPropAddSpeedFreeTimes = 0 } = UserManager.ins.record;
  return boxFreeTimes + motherPropAddSpeedFreeTimes;
}
