import { EnumSubsidiaryEvent } from '../core/enums';
import { formatMilliseconds16 } from '../core/format';
import { LangManager } from '../core/lang_manager';
import type { SubsidiaryRow } from '../core/tables/event_board_rows';
import { rowsOf } from '../core/tables/rows';
import { SubsidiaryConfig } from '../core/tables/subsidiary_config';

/** Reads the tables of the events. */
export abstract class EventTables {
  getAllEvent(): SubsidiaryRow[] {
    return rowsOf(SubsidiaryConfig.ins.subsidiaryCfg);
  }

  getName(event: number): string {
    return LangManager.ins.getConfigById(this.rowOf(event)?.name ?? '');
  }

  getDes(event: number): string {
    return LangManager.ins.getConfigById(this.rowOf(event)?.describe ?? '');
  }

  getOpenLvl(event: number): number {
    return this.rowOf(event)?.lv ?? Number.POSITIVE_INFINITY;
  }

  /** Player level that unlocks the first event. */
  get minOpenLv(): number {
    return this.getOpenLvl(EnumSubsidiaryEvent.birthDay);
  }

  /** Returns the duration in seconds. */
  getCfgDuration(event: number): number {
    return this.rowOf(event)?.duration ?? 0;
  }

  getFullTime(event: number): string {
    return formatMilliseconds16(this.getCfgDuration(event) * 1000);
  }

  /** Returns how many fillers an item takes in total before it disappears, or -1 if there is no limit. */
  getFillLimit(item: number): number {
    return Number(SubsidiaryConfig.ins.activityCfg[item]?.parameter[0] ?? -1);
  }

  getSubType(item: number): number | undefined {
    return SubsidiaryConfig.ins.activityCfg[item]?.type;
  }

  protected rowOf(event: number): SubsidiaryRow | undefined {
    return SubsidiaryConfig.ins.subsidiaryCfg[event];
  }
}
