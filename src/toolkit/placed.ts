import type { ChildDefinition } from './definition';
import { DisplayNode } from './nodes';

export interface Place {
  x: number;
  y: number;
}

/** Rotation and skew of an object, in degrees, and the pivot around which it turns. */
interface Pose {
  pivotX: number;
  pivotY: number;
  anchored: boolean;
  rotation: number;
  skewX: number;
  skewY: number;
}

const RADIANS = Math.PI / 180;
/** Default pose, which most objects never change and therefore share. */
const UPRIGHT: Pose = Object.freeze({ pivotX: 0, pivotY: 0, anchored: false, rotation: 0, skewX: 0, skewY: 0 });

/** Position, size, scale and rotation of an object. */
export class Placed {
  /** Node that the renderer draws. Foreign nodes, such as skeletons, can be added to it. */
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

  /** Degrees by which the vertical edges are turned clockwise. */
  get skewX(): number {
    return this.#pose.skewX;
  }

  set skewX(value: number) {
    this.#ownPose.skewX = value;
    this.node.skew.x = -value * RADIANS;
  }

  /** Degrees by which the horizontal edges are turned clockwise. */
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

  /** Whether x and y are the position of the pivot, not of the top left corner. */
  get anchored(): boolean {
    return this.#pose.anchored;
  }

  /** Sets the point around which the object turns and scales, as shares of its width and height. */
  setPivot(x: number, y: number, anchored = this.#pose.anchored): void {
    Object.assign(this.#ownPose, { pivotX: x, pivotY: y, anchored });
    this.updatePlace();
  }

  /** Changes the pivot, and x and y with it, so that the object stays where it is on the screen. */
  movePivot(x: number, y: number, anchored = this.#pose.anchored): void {
    const before = toOuter(this.node, 0, 0);
    this.setPivot(x, y, anchored);
    const after = toOuter(this.node, 0, 0);
    this.setPosition(this._x + before.x - after.x, this._y + before.y - after.y);
  }

  /** Converts a point from the object's coordinates, which start at its top left corner, to those of the stage. */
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

  /** Converts a point from the object's coordinates to those of another object. */
  localTo(other: Placed, x = 0, y = 0): Place {
    const place = this.localToGlobal(x, y);
    return other.globalToLocal(place.x, place.y);
  }

  /** @internal Draws the object at an offset from its position, until the position is updated. */
  displace(x: number, y: number): void {
    this.updatePlace();
    this.node.position.set(this.node.position.x + x, this.node.position.y + y);
  }

  /** Applies position, size, scale and rotation of a definition. */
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

  /** Notifies others, after `onSize` has updated the object itself. */
  protected sizeChanged(): void {}

  protected updatePlace(): void {
    const pose = this.#pose;
    const pivotX = pose.pivotX * this._width;
    const pivotY = pose.pivotY * this._height;
    // The renderer allocates a point as soon as `pivot` is read, which most objects don't need.
    if (pose !== UPRIGHT) this.node.pivot.set(pivotX, pivotY);
    if (pose.anchored) this.node.position.set(this._x, this._y);
    else this.node.position.set(this._x + pivotX, this._y + pivotY);
  }

  /** Returns a pose that may be changed: the object's own, not the shared default. */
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
