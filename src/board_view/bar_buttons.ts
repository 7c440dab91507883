import { UI_btn_jiasu01, UI_btn_jiasu02, UI_btn_sell, UI_btn_undo, UI_btn_unlock } from '@views/Compose';
import { growWhileHeld } from '../ui/buttons/press';

/* The buttons of the bar below the board grow under the finger. */

export class btn_jiasu01 extends UI_btn_jiasu01 {
  override init(): void {
    growWhileHeld(this);
  }
}

export class btn_jiasu02 extends UI_btn_jiasu02 {
  override init(): void {
    growWhileHeld(this);
  }
}

export class btn_sell extends UI_btn_sell {
  override init(): void {
    growWhileHeld(this);
  }
}

export class btn_undo extends UI_btn_undo {
  override init(): void {
    growWhileHeld(this);
  }
}

export class btn_unlock extends UI_btn_unlock {
  override init(): void {
    growWhileHeld(this);
  }
}
