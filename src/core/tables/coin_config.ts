import { ConfigBase, res_assign } from '../config_base';
import type { EnumCoinEvent } from '../enums';
import type { ItemCounts, Rows } from './rows';

export interface FestivalRow {
  id: number;
  name: string;
  /** Key of the festival. Also the name of its level table, and of the item field with its icon for gold pieces. */
  subtable: EnumCoinEvent;
  /** Yearly dates, as "month-day hours:minutes:seconds". An end before the start is in the next year. */
  start: string;
  end: string;
  /** Player level that unlocks the event. */
  unlocklv: number;
  /** Item ids of the prizes that the notice board shows. */
  bulletin_ID: readonly string[];
  suit_ID: number;
  noticeDse: readonly [string, string];
}

export interface FestivalLevelRow {
  id: number;
  /** Gold to collect at this level. */
  nub: number;
  reward: ItemCounts;
}

/** The festivals of the coin event and the rewards of their levels. */
export class CoinConfig extends ConfigBase {
  static get ins(): CoinConfig {
    return this.instance();
  }

  @res_assign('config/coin') declare private readonly _coinCfg: Rows<FestivalRow>;
  @res_assign('config/christmas') declare private readonly _christmasCfg: Rows<FestivalLevelRow>;
  @res_assign('config/spring') declare private readonly _springCfg: Rows<FestivalLevelRow>;
  @res_assign('config/labour') declare private readonly _labourCfg: Rows<FestivalLevelRow>;
  @res_assign('config/duanwu') declare private readonly _duanwuCfg: Rows<FestivalLevelRow>;
  @res_assign('config/sun') declare private readonly _sunCfg: Rows<FestivalLevelRow>;
  @res_assign('config/love') declare private readonly _loveCfg: Rows<FestivalLevelRow>;
  @res_assign('config/moon') declare private readonly _moonCfg: Rows<FestivalLevelRow>;
  @res_assign('config/halloween') declare private readonly _halloweenCfg: Rows<FestivalLevelRow>;

  _init_(): void {}

  get coinCfg(): Rows<FestivalRow> {
    return this._coinCfg;
  }

  getNameById(id: number): string | undefined {
    return this._coinCfg[id]?.name;
  }

  getNoticeDesById(id: number): readonly [string, string] | undefined {
    return this._coinCfg[id]?.noticeDse;
  }

  get christmasCfg(): Rows<FestivalLevelRow> {
    return this._christmasCfg;
  }

  get springCfg(): Rows<FestivalLevelRow> {
    return this._springCfg;
  }

  get labourCfg(): Rows<FestivalLevelRow> {
    return this._labourCfg;
  }

  get duanwuCfg(): Rows<FestivalLevelRow> {
    return this._duanwuCfg;
  }

  get sunCfg(): Rows<FestivalLevelRow> {
    return this._sunCfg;
  }

  get loveCfg(): Rows<FestivalLevelRow> {
    return this._loveCfg;
  }

  get moonCfg(): Rows<FestivalLevelRow> {
    return this._moonCfg;
  }

  get halloweenCfg(): Rows<FestivalLevelRow> {
    return this._halloweenCfg;
  }
}
