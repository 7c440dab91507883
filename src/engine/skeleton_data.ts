import type { EaseName } from './ease';

/**
 * Contents of a skeleton file (`.sk`, JSON).
 *
 * Lengths are in the skeleton's own units, x to the right and y down, with the origin between the feet; angles in
 * degrees, clockwise; times in milliseconds. All values of an animation are relative to the figure at rest, so that
 * figures of any height can share it.
 *
 *     {
 *       "image": "john.webp",                                  beside the .sk file
 *       "bones": [
 *         { "name": "hips", "x": 0, "y": -180 },
 *         { "name": "head", "parent": "hips", "x": 0, "y": -160 }
 *       ],
 *       "pictures": {
 *         "head": { "left": -50, "top": -110, "frame": [0, 0, 100, 120] },
 *         "eyes_normal": { "left": -30, "top": -60, "frame": [100, 0, 60, 20] },
 *         "eyes_shut": { "left": -30, "top": -60, "frame": [100, 20, 60, 20] }
 *       },
 *       "slots": [                                             the farthest first
 *         { "name": "head", "bone": "head", "picture": "head" },
 *         { "name": "eyes", "bone": "head", "picture": "eyes_normal" }
 *       ],
 *       "animations": {
 *         "action_idle": {
 *           "duration": 2000,
 *           "bones": { "head": { "rotation": [[0, 0], [900, 3], [2000, 0]] } },
 *           "slots": { "eyes": { "picture": [[0, "eyes_normal"], [1500, "eyes_shut"], [1620, "eyes_normal"]] } },
 *           "labels": [[1000, "nod"]]
 *         }
 *       }
 *     }
 */
export interface SkeletonData {
  /** Name of the image file with the pictures, in the same folder as this file. */
  image?: string;
  /** Pixels of the pictures per unit, also of those that are put into slots later; 1 by default. */
  scale?: number;
  /** Size by which screens place the figure; by default that of the figure at rest. */
  width?: number;
  height?: number;
  /** Parents must come before their children. */
  bones: SkeletonBone[];
  pictures: Record<string, SkeletonPicture>;
  /** In drawing order, the farthest first. */
  slots: SkeletonSlot[];
  /** The order gives each animation its index. */
  animations: Record<string, SkeletonAnimation>;
}

/** A skeleton as the game loads it: animations may still be JSON text, which takes far less memory. */
export type PackedSkeleton = Omit<SkeletonData, 'animations'> & { animations: Record<string, SkeletonAnimation | string> };

/** A bone with its joint at (x, y). Turning the bone turns all its pictures and child bones about that point. */
export interface SkeletonBone {
  name: string;
  parent?: string;
  /** Relative to the parent's joint, or to the origin without a parent. */
  x: number;
  y: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
}

export interface SkeletonPicture {
  /** Position of the upper left corner, relative to the joint of the slot's bone. */
  left: number;
  top: number;
  /**
   * x, y, width and height in the sheet, in pixels. Missing for pictures that have their own file (clothes): only their position is here.
   */
  frame?: [number, number, number, number];
  /** Bends the picture with several bones instead of attaching it rigidly to one. */
  mesh?: SkeletonMesh;
}

/** A net of triangles over the picture at rest, for example for a skirt that follows both legs. */
export interface SkeletonMesh {
  /** x and y of each point, relative to the joint of the slot's bone. */
  points: number[];
  /** Three point indices per triangle. */
  triangles: number[];
  /** For each point the bones that move it and their weights, which add up to 1. Without weights all points follow the slot's bone. */
  weights?: Record<string, number>[];
}

/** A place for one picture, for example a part of the body or a piece of clothing. */
export interface SkeletonSlot {
  name: string;
  bone: string;
  /** Name of the slot's own picture. Without one, the slot is empty until code puts a picture in. */
  picture?: string;
  hidden?: boolean;
  alpha?: number;
}

export interface SkeletonAnimation {
  duration: number;
  bones?: Record<string, BoneTracks>;
  slots?: Record<string, SlotTracks>;
  /** Time and name. The skeleton emits a 'label' event when the animation passes that time. */
  labels?: [number, string][];
}

/**
 * Time, value and optionally the easing (a name from `ease.ts`, or 'step') on the way to the next key. Without an easing the values follow
 * a smooth curve through the keys, which is level only where the movement reverses or ends.
 */
export type NumberKey = [number, number] | [number, number, KeyEase];
export type KeyEase = EaseName | 'step';

export interface BoneTracks {
  /** Added to the value at rest. */
  rotation?: NumberKey[];
  x?: NumberKey[];
  y?: NumberKey[];
  skewX?: NumberKey[];
  skewY?: NumberKey[];
  /** Multiplied by the value at rest. */
  scaleX?: NumberKey[];
  scaleY?: NumberKey[];
}

export interface SlotTracks {
  /** Multiplied by the slot's own alpha. */
  alpha?: NumberKey[];
  /** Name of the slot's own picture from that time on; null for none. Doesn't replace a picture that code has put into the slot. */
  picture?: [number, string | null][];
  /** Name of the slot right above which this one is drawn from that time on; null for its own place in the order. */
  order?: [number, string | null][];
}
