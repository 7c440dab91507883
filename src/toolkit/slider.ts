import { ProgressBar } from './progress_bar';
import type { UITouch } from './touch';

/**
 * A progress bar that the player sets with a finger. Its child `grip` marks the value. Emits `change` whenever the finger changes the
 * value.
 */
export class Slider extends ProgressBar {
  override react(touch: UITouch): void {
    super.react(touch);
    if (touch.type !== 'press') return;
    const follower = { move: (moved: UITouch) => this.#moveTo(moved), end: () => {} };
    touch.follow(follower);
    touch.claim(follower);
    this.#moveTo(touch);
  }

  protected override update(): void {
    super.update();
    const grip = this.getChild('grip');
    if (!grip) return;
    const { x, y, width, height } = this.#track();
    const share = this.progress.reversed ? 1 - this.share : this.share;
    if (this.#isUpright) grip.y = y + height * share - (grip.anchored ? 0 : grip.height / 2);
    else grip.x = x + width * share - (grip.anchored ? 0 : grip.width / 2);
  }

  get #isUpright(): boolean {
    return this.getChild('bar_v') !== undefined;
  }

  #track(): { x: number; y: number; width: number; height: number } {
    return this.fullBar ?? { x: 0, y: 0, width: this.width, height: this.height };
  }

  #moveTo(touch: UITouch): void {
    const place = this.globalToLocal(touch.x, touch.y);
    const { x, y, width, height } = this.#track();
    const along = this.#isUpright ? (place.y - y) / height : (place.x - x) / width;
    const share = Math.max(0, Math.min(this.progress.reversed ? 1 - along : along, 1));
    const value = this.min + (this.max - this.min) * share;
    if (value === this.value) return;
    this.value = value;
    this.emit('change', this);
  }
}
