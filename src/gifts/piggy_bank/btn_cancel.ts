import { UI_BtnCancel } from '@views/PiggyBank';
import { growWhileHeld } from '../../ui/buttons/press';

export class BtnCancel extends UI_BtnCancel {
  override init(): void {
    growWhileHeld(this);
  }
}
