import { ConfigBase, res_assign } from '../core/config_base';
import type { CardPoolRow, CardQualityRow } from '../core/tables/reward_rows';
import { type Rows, rowsOf } from '../core/tables/rows';

/** Chances by quality. */
type Chances = Readonly<Record<string, number>>;

/** Tables of the pools with their rewards, and of the chances. */
export class DrawCardConfig extends ConfigBase {
  static get ins(): DrawCardConfig {
    return this.instance();
  }

  @res_assign('config/drawcard') declare readonly drawcardCfg: Rows<CardPoolRow>;
  @res_assign('config/probability') declare readonly probabilityCfg: Rows<CardQualityRow>;
  /** Chances of an ordinary card, and of every tenth card. */
  normal: Chances = {};
  gold: Chances = {};

  _init_(): void {
    this.normal = chances(this.probabilityCfg, 'normalWeight');
    this.gold = chances(this.probabilityCfg, 'goldWeight');
  }
}

function chances(rows: Rows<CardQualityRow>, column: 'normalWeight' | 'goldWeight'): Chances {
  return Object.fromEntries(rowsOf(rows).flatMap((row) => (row[column] ? [[row.lv, row[column]]] : [])));
}
