import { tweens } from '../engine/clock';
import type { UIObject } from '../toolkit';
import { Model, ModelManager, RoleManager } from '../wardrobe';

interface Guest {
  id: string;
  /** Distance from the middle of the screen. */
  x: number;
  /** Height of the head above the lower edge, without the hair. */
  high: number;
}

/** Sorted from back to front. */
const guests: readonly Guest[] = [
  { id: 'john', x: -338, high: 170 },
  { id: 'servant3', x: 340, high: 176 },
  { id: 'lily', x: -166, high: 144 },
  { id: 'vivian', x: 172, high: 160 },
  { id: 'eileen', x: 0, high: 188 },
];

/** Scale relative to dialogues. */
const size = 0.72;

/** Members of the household who celebrate a level-up. They appear from behind the lower edge of a holder. */
export class Guests {
  private models: Model[] = [];

  constructor(private readonly holder: UIObject) {}

  come(): void {
    this.leave();
    this.models = guests.map((guest) => this.call(guest));
  }

  leave(): void {
    for (const model of this.models) model.Destroy();
    this.models = [];
  }

  private call({ id, x, high }: Guest): Model {
    const model = new Model(!RoleManager.inst.isLeading(id));
    model.roleID = id;
    void model.Load(RoleManager.inst.getRoleUrlByID(id)).then((isHere) => {
      if (isHere && this.models.includes(model)) this.show(model, x, high);
    });
    return model;
  }

  private show(model: Model, x: number, high: number): void {
    const { width, height, node } = this.holder;
    const scale = RoleManager.inst.isLeading(model.roleID) ? ModelManager.dialogueScale : ModelManager.dialogueNPCScale;
    const figure = model.sk!;
    const top = height - high;
    model.setScale(scale * size, scale * size);
    model.Attach(node);
    model.Pos(width / 2 + x, top + figure.height * scale * size + high);
    // Restore the order from back to front, because models can finish loading in any order.
    node.addChild(...this.models.flatMap((it) => (it.sk?.parent ? [it.sk] : [])));
    void model.PlayAnimation('impression_happy', true, -1);
    tweens.to(figure, { y: figure.y - high }, 450, { ease: 'backOut' });
  }
}
