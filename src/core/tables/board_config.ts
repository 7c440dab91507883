import { ConfigBase, res_assign } from '../config_base';
import { TempData } from '../temp_data';
import { type Rows, rowsOf } from './rows';

/**
 * One line of a board. A cell is written "initial:" and the item, and with a second part it is closed: "|cobweb:1" a box over a
 * cobweb, "|cobweb:2" a cobweb, "|cobweb:3" a box that opens at once, "|clouds:7" a cloud until player level 7.
 */
export interface BoardRow {
  line: number;
  column1?: string;
  column2?: string;
  column3?: string;
  column4?: string;
  column5?: string;
  column6?: string;
  column7?: string;
}

/** Line and column of a cell, both from 1. */
export type BoardPlace = readonly [line: number, column: number];

/** The main board as a new player finds it. */
export class BoardConfig extends ConfigBase {
  static get ins(): BoardConfig {
    return this.instance();
  }

  @res_assign('config/board') declare private readonly _boardCfg: Rows<BoardRow>;
  private readonly cloudPlaces = new Map<number, BoardPlace[]>();
  private cloudLevels: number[] = [];

  _init_(): void {
    for (const row of rowsOf(this._boardCfg)) {
      for (let column = 1; column <= TempData.ins.gridRow; column++) {
        const level = cloudLevel(row[`column${column}` as keyof BoardRow]);
        if (!level) continue;
        const places = this.cloudPlaces.get(level) ?? [];
        places.push([row.line, column]);
        this.cloudPlaces.set(level, places);
      }
    }
    this.cloudLevels = [...this.cloudPlaces.keys()].sort((a, b) => a - b);
  }

  getBoardCfgById(line: number): BoardRow | undefined {
    return this._boardCfg[line];
  }

  /** The cells that are under clouds until this player level. */
  getCloudLockDataByLv(level: number): readonly BoardPlace[] | undefined {
    return this.cloudPlaces.get(level);
  }

  /** The player levels at which clouds lift, lowest first. */
  getAllCloudLockLv(): readonly number[] {
    return this.cloudLevels;
  }
}

/** Only a cloud named right after the item counts. */
function cloudLevel(cell: string | number | undefined): number {
  const [key, value = ''] = String(cell ?? '')
    .split('|')[1]
    ?.split(':') ?? [''];
  return key === 'clouds' ? Number.parseInt(value, 10) || 0 : 0;
}
