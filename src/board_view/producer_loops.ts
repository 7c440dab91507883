import type { UI_com_item } from '@views/Compose';
import type { Transition } from '../toolkit';

const ringSpeed = 0.7;

/** Shows that a producer has something to give: by a tap, or by itself. */
export class ProducerLoops {
  private taps = false;
  private drops = false;
  private linked = false;

  constructor(private readonly item: UI_com_item) {}

  get playing(): boolean {
    return this.taps || this.drops;
  }

  /** With `flash` a tap costs energy. */
  showTaps(on: boolean, flash = true): void {
    const { item } = this;
    item.m_ctrl_showFlash.selectedIndex = on && flash ? 1 : 0;
    if (this.taps === on) return;
    this.taps = on;
    this.link();
    const rings = [item.m_comp_circleTranA, item.m_comp_circleTranB];
    for (const ring of rings) ring.visible = on;
    if (on) {
      item.m_mc_flash.play(-1);
      item.m_ts_createScale.play(-1);
      item.m_comp_circleTranA.m_mc_circle.play();
    } else for (const it of [item.m_mc_flash, item.m_ts_createScale, ...rings.map((ring) => ring.m_mc_circle)]) it.stop();
  }

  showDrops(on: boolean): void {
    if (this.drops === on) return;
    this.drops = on;
    this.link();
    const { item } = this;
    const rings = [item.m_comp_lightRing_0, item.m_comp_lightRing_1];
    for (const ring of rings) ring.visible = on;
    item.m_group_star.visible = on;
    if (on) {
      item.m_mc_starLight.play(-1);
      item.m_comp_lightRing_0.m_mc_light.play();
      return;
    }
    item.m_mc_starLight.stop();
    item.m_mc_starLightStop.play();
    for (const ring of rings) ring.m_mc_light.stop();
  }

  /** Two rings follow each other. */
  private link(): void {
    if (this.linked) return;
    this.linked = true;
    const { m_comp_circleTranA: a, m_comp_circleTranB: b, m_comp_lightRing_0: c, m_comp_lightRing_1: d } = this.item;
    takeTurns('flag', a.m_mc_circle, b.m_mc_circle, () => this.taps);
    takeTurns('tap', c.m_mc_light, d.m_mc_light, () => this.drops);
    for (const ring of [a, b]) ring.m_mc_circle.timeScale = ringSpeed;
  }
}

/** Each starts the other when it passes the label. */
export function takeTurns(label: string, first: Transition, second: Transition, goesOn: () => boolean): void {
  first.setHook(label, () => goesOn() && second.play());
  second.setHook(label, () => goesOn() && first.play());
}
