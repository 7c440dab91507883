import { UIObject } from './object';

/** Draws nothing: its members move, hide and fade with it. */
export class Group extends UIObject {
  readonly members = new Set<UIObject>();

  override setPosition(x: number, y: number): void {
    const [byX, byY] = [x - this._x, y - this._y];
    super.setPosition(x, y);
    for (const member of this.members) member.setPosition(member.x + byX, member.y + byY);
  }

  override updateVisible(): void {
    super.updateVisible();
    for (const member of this.members) member.updateVisible();
  }

  override updateAlpha(): void {
    super.updateAlpha();
    for (const member of this.members) member.updateAlpha();
  }

  override hitTest(): undefined {
    return undefined;
  }

  override dispose(): void {
    for (const member of [...this.members]) member.group = undefined;
    super.dispose();
  }

  /** @internal Whether neither the group nor a group that contains it is hidden. */
  get shown(): boolean {
    return this.node.visible;
  }

  /** @internal */
  get fullAlpha(): number {
    return this.node.alpha;
  }

  /** @internal */
  get touches(): boolean {
    return this.touchable && this.group?.touches !== false;
  }
}
