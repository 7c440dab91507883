import { UI_ButtonStartSub, UI_ButtonStartSub2 } from '@views/Subsidiary';
import { growFromRest } from '../ui/buttons/press';

/* They are drawn small, and shown larger. */

export class ButtonStartSub extends UI_ButtonStartSub {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }
}

export class ButtonStartSub2 extends UI_ButtonStartSub2 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }
}
