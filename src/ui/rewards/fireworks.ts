import { makeRandom } from '../../core/random';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import type { Transition, UIObject } from '../../toolkit';

const colors = ['#D478FF', '#FFB5B6', '#FFF0AC', '#8DA1FF', '#FFFFFF'];
const interval = 2000;
/** Ranges for the height of a firework's middle, and for its size. */
const [minY, maxY, minSize, maxSize] = [200, 573, 200, 480];

/** Plays one firework after the other across the panel, each with another place, size and colour. */
export class Fireworks {
  private lastColor = '';

  constructor(
    private readonly panel: UIObject,
    /** The sparks, and the light behind them. */
    private readonly parts: readonly UIObject[],
    private readonly burst: Transition,
  ) {}

  start(): void {
    this.play();
    timers.loop(interval, this, this.play);
  }

  stop(): void {
    timers.clear(this, this.play);
    this.burst.stop();
    this.lastColor = '';
  }

  private play(): void {
    const size = makeRandom(minSize, maxSize);
    const others = colors.filter((it) => it !== this.lastColor);
    this.lastColor = others[makeRandom(0, others.length)]!;
    const [x, y] = [makeRandom(0, this.panel.width) - size / 2, makeRandom(minY, maxY) - size / 2];
    for (const part of this.parts) {
      part.setSize(size, size);
      part.setPosition(x, y);
      part.color = this.lastColor;
    }
    SoundManager.ins.playSound(`firework${makeRandom(1, 4)}`);
    this.burst.play();
  }
}
