import type { UIObject } from '../toolkit';
import { Model } from './model';
import { RoleManager } from './role_manager';

/** How far above the lower edge of their holder people stand. */
const floor = 100;

/** Somebody who stands in a holder of a screen, from head to toe. */
export class Figure {
  model: Model | undefined;

  constructor(private readonly holder: UIObject) {}

  /** Answers the model when it stands there; nothing when it doesn't come, or is no longer wanted then. */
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
