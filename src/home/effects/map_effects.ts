import { MDebug } from '../../core/debug';
import { Global } from '../../core/global';
import { SoundManager } from '../../core/sound_manager';
import { tweens } from '../../engine/clock';
import type { ColorFilter } from '../../engine/filters';
import type { Skeleton } from '../../engine/skeleton';
import type { Component, UIObject } from '../../toolkit';
import { ModelManager } from '../../wardrobe';
import type { FurnitureState } from '../furniture/furniture_state';
import type { MapPaths } from '../walking/map_paths';
import { FurnitureAniManager } from './furniture_ani_manager';
import { type Pulse, startPulse } from './pulses';
import { sparkle } from './sparkles';

const sounds: Readonly<Record<string, string>> = { broom: 'sweep', hammer: 'hammer' };

/** What shows that something in the house changes. */
export class MapEffects {
  /** By the name of the piece that leads all that pulse together. */
  private readonly filtersMap = new Map<string, Pulse>();
  /** The stars of the change under way have been heard. */
  private _twinkleSound = false;

  constructor(
    private readonly furniture: FurnitureState,
    private readonly paths: MapPaths,
  ) {}

  /** False lets the next stars be heard. */
  set twinkleSound(heard: boolean) {
    this._twinkleSound = heard;
  }

  /** A new figure of an effect; nothing when it can't be had. */
  getAnimation(name: string): Promise<Skeleton | undefined> {
    const path = Global.ins.getEffeectPath(name);
    return new Promise((resolve) => ModelManager.inst.createSk(path, resolve, () => resolve(undefined)));
  }

  /** Broom and hammer. */
  getBuildAnimation(): Promise<Skeleton | undefined> {
    return this.getAnimation('hammer');
  }

  playSoundByEffect(effect: string): void {
    const sound = sounds[effect];
    if (sound) SoundManager.ins.playSound(sound);
  }

  /** The pictures grow brighter and darker until `clearTweenFilters`. */
  tweenFliters(name: string, targets: readonly UIObject[], filters: readonly ColorFilter[]): void {
    this.filtersMap.get(name)?.stop();
    this.filtersMap.set(name, startPulse(targets, filters));
  }

  clearTweenFilters(name: string, targets: readonly UIObject[]): void {
    const pulse = this.filtersMap.get(name);
    if (!pulse) return;
    pulse.stop();
    this.filtersMap.delete(name);
    for (const target of targets) target.filters = null;
  }

  getAllFilter(): ReadonlyMap<string, Pulse> {
    return this.filtersMap;
  }

  /** Stars over a picture of a layer. */
  showChangeAnimation(layer: Component, picture: UIObject, _name?: string): void {
    if (!this._twinkleSound) {
      this._twinkleSound = true;
      SoundManager.ins.playSound('twinkle');
    }
    const [width, height] = [picture.width * picture.scaleX, picture.height * picture.scaleY];
    const [left, top] = picture.anchored ? [picture.pivotX * width, picture.pivotY * height] : [0, 0];
    sparkle(layer, { x: picture.x - left, y: picture.y - top, width, height });
  }

  /** Fades pieces in for a story. The names are in the order of the pictures; a piece may have none. */
  showFurniture(pictures: readonly (UIObject | undefined)[], time: number, names: readonly string[]): Promise<boolean> {
    for (const name of names) this.furniture.delHideUI(this.furniture.curMapID, name);
    return fade(pictures, 1, time);
  }

  hideFurniture(pictures: readonly (UIObject | undefined)[], time: number, names: readonly string[]): Promise<boolean> {
    for (const name of names) this.furniture.addHideUI(this.furniture.curMapID, name);
    return fade(pictures, 0, time);
  }

  /** What closed a room fades away and blocks no way any more. */
  async roomUnlock(lock: UIObject, hit: string, time = 2000): Promise<boolean> {
    await fade([lock], 0, time);
    lock.removeFromParent();
    this.removeHit(hit);
    return true;
  }

  removeHit(name: string): void {
    const shape = this.paths.getHitArea(this.furniture.curMapID).find((it) => it.name === name) as UIObject | undefined;
    if (!shape?.parent) {
      MDebug.log(`there is no ${name} on the map`);
      return;
    }
    const { parent } = shape;
    parent.removeChild(shape);
    this.paths.updateHitArea(this.furniture.curMapID, parent.children);
  }
}

async function fade(pictures: readonly (UIObject | undefined)[], alpha: 0 | 1, time: number): Promise<boolean> {
  const fades = pictures.map(
    (picture) =>
      new Promise<void>((resolve) => {
        if (!picture) return resolve();
        FurnitureAniManager.inst.stopAll(picture);
        if (alpha) picture.visible = true;
        const end = (): void => {
          if (!alpha) picture.visible = false;
          resolve();
        };
        tweens.to(picture, { alpha }, time, { onComplete: end });
      }),
  );
  await Promise.all(fades);
  return true;
}
