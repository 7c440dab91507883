import { UI_BtnCancel } from '@views/PiggyBank';
import { growing } from '../../ui/buttons/press';

export class BtnCancel extends growing(UI_BtnCancel) {}
