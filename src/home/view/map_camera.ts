import { tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import { stage } from '../../engine/stage';
import type { Movable } from '../../engine/tweens';
import type { Place, UIObject } from '../../toolkit';
import { FurnitureState } from '../furniture/furniture_state';

/** Kinds of targets of the camera. The camera follows people; to other targets it moves only once. */
export const MapType = { ROLE: 1, ROOM: 2, FURNITURE: 3 } as const;

type Target = Place | Skeleton;

/** The component that shows the map. `updateShowArea` is called whenever the map has moved. */
interface MapView extends UIObject {
  updateShowArea?(): void;
}

/** Stage pixels per second, for moves whose time depends on the distance. */
const speed = 500;
const longestMove = 1000;

/**
 * Returns the position of the map's pivot that is closest to `point` and keeps the edges of the map out of view. `reach` is the distance
 * from the map's edge to the pivot, `size` the length of the map, and `view` the length of the view.
 */
export function keepCovered(point: number, reach: number, size: number, view: number): number {
  if (reach + view - point >= size) return view - (size - reach);
  return reach <= point ? reach : point;
}

/** Moves and scales the map. The promise of a move resolves with false if another move replaces it. */
export class MapCamera {
  /** Kind and object of the target that the camera follows. Empty if it follows none. */
  curFollow: readonly [kind?: number, target?: Target] = [];
  private readonly moving = new Map<UIObject, (arrived: boolean) => void>();
  /** The map point to which the camera was last sent. Undefined after any other movement. */
  private aim: Place | undefined;
  /** Height in stage pixels of what covers the lower part of the screen. The map may end behind it. */
  private covered = 0;

  /** Moves the pivot, around which the map is scaled, to a point of the view. The map itself stays in place. */
  setMapPivot(map: UIObject, { x, y }: Place): void {
    const [width, height] = [map.width * map.scaleX, map.height * map.scaleY];
    const [left, top] = [map.x - map.pivotX * width, map.y - map.pivotY * height];
    map.setPivot((x - left) / width, (y - top) / height, true);
    map.setPosition(x, y);
  }

  /**
   * Moves a point of the map to the middle of the screen, as far as the map's edges allow. With time -1, the duration depends on the
   * distance.
   */
  moveCameraToPos(map: UIObject, toX: number, toY: number, time: number, ease = false): Promise<boolean> {
    const { scaleX: scale } = map;
    this.setMapPivot(map, { x: map.x - map.pivotX * map.width * scale, y: map.y - map.pivotY * map.height * scale });
    const offset = (to: number, size: number, view: number, covered = 0) =>
      Math.max(0, Math.min(to * scale - view / 2, size * scale - view + covered));
    const x = -offset(toX, FurnitureState.mapWidth, stage.width);
    const y = -offset(toY, FurnitureState.mapHeight, stage.height, this.covered);
    const byWay = Math.min(Math.floor((Math.hypot(x - map.x, y - map.y) * 1000) / speed), longestMove);
    const arrival = this.travel(map, { x, y }, time === -1 ? byWay : time, ease);
    this.aim = { x: toX, y: toY };
    return arrival;
  }

  /** Sets how many stage pixels of the screen are covered from below. The lower edge of the map then moves above the covered part. */
  coverBelow(map: UIObject, covered: number, time: number): Promise<boolean> {
    if (covered === this.covered) return Promise.resolve(true);
    this.covered = covered;
    const { x, y } = this.aim ?? this.middleOf(map);
    return this.moveCameraToPos(map, x, y, time, true);
  }

  /** Returns the map point in the middle of the screen. */
  private middleOf({ x, y, pivotX, pivotY, width, height, scaleX: scale }: UIObject): Place {
    return { x: (stage.width / 2 - x) / scale + pivotX * width, y: (stage.height / 2 - y) / scale + pivotY * height };
  }

  /** Moves the camera to a target, and follows it unless `follow` is false. */
  followCameraToPos(map: UIObject, target: Target, _id: unknown, kind: number | undefined, time: number, follow = true): Promise<boolean> {
    if (follow) this.curFollow = [kind, target];
    return this.moveCameraToPos(map, target.x, target.y, time);
  }

  stopCameraFollow(): void {
    this.curFollow = [];
  }

  /** Scales the map around the point that was set with `setMapPivot`. */
  async scaleCamera(map: UIObject, scale: number, time: number): Promise<boolean> {
    const arrived = await this.travel(map, { scaleX: scale, scaleY: scale }, time, false);
    if (arrived && time && map.parent) this.fixMapBorder(map.parent, map);
    return arrived;
  }

  /** Scales the map around the middle of the screen. */
  midScaleCamera(view: UIObject & { m_comp_map: UIObject }, scale: number, time: number): Promise<boolean> {
    this.setMapPivot(view.m_comp_map, { x: stage.width / 2, y: stage.height / 2 });
    return this.scaleCamera(view.m_comp_map, scale, time);
  }

  /** Moves the map's edges out of view, after it was scaled around the middle of the screen. */
  fixMapBorder(view: UIObject, map: UIObject = (view as UIObject & { m_comp_map: UIObject }).m_comp_map): void {
    this.placeMap(view, map, { x: stage.width / 2, y: stage.height / 2 });
  }

  /** Puts the map's pivot under a point of the view, or as near as the map's edges allow. */
  placeMap(view: MapView, map: UIObject, { x, y }: Place): void {
    const [width, height] = [map.width * map.scaleX, map.height * map.scaleY];
    map.setPosition(
      keepCovered(x, map.pivotX * width, width, view.width),
      keepCovered(y, map.pivotY * height, height, view.height - this.covered),
    );
    view.updateShowArea?.();
  }

  /** Stops the camera where it is. The promise of its move resolves with false. */
  stopCamera(map: UIObject): void {
    this.aim = undefined;
    tweens.clear(map);
    const told = this.moving.get(map);
    this.moving.delete(map);
    told?.(false);
  }

  private travel(map: UIObject, to: Movable<UIObject>, time: number, ease: boolean): Promise<boolean> {
    this.stopCamera(map);
    const look = (): void => (map.parent as MapView | undefined)?.updateShowArea?.();
    if (time <= 0) {
      Object.assign(map, to);
      look();
      return Promise.resolve(true);
    }
    return new Promise((resolve) => {
      this.moving.set(map, resolve);
      const arrive = (): void => {
        this.moving.delete(map);
        resolve(true);
      };
      tweens.to(map, to, time, { ease: ease ? 'cubicInOut' : 'linear', onUpdate: look, onComplete: arrive });
    });
  }
}
