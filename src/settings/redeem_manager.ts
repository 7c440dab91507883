import { Server } from '../boot/server';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { CommonManager, CurrencyAddSource, payReward } from '../items';

@data_bind('local_redeem')
export class RedeemRecord extends DataProxy {
  usedCode: string[] = [];
  /** First letters of the used codes that belong to a series, by the end time of the series. */
  getTypeObj: Record<string, string[]> = {};
}

/** Redeems codes. The server determines their rewards. */
export class RedeemManager {
  static readonly ins = new RedeemManager();
  readonly record = DataManager.inst.getDataRecorde<RedeemRecord>('local_redeem');
  private asking = false;

  checkUsed(code: string): boolean {
    return this.record.usedCode.includes(code);
  }

  /** Redeems a code and returns whether it has paid. If the server refuses the code, a message shows the reason. */
  async redeem(code: string): Promise<boolean> {
    if (this.asking || this.checkUsed(code)) return false;
    this.asking = true;
    const reward = await Server.getCodeReward(code, this.record.getTypeObj).finally(() => {
      this.asking = false;
    });
    if (reward === null) return false;
    this.record.usedCode.push(code);
    payReward(CommonManager.ins.strToArr(reward.split(',').filter(Boolean)), { source: CurrencyAddSource.code, board: 'played' });
    return true;
  }
}
