import { UI_ExtraItem3 } from '@views/Compose';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import { Customer } from './customer';

/** Card of a character who offers an errand. A tap accepts it. */
export class ExtraItem3 extends UI_ExtraItem3 {
  private asker!: Customer;

  override init(): void {
    this.asker = new Customer(this.m_com_npc.getChild('loader_icon')!, () => this.asker.playSkAni('waits'));
    this.on('click', this, this.takeOn);
  }

  override setData(): void {
    const errand = this.offered;
    const who = errand === undefined ? undefined : features.sideTasks?.getSideTaskTotalBeanById(errand)?.characte;
    if (who) void this.asker.addRole(who);
  }

  private get offered(): number | undefined {
    return features.sideTasks?.getNoActivateOpenSideTaskID()[0];
  }

  private takeOn(): void {
    const errand = this.offered;
    if (errand === undefined) return;
    SoundManager.ins.playSound('click');
    features.sideTasks?.startActivateSideTaskOrder(errand);
  }
}
