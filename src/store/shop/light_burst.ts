import { ObjectPool } from '../../core/pool';
import { makeRandom } from '../../core/random';
import { timers, tweens } from '../../engine/clock';
import { type Component, Picture } from '../../toolkit';

const [smallest, largest] = [0.3, 3];
const beat = 10;

/** A light that pulses while it rises. */
class Light extends Picture {
  private direction = -1;

  constructor() {
    super();
    this.icon = 'ui://Common/TX_02';
    this.touchable = false;
    this.setPivot(0.5, 0.5, true);
  }

  rise(ground: Component): void {
    this.setPosition(makeRandom(0, ground.width), makeRandom(0, ground.height));
    this.setScale(smallest + makeRandom(0, 27) / 10);
    this.alpha = 1;
    this.direction = -1;
    ground.addChild(this);
    timers.loop(beat, this, this.pulse);
    const y = this.y - makeRandom(0, 200);
    tweens.to<Light>(this, { y }, makeRandom(1500, 3000), { onComplete: () => this.leave() });
  }

  private pulse(): void {
    if (this.scaleX <= smallest) this.direction = 1;
    else if (this.scaleX >= largest) this.direction = -1;
    this.setScale(this.scaleX + this.direction * 0.05);
    this.alpha = Math.min(1, this.alpha + this.direction * 0.01);
  }

  private leave(): void {
    timers.clear(this, this.pulse);
    this.removeFromParent();
    lights.pushObj(this);
  }
}

const lights = new ObjectPool(Light);

/** Shows rising lights around new goods. */
export function burstOfLight(ground: Component): void {
  for (let left = makeRandom(40, 60); left > 0; left--) lights.getObj().rise(ground);
}
