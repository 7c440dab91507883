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

/** Effects that accompany changes in the house: tools, stars, sounds, pulsing pictures and fades. */
export class MapEffects {
  /** Running pulses, by the name of the slot that leads the group. */
  private readonly filtersMap = new Map<string, Pulse>();
  /** Whether the sound of the stars has been played for the current change. */
  private _twinkleSound = false;

  constructor(
    private readonly furniture: FurnitureState,
    private readonly paths: MapPaths,
  ) {}

  /** False makes the next stars play the sound again. */
  set twinkleSound(heard: boolean) {
    this._twinkleSound = heard;
  }

  /** Creates the skeleton of an effect. Resolves with undefined if it can't be loaded. */
  getAnimation(name: string): Promise<Skeleton | undefined> {
    const path = Global.ins.getEffeectPath(name);
    return new Promise((resolve) => ModelManager.inst.createSk(path, resolve, () => resolve(undefined)));
  }

  /** Creates the skeleton with the animations of broom and hammer. */
  getBuildAnimation(): Promise<Skeleton | undefined> {
    return this.getAnimation('hammer');
  }

  playSoundByEffect(effect: string): void {
    const sound = sounds[effect];
    if (sound) SoundManager.ins.playSound(sound);
  }

  /** Makes pictures pulse between bright and dark until `clearTweenFilters` is called. */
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

  /** Shows stars over a picture of the layer. */
  showChangeAnimation(layer: Component, picture: UIObject, _name?: string): void {
    if (!this._twinkleSound) {
      this._twinkleSound = true;
      SoundManager.ins.playSound('twinkle');
    }
    const [width, height] = [picture.width * picture.scaleX, picture.height * picture.scaleY];
    const [left, top] = picture.anchored ? [picture.pivotX * width, picture.pivotY * height] : [0, 0];
    sparkle(layer, { x: picture.x - left, y: picture.y - top, width, height });
  }

  /** Fades in furniture for a scene. `names` has the slots in the order of `pictures`. A slot may have no picture. */
  showFurniture(pictures: readonly (UIObject | undefined)[], time: number, names: readonly string[]): Promise<boolean> {
    for (const name of names) this.furniture.delHideUI(this.furniture.curMapID, name);
    return fade(pictures, 1, time);
  }

  hideFurniture(pictures: readonly (UIObject | undefined)[], time: number, names: readonly string[]): Promise<boolean> {
    for (const name of names) this.furniture.addHideUI(this.furniture.curMapID, name);
    return fade(pictures, 0, time);
  }

  /** Fades out the barrier of a locked room and removes its obstacle. */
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
