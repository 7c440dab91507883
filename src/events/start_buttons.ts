import { UI_ButtonStartSub, UI_ButtonStartSub2 } from '@views/Subsidiary';
import { growingFromRest } from '../ui/buttons/press';

/* These buttons are displayed larger than they are drawn. */

export class ButtonStartSub extends growingFromRest(UI_ButtonStartSub) {}
export class ButtonStartSub2 extends growingFromRest(UI_ButtonStartSub2) {}
