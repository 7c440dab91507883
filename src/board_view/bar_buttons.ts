import { UI_btn_jiasu01, UI_btn_jiasu02, UI_btn_sell, UI_btn_undo, UI_btn_unlock } from '@views/Compose';
import { growing } from '../ui/buttons/press';

/* The buttons of the bar below the board. */

export class btn_jiasu01 extends growing(UI_btn_jiasu01) {}
export class btn_jiasu02 extends growing(UI_btn_jiasu02) {}
export class btn_sell extends growing(UI_btn_sell) {}
export class btn_undo extends growing(UI_btn_undo) {}
export class btn_unlock extends growing(UI_btn_unlock) {}
