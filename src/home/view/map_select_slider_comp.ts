import { UI_MapSelectSliderComp } from '@views/Home';
import { tweens } from '../../engine/clock';

const holdTime = 1000;

/** The ring that closes while a piece of furniture is held. */
export class MapSelectSliderComp extends UI_MapSelectSliderComp {
  /** Starts to close the ring. `closed` runs when the ring has closed. */
  override setData(closed: () => void): void {
    const { m_slider_value: ring } = this;
    ring.value = 0;
    tweens.to(ring, { value: 100 }, holdTime, { onComplete: closed });
  }

  stop(): void {
    tweens.clear(this.m_slider_value);
  }
}
