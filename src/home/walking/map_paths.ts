import type { Point } from '../../core/geometry';
import type { FurnitureState } from '../furniture/furniture_state';
import { type HitShape, type Neighbours, Obstacles } from './obstacles';
import { SurroundPoint, searchPath } from './path_search';
import { WalkwayConfig } from './walkway_config';
import { Walkways, type WayPoint } from './walkways';

/** Finds paths on the map, and the furniture in front of and behind people. */
export class MapPaths {
  private readonly obstacles: Obstacles;
  private readonly walkways: Walkways;

  constructor(furniture: FurnitureState) {
    this.obstacles = new Obstacles((slot) => furniture.checkHideUI(furniture.curMapID, slot));
    this.walkways = new Walkways(WalkwayConfig.ins.rows, this.obstacles);
  }

  /** Sets the obstacles. `shapes` is the layer's own list; this must be called again after shapes were removed from it. */
  updateHitArea(_map: number, shapes: readonly HitShape[]): void {
    this.obstacles.set(shapes);
    this.forgetWays();
  }

  getHitArea(_map: number): readonly HitShape[] {
    return this.obstacles.all;
  }

  /** Returns the key of the obstacle cell that contains a point. */
  getShowArea(x: number, y: number): string {
    return this.obstacles.cellOf(x, y);
  }

  isInHitArea(shapes: readonly HitShape[] | undefined, point: Point): boolean {
    return this.obstacles.isBlocked(shapes, point);
  }

  /** Returns the slots directly behind and directly in front of a point. */
  getSameXGraph(point: Point): Neighbours {
    return this.obstacles.neighboursOf(point);
  }

  /** Returns the slot of the piece that contains a point, such as a boat or a stage. */
  pieceAt(point: Point): string | undefined {
    return this.obstacles.pieceAt(point);
  }

  /** Checks whether people walk around this piece and not over it. */
  isObstacle(slot: string): boolean {
    return this.obstacles.has(slot);
  }

  /** Checks whether a character at this point is in front of the whole room. */
  isBeforeRoom(room: string, point: Point): boolean {
    return this.walkways.isBefore(room, point);
  }

  getRoomKey(point: Point): string {
    return this.walkways.roomAt(point);
  }

  /** Returns the path through the house on a grid of 25 pixels. It ends early at a room that can't be crossed. */
  getGuideLine(startX: number, startY: number, endX: number, endY: number): WayPoint[] {
    return this.walkways.way({ x: startX, y: startY }, { x: endX, y: endY });
  }

  /** Returns a path around the obstacles. Ignores rooms and doors. */
  moveRoleModel(startX: number, startY: number, endX: number, endY: number, limit?: number): Point[] | undefined {
    const canStep = (from: Point, to: Point): boolean => !this.obstacles.isBlocked(this.obstacles.near(to.x, to.y), from);
    return searchPath({ x: startX, y: startY }, { x: endX, y: endY }, canStep, limit);
  }

  SurroundPoint(point: Point): Point[] {
    return SurroundPoint(point);
  }

  forgetWays(): void {
    this.walkways.forget();
  }
}
