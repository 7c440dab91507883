import type { Point } from '../../core/geometry';
import type { FurnitureState } from '../furniture/furniture_state';
import { type HitShape, type Neighbours, Obstacles } from './obstacles';
import { SurroundPoint, searchPath } from './path_search';
import { WalkwayConfig } from './walkway_config';
import { Walkways, type WayPoint } from './walkways';

/** Where people can walk on the map, and what they stand in front of or behind. */
export class MapPaths {
  private readonly obstacles: Obstacles;
  private readonly walkways: Walkways;

  constructor(furniture: FurnitureState) {
    this.obstacles = new Obstacles((slot) => furniture.checkHideUI(furniture.curMapID, slot));
    this.walkways = new Walkways(WalkwayConfig.ins.rows, this.obstacles);
  }

  /** The layer's own list of shapes; whoever takes shapes off the layer calls this again. */
  updateHitArea(_map: number, shapes: readonly HitShape[]): void {
    this.obstacles.set(shapes);
    this.forgetWays();
  }

  getHitArea(_map: number): readonly HitShape[] {
    return this.obstacles.all;
  }

  /** The key of the part of the map that a point lies in. */
  getShowArea(x: number, y: number): string {
    return this.obstacles.cellOf(x, y);
  }

  isInHitArea(shapes: readonly HitShape[] | undefined, point: Point): boolean {
    return this.obstacles.isBlocked(shapes, point);
  }

  /** What stands right behind the point, and what right before it. */
  getSameXGraph(point: Point): Neighbours {
    return this.obstacles.neighboursOf(point);
  }

  /** What somebody stands in who stands there: a boat, a stage. */
  pieceAt(point: Point): string | undefined {
    return this.obstacles.pieceAt(point);
  }

  /** Whether people go round this piece, not over it. */
  isObstacle(slot: string): boolean {
    return this.obstacles.has(slot);
  }

  /** Whether somebody at this point stands before all of a room. */
  isBeforeRoom(room: string, point: Point): boolean {
    return this.walkways.isBefore(room, point);
  }

  getRoomKey(point: Point): string {
    return this.walkways.roomAt(point);
  }

  /** The way from point to point through the house, on a grid of 25 pixels. Empty when there is none. */
  getGuideLine(startX: number, startY: number, endX: number, endY: number): WayPoint[] {
    return this.walkways.way({ x: startX, y: startY }, { x: endX, y: endY });
  }

  /** A way round what stands there, walls or no walls. */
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
