import { ConfigBase, res_assign } from '../config_base';
import { TempData } from '../temp_data';
import { type Rows, rowsOf } from './rows';

/**
 * A row of a board. A cell is written as "initial:" and an item id. A second part covers the item: "|cobweb:1" is a box over a cobweb,
 * "|cobweb:2" a cobweb, "|cobweb:3" a box without a cobweb below it, "|clouds:7" a cloud until player level 7.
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

/** Line and column of a cell, both counted from 1. */
export type BoardPlace = readonly [line: number, column: number];

/** The main board as it is for a new player. */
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

  /** Returns the cells whose clouds lift at this player level. */
  getCloudLockDataByLv(level: number): readonly BoardPlace[] | undefined {
    return this.cloudPlaces.get(level);
  }

  /** Returns the player levels at which clouds lift, lowest first. */
  getAllCloudLockLv(): readonly number[] {
    return this.cloudLevels;
  }
}

/** Returns the player level at which the cell's cloud lifts, or 0. The cloud only counts if it directly follows the item. */
function cloudLevel(cell: string | number | undefined): number {
  const [key, value = ''] = String(cell ?? '')
    .split('|')[1]
    ?.split(':') ?? [''];
  return key === 'clouds' ? Number.parseInt(value, 10) || 0 : 0;
}
