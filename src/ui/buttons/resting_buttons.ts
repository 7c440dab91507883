import {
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
} from '@views/Common';
import { growFromRest } from './press';

/*
 * Buttons that screens show in many sizes. Their rest scale is the one in which they were placed, or 1, until `setFirstScale` names
 * another.
 */

export class CommonSureBtn_2_3 extends UI_CommonSureBtn_2_3 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_3_1 extends UI_CommonSureBtn_3_1 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_3_3 extends UI_CommonSureBtn_3_3 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_3_5 extends UI_CommonSureBtn_3_5 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_3_6 extends UI_CommonSureBtn_3_6 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_4 extends UI_CommonSureBtn_4 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class btn_buy1 extends UI_btn_buy1 {
  frsitScale: number | undefined;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_2_4 extends UI_CommonSureBtn_2_4 {
  frsitScale = 1;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class CommonSureBtn_3_4 extends UI_CommonSureBtn_3_4 {
  frsitScale = 1;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class ComposeBth02_1 extends UI_ComposeBth02_1 {
  frsitScale = 1;

  override init(): void {
    growFromRest(this);
  }

  setFirstScale(scale: number): void {
    this.frsitScale = scale;
  }
}

export class ComposeBth01_1 extends UI_ComposeBth01_1 {
  frsitScale = 1;

  override init(): void {
    growFromRest(this);
  }
}
