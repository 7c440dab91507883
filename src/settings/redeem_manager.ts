import { Server } from '../boot/server';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { CommonManager, CurrencyAddSource, payReward } from '../items';

@data_bind('local_redeem')
export class RedeemRecord extends DataProxy {
  usedCode: string[] = [];
  /** By the time when a series of codes ends, the beginnings of those that were used. */
  getTypeObj: Record<string, string[]> = {};
}

/** Codes that pay. The server knows what. */
export class RedeemManager {
  static readonly ins = new RedeemManager();
  readonly record = DataManager.inst.getDataRecorde<RedeemRecord>('local_redeem');
  private asking = false;

  checkUsed(code: string): boolean {
    return this.record.usedCode.includes(code);
  }

  /** Answers whether it has paid. The player is told why not. */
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
