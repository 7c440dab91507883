import { UI_btn_jiasu01, UI_btn_jiasu02, UI_btn_sell, UI_btn_undo, UI_btn_unlock } from '@views/Compose';
import type { UIObject } from '../toolkit';
import { AnimationManager } from '../ui/animation_manager';

/* The buttons of the bar below the board grow under the finger. */

function growUnderFinger(button: UIObject): void {
  const { ins: motion } = AnimationManager;
  button.on('press', motion, motion.onMouseDown1, [button]);
  for (const event of ['release', 'leave']) button.on(event, motion, motion.onMouseOut1, [button]);
}

export class btn_jiasu01 extends UI_btn_jiasu01 {
  override init(): void {
    growUnderFinger(this);
  }
}

export class btn_jiasu02 extends UI_btn_jiasu02 {
  override init(): void {
    growUnderFinger(this);
  }
}

export class btn_sell extends UI_btn_sell {
  override init(): void {
    growUnderFinger(this);
  }
}

export class btn_undo extends UI_btn_undo {
  override init(): void {
    growUnderFinger(this);
  }
}

export class btn_unlock extends UI_btn_unlock {
  override init(): void {
    growUnderFinger(this);
  }
}
