import type { UIObject } from '../toolkit';
import { Model, placeInHolder, RoleManager } from '.';

/** Shows a still character in a frame. */
export class StandingFigure {
  private model: Model | undefined;

  constructor(private readonly holder: UIObject) {}

  async show(who: string): Promise<void> {
    if (this.model?.roleID === who) return;
    this.remove();
    const roles = RoleManager.inst;
    const model = new Model(!roles.isLeading(who));
    model.roleID = who;
    this.model = model;
    const isHere = await model.Load(roles.getRoleUrlByID(who));
    if (!isHere || this.model !== model) return;
    const [right, up] = roles.getEnterOrderRoleFixHeight(who).map(Number);
    placeInHolder(model, this.holder, up, right);
    // The edge of the frame would cut off a glow around the character.
    const light = model.sk?.slot('glow');
    if (light) light.hidden = true;
    model.Attach(this.holder.node);
    void model.PlayAnimation('action_idle', false);
    model.paused();
  }

  remove(): void {
    this.model?.Destroy();
    this.model = undefined;
  }
}
