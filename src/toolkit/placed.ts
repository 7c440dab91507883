import type { ChildDefinition } from './definition';
import { DisplayNode } from './nodes';

export interface Place {
  x: number;
  y: number;
}

/** How an object is turned, in degrees, and about which point. */
interface Pose {
  pivotX: number;
  pivotY: number;
  anchored: boolean;
  rotation: number;
  skewX: number;
  skewY: number;
}

const RADIANS = Math.PI / 180;
/** Most objects stand like this all their life, so they share it. */
const UPRIGHT: Pose = Object.freeze({ pivotX: 0, pivotY: 0, anchored: false, rotation: 0, skewX: 0, skewY: 0 });

/** Where an object stands, how large it is, and how it is turned. */
export class Placed {
  /** What the renderer sees. Foreign nodes, such as skeletons, can be put into it. */
  readonly node = new DisplayNode();
  protected _x = 0;
  protected _y = 0;
  protected _width = 0;
  protected _height = 0;
  #pose = UPRIGHT;

  get x(): number {
    return this._x;
  }

  set x(value: number) {
    this.setPosition(value, this._y);
  }

  get y(): number {
    return this._y;
  }

  set y(value: number) {
    this.setPosition(this._x, value);
  }

  setPosition(x: number, y: number): void {
    if (this._x === x && this._y === y) return;
    this._x = x;
    this._y = y;
    this.updatePlace();
  }

  get width(): number {
    return this._width;
  }

  set width(value: number) {
    this.setSize(value, this._height);
  }

  get height(): number {
    return this._height;
  }

  set height(value: number) {
    this.setSize(this._width, value);
  }

  setSize(width: number, height: number): void {
    if (this._width === width && this._height === height) return;
    const [oldWidth, oldHeight] = [this._width, this._height];
    this._width = width;
    this._height = height;
    if (this.#pose.pivotX || this.#pose.pivotY) this.updatePlace();
    this.onSize(oldWidth, oldHeight);
    this.sizeChanged();
  }

  get scaleX(): number {
    return this.node.scale.x;
  }

  set scaleX(value: number) {
    this.node.scale.x = value;
  }

  get scaleY(): number {
    return this.node.scale.y;
  }

  set scaleY(value: number) {
    this.node.scale.y = value;
  }

  setScale(x: number, y = x): void {
    this.node.scale.set(x, y);
  }

  /** Degrees, clockwise. */
  get rotation(): number {
    return this.#pose.rotation;
  }

  set rotation(value: number) {
    this.#ownPose.rotation = value;
    this.node.rotation = value * RADIANS;
  }

  /** Degrees by which the upright edges are turned clockwise. */
  get skewX(): number {
    return this.#pose.skewX;
  }

  set skewX(value: number) {
    this.#ownPose.skewX = value;
    this.node.skew.x = -value * RADIANS;
  }

  /** Degrees by which the level edges are turned clockwise. */
  get skewY(): number {
    return this.#pose.skewY;
  }

  set skewY(value: number) {
    this.#ownPose.skewY = value;
    this.node.skew.y = value * RADIANS;
  }

  get pivotX(): number {
    return this.#pose.pivotX;
  }

  get pivotY(): number {
    return this.#pose.pivotY;
  }

  /** Whether x and y mean the pivot point, not the top left corner. */
  get anchored(): boolean {
    return this.#pose.anchored;
  }

  /** Shares of the size: the point about which it turns and scales. */
  setPivot(x: number, y: number, anchored = this.#pose.anchored): void {
    Object.assign(this.#ownPose, { pivotX: x, pivotY: y, anchored });
    this.updatePlace();
  }

  /** Takes another pivot and changes x and y so that the picture stays where it is. */
  movePivot(x: number, y: number, anchored = this.#pose.anchored): void {
    const before = toOuter(this.node, 0, 0);
    this.setPivot(x, y, anchored);
    const after = toOuter(this.node, 0, 0);
    this.setPosition(this._x + before.x - after.x, this._y + before.y - after.y);
  }

  /** From its own coordinates, which begin at its top left corner, to the stage's. */
  localToGlobal(x = 0, y = 0): Place {
    let place = { x, y };
    for (let node: DisplayNode | null = this.node; node; node = node.parent) place = toOuter(node, place.x, place.y);
    return place;
  }

  globalToLocal(x = 0, y = 0): Place {
    const nodes: DisplayNode[] = [];
    for (let node: DisplayNode | null = this.node; node; node = node.parent) nodes.push(node);
    return nodes.reduceRight((place, node) => toInner(node, place.x, place.y), { x, y });
  }

  /** A point of its own coordinates in those of another object. */
  localTo(other: Placed, x = 0, y = 0): Place {
    const place = this.localToGlobal(x, y);
    return other.globalToLocal(place.x, place.y);
  }

  /** @internal Draws it beside its place until it is placed again. */
  displace(x: number, y: number): void {
    this.updatePlace();
    this.node.position.set(this.node.position.x + x, this.node.position.y + y);
  }

  /** Takes its place from a definition. */
  protected place({ x, y, width, height, scale, rotation, skew, pivot, anchored }: ChildDefinition): void {
    this._x = x;
    this._y = y;
    if (pivot) [this.#ownPose.pivotX, this.#ownPose.pivotY] = pivot;
    if (anchored) this.#ownPose.anchored = true;
    this.setSize(width, height);
    this.updatePlace();
    if (scale) this.setScale(...scale);
    if (rotation) this.rotation = rotation;
    if (skew) [this.skewX, this.skewY] = skew;
  }

  protected onSize(_oldWidth: number, _oldHeight: number): void {}

  /** Tells others, after the object itself has followed its new size. */
  protected sizeChanged(): void {}

  protected updatePlace(): void {
    const pose = this.#pose;
    const pivotX = pose.pivotX * this._width;
    const pivotY = pose.pivotY * this._height;
    // The renderer makes a point for the pivot as soon as it is asked for it.
    if (pose !== UPRIGHT) this.node.pivot.set(pivotX, pivotY);
    if (pose.anchored) this.node.position.set(this._x, this._y);
    else this.node.position.set(this._x + pivotX, this._y + pivotY);
  }

  /** To be changed. */
  get #ownPose(): Pose {
    if (this.#pose === UPRIGHT) this.#pose = { ...UPRIGHT };
    return this.#pose;
  }
}

function toOuter(node: DisplayNode, x: number, y: number): Place {
  node.updateLocalTransform();
  const { a, b, c, d, tx, ty } = node.localTransform;
  return { x: a * x + c * y + tx, y: b * x + d * y + ty };
}

export function toInner(node: DisplayNode, x: number, y: number): Place {
  node.updateLocalTransform();
  const { a, b, c, d, tx, ty } = node.localTransform;
  const area = a * d - b * c || 1;
  return { x: (d * (x - tx) - c * (y - ty)) / area, y: (a * (y - ty) - b * (x - tx)) / area };
}
