import { MDebug } from '../../core/debug';
import { DataManager } from '../../core/records';
import type { ComposeRecord, operatingRecord } from '../compose_record';
import { bubbleSeconds } from '../extra_data';
import { BoardType, type Grid, type GridDataArgs } from '../grid_data';

/** The stored boards, the type of the current board, and state that is not saved. */
class BoardState {
  readonly m_bubbleTime = bubbleSeconds;
  /** Milliseconds of two animations: two items change places, and an item flies to its order. */
  readonly tiemr_exchange = 200;
  readonly timer_boardToOrder = 300;

  m_boardType: number = BoardType.main;
  /** Whether the board's screen is open. */
  m_composePanelOpen = false;
  /** Returns the position of a cell on the stage. Set by the board's screen. */
  placeOnStage: ((cell: GridDataArgs) => { x: number; y: number } | undefined) | undefined;
  /** Seconds since the last touch or merge hint. */
  m_mergeTipsTimer = 0;
  /** Whether a special item is being dragged, and ids of the items on which it can be used. */
  dragSpecial = false;
  canSpecial: number[] = [];
  private stored: ComposeRecord | undefined;

  get record(): ComposeRecord {
    this.stored ??= DataManager.inst.getDataRecorde<ComposeRecord>('local_compose');
    return this.stored;
  }

  /** Cells of the current board. */
  get gridData(): Grid | undefined {
    return this.gridOf(this.m_boardType);
  }

  set gridData(grid: Grid | undefined) {
    if (!grid?.length && this.gridData) {
      MDebug.error(`board ${this.m_boardType} can't be replaced by an empty one`);
      return;
    }
    if (this.m_boardType === BoardType.main) this.record.gridData = grid!;
    else this.record.boardSub = grid!;
  }

  gridOf(type: number): Grid | undefined {
    return type === BoardType.main ? this.record.gridData : this.record.boardSub;
  }

  /** Returns 1 for the main board and 2 for the event's board. */
  getBoardType(): number {
    return this.m_boardType;
  }

  inMainBoard(): boolean {
    return this.m_composePanelOpen && this.m_boardType === BoardType.main;
  }

  /** Checks whether the event's board is open. */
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
