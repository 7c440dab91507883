import { ConfigBase, res_assign } from '../../core/config_base';
import type { Pair } from '../../core/geometry';
import { type Rows, rowsOf } from '../../core/tables/rows';

/** The floors and doors of a room. Positions are map points. */
export interface WalkwayRow {
  id: number;
  room: string;
  /** Polygons, each as a list of its corners. */
  floors: readonly (readonly Pair[])[];
  doors: readonly {
    readonly to: string;
    /** The points on this side and on the other side of the door. */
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
