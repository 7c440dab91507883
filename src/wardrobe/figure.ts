import type { UIObject } from '../toolkit';
import { Model } from './model';
import { RoleManager } from './role_manager';

/** Pixels between the feet of a character and the lower edge of the holder. */
const floor = 100;

/** Shows a character from head to toe in a holder on a screen. */
export class Figure {
  model: Model | undefined;

  constructor(private readonly holder: UIObject) {}

  /** Resolves with the model when it is in the holder. Resolves with undefined if it doesn't load or is no longer wanted. */
  async enter(roleID: string): Promise<Model | undefined> {
    this.leave();
    const model = new Model(!RoleManager.inst.isLeading(roleID));
    model.roleID = roleID;
    this.model = model;
    const isHere = await model.Load(RoleManager.inst.getRoleUrlByID(roleID));
    if (!isHere || this.model !== model) return undefined;
    const { holder } = this;
    model.Pos(holder.width / 2, holder.height - floor);
    model.Attach(holder.node);
    return model;
  }

  leave(): void {
    this.model?.Destroy();
    this.model = undefined;
  }
}
