import { Rectangle, Texture } from 'pixi.js';
import { beside } from './file_kinds';
import { loader } from './loader';
import { log } from './log';
import { Bones, CHANNELS, POSE_SIZE } from './skeleton_bones';
import type { BoneTracks, NumberKey, PackedSkeleton, SkeletonAnimation, SkeletonBone, SkeletonPicture } from './skeleton_data';
import { NameTrack, NumberTrack } from './skeleton_tracks';

const ROTATION = 2;
const SCALE = 5;
const RADIANS = Math.PI / 180;

export interface Animation {
  name: string;
  duration: number;
  /** `at` is the index of the number in the pose. */
  numbers: { bone: number; at: number; track: NumberTrack }[];
  alphas: { slot: number; track: NumberTrack }[];
  pictures: { slot: number; track: NameTrack }[];
  orders: { slot: number; track: NameTrack }[];
  labels: Label[];
}

/** Argument of the 'label' event. */
export interface Label {
  readonly name: string;
  readonly time: number;
}

const templates = new WeakMap<PackedSkeleton, SkeletonTemplate>();

/** Everything that the figures of one skeleton file share. */
export class SkeletonTemplate {
  /** Size of the figure at rest, unless the file gives a size. */
  readonly width: number;
  readonly height: number;
  /** For each bone the index of its parent; -1 without one. */
  readonly parents: readonly number[];
  readonly rest: Float64Array;
  private readonly bones: Map<string, number>;
  private readonly slots: Map<string, number>;
  private readonly textures = new Map<string, Texture>();
  readonly animationNames: readonly string[];
  /** Compiled when they are first played, because most figures play only a few of their animations. */
  private readonly animations: Animation[] = [];

  constructor(
    readonly data: PackedSkeleton,
    private readonly sheet?: Texture,
  ) {
    this.bones = new Map(data.bones.map((it, index) => [it.name, index]));
    this.slots = new Map(data.slots.map((it, index) => [it.name, index]));
    this.parents = data.bones.map((it, index) => this.parentOf(it, index));
    this.rest = Float64Array.from(
      data.bones.flatMap((it) => [it.x, it.y, (it.rotation ?? 0) * RADIANS, 0, 0, it.scaleX ?? 1, it.scaleY ?? 1]),
    );
    this.animationNames = Object.keys(data.animations);
    const size = this.measure();
    this.width = data.width ?? size.width;
    this.height = data.height ?? size.height;
  }

  /** Loads a skeleton file and its sheet. Returns nothing if that fails; the next call tries again. */
  static async load(path: string): Promise<SkeletonTemplate | undefined> {
    await loader.load(path);
    const data = loader.get<PackedSkeleton>(path);
    if (!data) return;
    try {
      const template = templates.get(data) ?? new SkeletonTemplate(data, data.image ? loader.get(beside(path, data.image)) : undefined);
      templates.set(data, template);
      return template;
    } catch (error) {
      log.error(`${path} is not a valid skeleton`, error);
    }
  }

  animation(nameOrIndex: string | number): Animation | undefined {
    const index = typeof nameOrIndex === 'number' ? nameOrIndex : this.animationNames.indexOf(nameOrIndex);
    const name = this.animationNames[index];
    if (name === undefined) return undefined;
    this.animations[index] ??= this.compile(name, unpacked(this.data.animations[name]!));
    return this.animations[index];
  }

  /** In milliseconds; 0 when there is no such animation. */
  duration(nameOrIndex: string | number): number {
    return this.animation(nameOrIndex)?.duration ?? 0;
  }

  picture(name: string): SkeletonPicture | undefined {
    return this.data.pictures[name];
  }

  /** Returns a picture from the sheet. */
  texture(name: string): Texture | undefined {
    const frame = this.data.pictures[name]?.frame;
    if (!frame || !this.sheet) return;
    let texture = this.textures.get(name);
    if (!texture) {
      const [x, y, width, height] = frame.map((it) => it / this.scale) as typeof frame;
      texture = new Texture({ source: this.sheet.source, frame: new Rectangle(x, y, width, height) });
      this.textures.set(name, texture);
    }
    return texture;
  }

