import { IsPointInMatrix, type Point, PointOnMatrix, PointXMatrix, rotatePoint } from '../../core/geometry';
import { stage } from '../../engine/stage';

/** A rectangle on the map, rotated around its pivot at x and y. */
export interface HitShape extends Point {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  readonly pivotX: number;
  readonly pivotY: number;
  readonly scaleX: number;
  readonly scaleY: number;
  readonly rotation: number;
  readonly skewX: number;
  readonly skewY: number;
}

/** Names of the slots directly behind and directly in front of a point. */
export type Neighbours = [behind?: string, inFront?: string];

interface Corners {
  left: Point;
  top: Point;
  bottom: Point;
  right: Point;
}

/** Returns the slot that a shape belongs to: "room_piece" for "hit_room_piece_2", and "piece" for "hit_piece_2". */
export function slotOf({ name }: Pick<HitShape, 'name'>): string {
  return name.replace(/_\d+$/, '').split('_').slice(1, 3).join('_');
}

/** Checks whether a shape only blocks paths and never hides people. */
const isOther = ({ name }: HitShape): boolean => name.split('_')[1] === 'other';

/** The obstacles on the map. They block paths and determine what people are drawn in front of. */
export class Obstacles {
  /** The layer's own list, from back to front. A shape that is removed from the layer disappears here too. */
  private shapes: readonly HitShape[] = [];
  private readonly cells = new Map<string, HitShape[]>();
  private readonly corners = new Map<string, Corners>();
  private readonly slots = new Map<string, string>();
  private readonly cellWidth = stage.width / 8;
  private readonly cellHeight = stage.height / 8;

  constructor(private readonly isHidden: (slot: string) => boolean | undefined) {}

  get all(): readonly HitShape[] {
    return this.shapes;
  }

  set(shapes: readonly HitShape[]): void {
    this.shapes = shapes;
    this.cells.clear();
    for (const shape of shapes) this.enter(shape);
  }

  cellOf(x: number, y: number): string {
    return `${Math.floor(x / this.cellWidth)}_${Math.floor(y / this.cellHeight)}`;
  }

  /** Returns the obstacles that may contain this point. */
  near(x: number, y: number): readonly HitShape[] {
    return this.cells.get(this.cellOf(x, y)) ?? [];
  }

  /** Checks whether people walk around this piece and not over it. */
  has(slot: string): boolean {
    return this.shapes.some((shape) => this.slotNameOf(shape) === slot);
  }

  isBlocked(shapes: readonly HitShape[] | undefined, point: Point): boolean {
    return shapes?.some((shape) => !this.isHidden(this.slotNameOf(shape)) && holds(shape, point)) ?? false;
  }

  /** Returns the slot of the piece that contains a point, such as a boat or a stage. */
  pieceAt(point: Point): string | undefined {
    const shape = this.shapes.findLast((it) => !isOther(it) && !this.isHidden(this.slotNameOf(it)) && holds(it, point));
    return shape && this.slotNameOf(shape);
  }

  /** Returns the foremost slot behind the point, and the rearmost one in front of it. */
  neighboursOf(point: Point): Neighbours {
    const found: Neighbours = [];
    for (const shape of this.shapes) {
      if (isOther(shape)) continue;
      const { left, top, bottom, right } = this.cornersOf(shape);
      if (!PointXMatrix(left, right, point)) continue;
      const side = PointOnMatrix(left, top, bottom, right, point);
      if (side > 0) found[0] = this.slotNameOf(shape);
      else if (side < 0 && found[1] === undefined) found[1] = this.slotNameOf(shape);
    }
    return found;
  }

  private slotNameOf(shape: HitShape): string {
    let slot = this.slots.get(shape.name);
    if (slot === undefined) {
      slot = slotOf(shape);
      this.slots.set(shape.name, slot);
    }
    return slot;
  }

  private cornersOf(shape: HitShape): Corners {
    let corners = this.corners.get(shape.name);
    if (!corners) {
      corners = outermost(unscaledCorners(shape));
      this.corners.set(shape.name, corners);
    }
    return corners;
  }

  private enter(shape: HitShape): void {
    const corners = scaledCorners(shape);
    const columns = corners.map(({ x }) => Math.floor(x / this.cellWidth));
    const rows = corners.map(({ y }) => Math.floor(y / this.cellHeight));
    for (let column = Math.min(...columns); column <= Math.max(...columns); column++) {
      for (let row = Math.min(...rows); row <= Math.max(...rows); row++) {
        const key = `${column}_${row}`;
        const cell = this.cells.get(key);
        if (cell) cell.push(shape);
        else this.cells.set(key, [shape]);
      }
    }
  }
}

/** Checks whether a shape contains a point, edges included. */
function holds({ x, y, width, height, pivotX, pivotY, rotation }: HitShape, point: Point): boolean {
  const turned = rotatePoint({ x: point.x, y: point.y }, { x, y }, -rotation);
  const topLeft = { x: x - pivotX * width, y: y - pivotY * height };
  return IsPointInMatrix(topLeft, { x: topLeft.x + width, y: topLeft.y + height }, turned);
}

/** Returns the corners in this order: top left, top right, bottom left, bottom right. */
function unscaledCorners({ x, y, width, height, pivotX, pivotY, rotation }: HitShape): Point[] {
  const [left, top] = [x - width * pivotX, y - height * pivotY];
  return [
    [left, top],
    [left + width, top],
    [left, top + height],
    [left + width, top + height],
  ].map(([cornerX, cornerY]) => rotatePoint({ x: cornerX!, y: cornerY! }, { x, y }, rotation));
}

/** Returns the same corners, but with scale and skew. Also used for pictures. */
export function scaledCorners(shape: Omit<HitShape, 'name'>): Point[] {
  const { x, y, pivotX, pivotY, rotation } = shape;
  const [level, upright] = rotation ? [rotation, rotation] : [shape.skewY, shape.skewX];
  const [width, height] = [shape.width * shape.scaleX, shape.height * shape.scaleY];
  const [left, top] = [x - pivotX * width, y - pivotY * height];
  return [0, 1].flatMap((down) =>
    [0, 1].map((across) => {
      const edge = top + down * height;
      const corner = rotatePoint({ x: left + across * width, y: edge }, { x, y: edge }, level);
      const toPivot = (pivotY - down) * height;
      return rotatePoint(corner, { x: corner.x, y: corner.y + toPivot }, upright);
    }),
  );
}

/**
 * Returns the outermost corners. Of equal ones: the upper one at the left, the right one at the top, the left one at the bottom, and the
 * lower one at the right.
 */
function outermost(corners: readonly Point[]): Corners {
  const best = (isBetter: (a: Point, b: Point) => boolean) => corners.reduce((held, corner) => (isBetter(corner, held) ? corner : held));
  return {
    left: best((a, b) => a.x < b.x || (a.x === b.x && a.y < b.y)),
    top: best((a, b) => a.y < b.y || (a.y === b.y && a.x > b.x)),
    bottom: best((a, b) => a.y > b.y || (a.y === b.y && a.x < b.x)),
    right: best((a, b) => a.x > b.x || (a.x === b.x && a.y > b.y)),
  };
}
