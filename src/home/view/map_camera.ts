import { tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import { stage } from '../../engine/stage';
import type { Movable } from '../../engine/tweens';
import type { Place, UIObject } from '../../toolkit';
import { FurnitureState } from '../furniture/furniture_state';

/** What the camera looks after. Only people are followed. */
export const MapType = { ROLE: 1, ROOM: 2, FURNITURE: 3 } as const;

type Target = Place | Skeleton;

/** What shows the map: it hears whenever the camera has moved. */
interface MapView extends UIObject {
  updateShowArea?(): void;
}

/** Stage pixels a second, where a move takes its time from the way. */
const speed = 500;
const longestMove = 1000;

/**
 * Where the edge of a map lies that is put with its pivot under a point of the view: the map always covers the view. `reach` is how far
 * the pivot is from the map's edge, `size` how long the map is there.
 */
export function keepCovered(point: number, reach: number, size: number, view: number): number {
  if (reach + view - point >= size) return view - (size - reach);
  return reach <= point ? reach : point;
}

/** Moves the map under the screen. What waits for a move hears whether it has arrived, or another one has taken its place. */
export class MapCamera {
  /** The kind of target and the target that the camera stays with, or nothing. */
  curFollow: readonly [kind?: number, target?: Target] = [];
  private readonly moving = new Map<UIObject, (arrived: boolean) => void>();
  /** The point that the camera was last sent to, until it is moved otherwise. */
  private aim: Place | undefined;
  /** How much of the screen is covered from below, in stage pixels: the map may end behind that. */
  private covered = 0;

  /** Puts the point about which the map is moved and scaled under a point of the view. The picture stays where it is. */
  setMapPivot(map: UIObject, { x, y }: Place): void {
    const [width, height] = [map.width * map.scaleX, map.height * map.scaleY];
    const [left, top] = [map.x - map.pivotX * width, map.y - map.pivotY * height];
    map.setPivot((x - left) / width, (y - top) / height, true);
    map.setPosition(x, y);
  }

  /** Brings a point of the map to the middle of the screen, as far as the map reaches. -1 takes the time from the way. */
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

  /** So much of the screen is covered from below: what the map's edge has kept from the middle of the view comes above it. */
  coverBelow(map: UIObject, covered: number, time: number): Promise<boolean> {
    if (covered === this.covered) return Promise.resolve(true);
    this.covered = covered;
    const { x, y } = this.aim ?? this.middleOf(map);
    return this.moveCameraToPos(map, x, y, time, true);
  }

  /** The point of the map in the middle of the screen. */
  private middleOf({ x, y, pivotX, pivotY, width, height, scaleX: scale }: UIObject): Place {
    return { x: (stage.width / 2 - x) / scale + pivotX * width, y: (stage.height / 2 - y) / scale + pivotY * height };
  }

  /** Looks at a target, and stays with it unless told otherwise. */
  followCameraToPos(map: UIObject, target: Target, _id: unknown, kind: number | undefined, time: number, follow = true): Promise<boolean> {
    if (follow) this.curFollow = [kind, target];
    return this.moveCameraToPos(map, target.x, target.y, time);
  }

  stopCameraFollow(): void {
    this.curFollow = [];
  }

  /** About the point that `setMapPivot` has chosen. */
  async scaleCamera(map: UIObject, scale: number, time: number): Promise<boolean> {
    const arrived = await this.travel(map, { scaleX: scale, scaleY: scale }, time, false);
    if (arrived && time && map.parent) this.fixMapBorder(map.parent, map);
    return arrived;
  }

  /** About the middle of the screen. */
  midScaleCamera(view: UIObject & { m_comp_map: UIObject }, scale: number, time: number): Promise<boolean> {
    this.setMapPivot(view.m_comp_map, { x: stage.width / 2, y: stage.height / 2 });
    return this.scaleCamera(view.m_comp_map, scale, time);
  }

  /** After a zoom about the middle of the screen: no edge of the map may lie in view. */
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

  /** The camera stays where it is, and who waits for it goes on. */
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
