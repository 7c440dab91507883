import { MDebug } from '../core/debug';
import { enterFeature } from '../core/features';
import { DataManager } from '../core/records';
import { ItemConfig } from '../core/tables/item_config';
import { CommonManager, moreEnergy, onGrant, onRenewal } from '../items';
import type { BpassRecord } from './bpass_record';
import './bpass_record';

/** Keeps the player's permanent privileges, such as a higher energy limit. They remain after the season that brought them. */
export class Privileges {
  private static made: Privileges | undefined;
  readonly record = DataManager.inst.getDataRecorde<BpassRecord>('local_passport');

  static get ins(): Privileges {
    Privileges.made ??= new Privileges();
    return Privileges.made;
  }

  private constructor() {
    this.fill();
    onRenewal('local_passport', this, this.fill);
  }

  addPrivilegeItem(id: number, count = 1): void {
    const row = ItemConfig.ins.getPrivilegeCfgById(id);
    if (!row) {
      MDebug.error('无此特权道具', id);
      return;
    }
    this.record.privilegeItem[id] = (this.record.privilegeItem[id] ?? 0) + count;
    if (row.functype !== moreEnergy) return;
    CommonManager.ins.openPrivilege();
    CommonManager.ins.updatePower();
  }

  /** Returns the total effect of the player's privileges of one kind, such as the additional energy. */
  getPrivilegeUpNum(functype: number): number {
    let sum = 0;
    for (const row of Object.values(ItemConfig.ins._privilegeCfg)) {
      if (row.functype === functype) sum += (row.funcparameter?.[0] ?? 1) * (this.record.privilegeItem[row.id] ?? 0);
    }
    return sum;
  }

  private fill(): void {
    for (const { id } of Object.values(ItemConfig.ins._privilegeCfg)) this.record.privilegeItem[id] ??= 0;
  }
}

declare module '../core/features' {
  interface Features {
    privileges?: Privileges;
  }
}

enterFeature('privileges', () => Privileges.ins);
onGrant('privilege', ({ id, count }) => Privileges.ins.addPrivilegeItem(id, count));
