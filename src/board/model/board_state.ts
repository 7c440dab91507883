import { MDebug } from '../../core/debug';
import { DataManager } from '../../core/records';
import type { ComposeRecord, operatingRecord } from '../compose_record';
import { bubbleSeconds } from '../extra_data';
import { BoardType, type Grid, type GridDataArgs } from '../grid_data';

/** The boards of the save, which of them is played, and what is remembered meanwhile. */
class BoardState {
  readonly m_bubbleTime = bubbleSeconds;
  /** Milliseconds in which two cells change places, and in which an item flies to its order. */
  readonly tiemr_exchange = 200;
  readonly timer_boardToOrder = 300;

  m_boardType: number = BoardType.main;
  /** The board's screen is open. */
  m_composePanelOpen = false;
  /** Where a cell shows on the stage. The board's screen sets it. */
  placeOnStage: ((cell: GridDataArgs) => { x: number; y: number } | undefined) | undefined;
  /** Seconds without a touch. */
  m_mergeTipsTimer = 0;
  /** A special item is being dragged, and the items on which it works. */
  dragSpecial = false;
  canSpecial: number[] = [];
  private stored: ComposeRecord | undefined;

  get record(): ComposeRecord {
    this.stored ??= DataManager.inst.getDataRecorde<ComposeRecord>('local_compose');
    return this.stored;
  }

  /** The board being played. */
  get gridData(): Grid | undefined {
    return this.gridOf(this.m_boardType);
  }

  set gridData(grid: Grid | undefined) {
    if (!grid?.length && this.gridData) {
      MDebug.error(`board ${this.m_boardType} is never replaced by nothing`);
      return;
    }
    if (this.m_boardType === BoardType.main) this.record.gridData = grid!;
    else this.record.boardSub = grid!;
  }

  gridOf(type: number): Grid | undefined {
    return type === BoardType.main ? this.record.gridData : this.record.boardSub;
  }

  /** 1 while the main board is played, 2 on the board of the sub-board event. */
  getBoardType(): number {
    return this.m_boardType;
  }

  inMainBoard(): boolean {
    return this.m_composePanelOpen && this.m_boardType === BoardType.main;
  }

  /** The event's board is open. */
  inSubBoard(): boolean {
    return this.m_composePanelOpen && this.m_boardType === BoardType.event;
  }

  get userRecord(): operatingRecord {
    return this.record.temp_operatingRecord;
  }

  get temp_newer(): Record<string, number> {
    return this.record.temp_newer;
  }

  get new_disappear(): Record<string, number> {
    return this.record.new_disappear;
  }

  get cloudLocked(): Record<string, boolean> | undefined {
    return this.record.cloudLocked;
  }
}

export const board = new BoardState();
