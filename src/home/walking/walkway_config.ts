import { ConfigBase, res_assign } from '../../core/config_base';
import type { Pair } from '../../core/geometry';
import { type Rows, rowsOf } from '../../core/tables/rows';

/** A room as somebody walks in it. Places are map points. */
export interface WalkwayRow {
  id: number;
  room: string;
  /** Each as its corners. */
  floors: readonly (readonly Pair[])[];
  doors: readonly {
    readonly to: string;
    /** Before the door, and behind it. */
    readonly from: Pair;
    readonly there: Pair;
  }[];
}

/** The floors and doors of the house. */
export class WalkwayConfig extends ConfigBase {
  static get ins(): WalkwayConfig {
    return this.instance();
  }

  @res_assign('config/walkway') declare private readonly _walkwayCfg: Rows<WalkwayRow>;

  _init_(): void {}

  get rows(): WalkwayRow[] {
    return rowsOf(this._walkwayCfg);
  }
}
