import {
  UI_BagBth01,
  UI_btn_buy1,
  UI_CommonSureBtn_2_3,
  UI_CommonSureBtn_2_4,
  UI_CommonSureBtn_3_1,
  UI_CommonSureBtn_3_3,
  UI_CommonSureBtn_3_4,
  UI_CommonSureBtn_3_5,
  UI_CommonSureBtn_3_6,
  UI_CommonSureBtn_4,
  UI_ComposeBth01_1,
  UI_ComposeBth02_1,
  UI_NewMainOrderItem,
} from '@views/Common';
import { growingFromRest } from './press';

/* Buttons that screens show at different scales. */

export class CommonSureBtn_2_3 extends growingFromRest(UI_CommonSureBtn_2_3) {}
export class CommonSureBtn_3_1 extends growingFromRest(UI_CommonSureBtn_3_1) {}
export class CommonSureBtn_3_3 extends growingFromRest(UI_CommonSureBtn_3_3) {}
export class CommonSureBtn_3_5 extends growingFromRest(UI_CommonSureBtn_3_5) {}
export class CommonSureBtn_3_6 extends growingFromRest(UI_CommonSureBtn_3_6) {}
export class CommonSureBtn_4 extends growingFromRest(UI_CommonSureBtn_4) {}
export class NewMainOrderItem extends growingFromRest(UI_NewMainOrderItem) {}
export class btn_buy1 extends growingFromRest(UI_btn_buy1) {}

/* Buttons that always return to the same scale after a press. */

export class CommonSureBtn_2_4 extends growingFromRest(UI_CommonSureBtn_2_4) {
  override frsitScale = 1;
}

export class CommonSureBtn_3_4 extends growingFromRest(UI_CommonSureBtn_3_4) {
  override frsitScale = 1;
}

export class ComposeBth02_1 extends growingFromRest(UI_ComposeBth02_1) {
  override frsitScale = 1;
}

export class ComposeBth01_1 extends growingFromRest(UI_ComposeBth01_1) {
  override frsitScale = 1;
}

export class BagBth01 extends growingFromRest(UI_BagBth01) {
  override frsitScale = 1.2;
}
