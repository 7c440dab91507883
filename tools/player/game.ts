import { begin, noon, setTime } from '../../src/board/fixture';
import '../../src/battle_pass';
import '../../src/board_view/bag/bag_manager';
import '../../src/chapters';
import '../../src/collection';
import '../../src/festivals';
import '../../src/gifts';
import '../../src/sign';
import '../../src/store';
import '../../src/tasks';
import '../../src/wardrobe';
import { BoardType, ComposeManager, ComposeTimerManager, GridItemManager } from '../../src/board';
import { atMidnight, runAll } from '../../src/boot/day_roll_over';
import { startPopWindow } from '../../src/boot/login_pop_ups';
import { ChapterManager } from '../../src/chapters';
import { subResUrls } from '../../src/core/config_base';
import { MDebug } from '../../src/core/debug';
import { EventManager, TimeEventManager } from '../../src/core/event_manager';
import { EventType } from '../../src/core/event_type';
import { features } from '../../src/core/features';
import type { PanelId } from '../../src/core/ids';
import { LocalStorage } from '../../src/core/local_storage';
import { seeded } from '../../src/core/seeded';
import { decodeStr } from '../../src/core/text_code';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';
import { storage } from '../../src/engine/storage';
import { OrderManager } from '../../src/orders';
import { PanelInfo } from '../../src/ui/panel_info';
import { PanelManager } from '../../src/ui/panel_manager';
import { PanelPackage } from '../../src/ui/panel_package';
import { TipsManager } from '../../src/ui/tips_manager';
import { OfferJournal } from './offers';

// Loads the tables of the features that are imported above.
await loader.load(subResUrls);
MDebug.log = () => {};

const second = 1000;
/** Milliseconds between frames. They are rare because each frame writes the save and none is displayed. */
const frame = 10 * second;

/** Panels that only show what the managers have already done. They close immediately. */
const unseen: readonly PanelId[] = [
  'ChapterRewardPanel',
  'CoinEventPanel',
  'CommonCoinPanel',
  'CommonRewardPanel',
  'LevelPanel',
  'NewChapterPanel',
  'NoChapterPanel',
  'NoticePanel',
  'SideTaskPanel',
  'SignMainPanel',
  'TaskDetailsPanel',
  'TaskPanel',
  ...OfferJournal.panels,
];

/** Content of the host's storage at a certain time. */
export interface Save {
  now: number;
  storage: Readonly<Record<string, string>>;
}

/** The game without a display, for a new player or from a save. Time only passes while the player acts or waits. */
export class Game {
  readonly start: number;
  now: number;
  readonly offers = new OfferJournal();
  private lastFrame: number;
  private board: number = BoardType.main;

  constructor(seed: number, save?: Save) {
    this.start = save?.now ?? noon - 4 * 3600 * second;
    this.now = this.start;
    this.lastFrame = this.start;
    Math.random = seeded(seed);
    const nothing = new PanelPackage('', '');
    for (const id of unseen) PanelManager.ins.setPanelInfoByInfo(new PanelInfo(nothing, id));
    PanelManager.ins.openPanel = (layer, panel, opening, ...rest) => {
      this.offers.note(panel, this.days, opening);
      openUnseen(layer, panel, opening, ...rest);
    };
    TipsManager.ins.showItemFlyTips = () => {};
    EventManager.ins.removeNotice(EventType.MAIN_TASK_STAR_FLY, Game, payAtOnce);
    EventManager.ins.addNotice(EventType.MAIN_TASK_STAR_FLY, Game, payAtOnce);
    begin(recordsOf(save?.storage ?? {}), this.now);
    // Marks the opening scene as seen.
    ChapterManager.ins.recordMainScpritFinish(1, 1);
    this.openBoard();
  }

  /** Days since the start of the game. */
  get days(): number {
    return (this.now - this.start) / (24 * 3600 * second);
  }

  /** Lets time pass in which the player acts or waits. */
  pass(seconds: number): void {
    const end = this.now + seconds * second;
    while (this.now < end) {
      const before = this.now;
      this.now = Math.min(end, before + second);
      setTime(this.now);
      if (Math.floor(before / second) === Math.floor(this.now / second)) continue;
      TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
      ComposeTimerManager.inst.tick();
      // On the board, the cell of the flash sale calls this to check whether the sale has ended.
      features.limitDiscount?.getCd();
      if (this.now - this.lastFrame >= frame) this.showFrame();
    }
  }

  /** Ends the game and starts it at a later time with the saved records. */
  async comeBack(time: number): Promise<void> {
    this.showFrame();
    this.closeBoard();
    const saved = recordsOf(Object.fromEntries(storage.keys().map((key) => [key, storage.get(key)!])));
    const isNewDay = new Date(time).getDate() !== new Date(this.now).getDate();
    this.now = Math.max(this.now, time);
    this.lastFrame = this.now;
    setTime(this.now);
    LocalStorage.cache = saved;
    clock.step();
    if (isNewDay) runAll(atMidnight);
    startPopWindow();
    await showScreens();
    this.openBoard();
  }

  private showFrame(): void {
    clock.step(this.now - this.lastFrame);
    this.lastFrame = this.now;
  }

  /** Moves the player to another board. */
  changeBoard(board: number): void {
    this.closeBoard();
    this.board = board;
    this.openBoard();
  }

  private closeBoard(): void {
    ComposeManager.inst.setBoardType(BoardType.main);
    ComposeManager.inst.m_composePanelOpen = false;
  }

  private openBoard(): void {
    ComposeManager.inst.m_composePanelOpen = true;
    ComposeManager.inst.setBoardType(this.board);
    ComposeManager.inst.initItemState();
    GridItemManager.inst.checkChargerForOpen();
    ComposeTimerManager.inst.tick();
    OrderManager.ins.updateOrderArr();
  }
}

/** Runs some frames, so that code that waits for a panel can continue. */
export async function showScreens(): Promise<void> {
  for (let frame = 0; frame < 6; frame++) {
    clock.step();
    await new Promise(setImmediate);
  }
}

/** Opens a panel. Scenes that the main screen should play are finished immediately. */
const openUnseen: PanelManager['openPanel'] = (layer, panel, opening, ...rest) => {
  if (panel !== 'MenuPanel') PanelManager.prototype.openPanel.call(PanelManager.ins, layer, panel, opening, ...rest);
  else if (typeof opening?.panelData?.[1] === 'function') opening.panelData[1]();
};

function payAtOnce(_cost: number, pay: () => void): void {
  pay();
}

function recordsOf(stored: Save['storage']): Record<string, object> {
  const contentOf = (text: string) => JSON.parse(/^[{["\d]/.test(text) ? text : decodeStr(text));
  return Object.fromEntries(Object.entries(stored).map(([key, text]) => [key, contentOf(text)]));
}
