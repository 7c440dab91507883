import { ConfigBase, res_assign } from '../../core/config_base';
import type { Rows } from '../../core/tables/rows';

/** Initial scores of a new player. */
export interface UserValueRow {
  id: number;
  actionvalue: number;
  statusvalue: number;
}

/** Points that a purchase adds to both scores. */
export interface PurchaseValueRow {
  id: number;
  /** Id of the goods. */
  purchaseID: number;
  statusV: number;
  actionV: number;
}

/** Lowest and highest score of a band, both inclusive. The last band has no highest score. */
export type Bounds = readonly (string | number)[];

export interface ActionRow {
  id: number;
  actionID: string;
  action: Bounds;
}

export interface StatusRow {
  id: number;
  statusID: string;
  status: Bounds;
}

/** Scores that rate players by their payments (status) and by their activity (action). */
export class UserValueConfig extends ConfigBase {
  static get ins(): UserValueConfig {
    return this.instance();
  }

  @res_assign('config/value') declare private readonly _userValueCfg: Rows<UserValueRow>;
  @res_assign('config/valuenum') declare private readonly _valuenumCfg: Rows<PurchaseValueRow>;
  @res_assign('config/action') declare private readonly _actionCfg: Rows<ActionRow>;
  @res_assign('config/status') declare private readonly _statusCfg: Rows<StatusRow>;

  _init_(): void {}

  get getUserValueCfg(): Rows<UserValueRow> {
    return this._userValueCfg;
  }

  get getValueNumCfg(): Rows<PurchaseValueRow> {
    return this._valuenumCfg;
  }

  get getActionCfg(): Rows<ActionRow> {
    return this._actionCfg;
  }

  get getStatusCfg(): Rows<StatusRow> {
    return this._statusCfg;
  }

  getValueNumCfgById(id: number): PurchaseValueRow | undefined {
    return this._valuenumCfg[id];
  }
}