  /** Pixels of the pictures per unit. */
  get scale(): number {
    return this.data.scale ?? 1;
  }

  bonesAtRest(): Bones {
    return new Bones(this);
  }

  boneIndex(name: string): number {
    const index = this.bones.get(name);
    if (index === undefined) throw new Error(`there is no bone "${name}"`);
    return index;
  }

  slotIndex(name: string): number {
    return this.slots.get(name) ?? -1;
  }

  private parentOf({ name, parent }: SkeletonBone, index: number): number {
    if (parent === undefined) return -1;
    const found = this.boneIndex(parent);
    if (found >= index) throw new Error(`the bone "${name}" comes before its parent`);
    return found;
  }

  private compile(name: string, data: SkeletonAnimation): Animation {
    const { duration, bones = {}, slots = {}, labels = [] } = data;
    const slotTracks = Object.entries(slots).flatMap(([slot, tracks]) => {
      const index = this.slotIndex(slot);
      return index < 0 ? [] : [{ slot: index, tracks }];
    });
    const names = (kind: 'picture' | 'order') =>
      slotTracks.flatMap(({ slot, tracks }) => (tracks[kind] ? [{ slot, track: new NameTrack(tracks[kind]) }] : []));
    return {
      name,
      duration,
      numbers: Object.entries(bones).flatMap(([bone, tracks]) => this.boneTracks(bone, tracks, duration)),
      alphas: slotTracks.flatMap(({ slot, tracks }) => {
        const own = this.data.slots[slot]?.alpha ?? 1;
        return tracks.alpha ? [{ slot, track: new NumberTrack(tracks.alpha, duration, (value) => value * own) }] : [];
      }),
      pictures: names('picture'),
      orders: names('order'),
      labels: labels.map(([time, label]) => ({ time, name: label })).sort((a, b) => a.time - b.time),
    };
  }

  /** Leaves out the tracks of bones that this figure lacks, so that figures can share animations. */
  private boneTracks(name: string, tracks: BoneTracks, duration: number): Animation['numbers'] {
    const bone = this.bones.get(name);
    if (bone === undefined) return [];
    return CHANNELS.flatMap((channel, offset) => {
      const keys: readonly NumberKey[] | undefined = tracks[channel];
      if (!keys?.length) return [];
      const at = bone * POSE_SIZE + offset;
      const rest = this.rest[at]!;
      const unit = offset >= ROTATION && offset < SCALE ? RADIANS : 1;
      const toValue = offset >= SCALE ? (value: number) => rest * value : (value: number) => rest + value * unit;
      return [{ bone, at, track: new NumberTrack(keys, duration, toValue) }];
    });
  }

  /** Returns the size of all pictures that are visible at rest. */
  private measure(): { width: number; height: number } {
    const bones = this.bonesAtRest();
    const xs: number[] = [];
    const ys: number[] = [];
    for (const { bone, picture, hidden } of this.data.slots) {
      const place = picture === undefined || hidden ? undefined : this.data.pictures[picture];
      if (!place?.frame) continue;
      const { left, top, frame } = place;
      const [right, bottom] = [left + frame[2] / this.scale, top + frame[3] / this.scale];
      for (const [x, y] of [
        [left, top],
        [right, top],
        [left, bottom],
        [right, bottom],
      ] as const) {
        const index = this.boneIndex(bone);
        xs.push(bones.x(index, x, y));
        ys.push(bones.y(index, x, y));
      }
    }
    return xs.length ? { width: Math.max(...xs) - Math.min(...xs), height: Math.max(...ys) - Math.min(...ys) } : { width: 0, height: 0 };
  }
}

const unpacked = (animation: SkeletonAnimation | string): SkeletonAnimation =>
  typeof animation === 'string' ? (JSON.parse(animation) as SkeletonAnimation) : animation;
