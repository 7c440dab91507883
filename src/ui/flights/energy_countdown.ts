import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { formatMilliseconds3 } from '../../core/format';
import { TimeManager } from '../../core/time_manager';
import { timers } from '../../engine/clock';
import type { TextField } from '../../toolkit';

/** Shows the time until the next point of energy, while the energy is below its limit. */
export class EnergyCountdown {
  constructor(private readonly text: TextField) {}

  start(): void {
    if (this.text.visible || this.isFull()) return;
    this.text.visible = true;
    this.tick();
    timers.loop(1000, this, this.tick);
  }

  stop(): void {
    timers.clear(this, this.tick);
    this.text.visible = false;
  }

  private tick(): void {
    this.text.visible = !this.isFull();
    this.text.text = formatMilliseconds3(Math.max(TimeManager.ins.getCd('PowerCdFlag') ?? 0, 0));
  }

  private isFull(): boolean {
    const { common } = features;
    return !common || common.getCoinItemNumById(EnumItemId.Power) >= common.powerLimit;
  }
}
