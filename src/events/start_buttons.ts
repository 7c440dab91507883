import { UI_ButtonStartSub, UI_ButtonStartSub2 } from '@views/Subsidiary';
import { growingFromRest } from '../ui/buttons/press';

/* They are drawn small, and shown larger. */

export class ButtonStartSub extends growingFromRest(UI_ButtonStartSub) {}
export class ButtonStartSub2 extends growingFromRest(UI_ButtonStartSub2) {}
