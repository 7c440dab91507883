import type { EaseName } from './ease';

/**
 * What a skeleton file (`.sk`, JSON) holds.
 *
 * Lengths are in the skeleton's own units, x to the right and y down, with the origin between the feet; angles in
 * degrees, clockwise; times in milliseconds. Everything in an animation is told as a change from the figure at rest, so
 * one walk serves figures of any height.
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
  /** The sheet with the pictures, a file beside this one. */
  image?: string;
  /** Pixels of the pictures, the later ones in slots included, to one unit; 1 unless told otherwise. */
  scale?: number;
  /** What screens place the figure by; measured from the figure at rest unless told. */
  width?: number;
  height?: number;
  /** Parents stand before their children. */
  bones: SkeletonBone[];
  pictures: Record<string, SkeletonPicture>;
  /** In drawing order, the farthest first. */
  slots: SkeletonSlot[];
  /** Their order gives them their index; the first one plays when nobody says which. */
  animations: Record<string, SkeletonAnimation>;
}

/** As the game gets it: an animation may still be JSON text, which takes far less memory. */
export type PackedSkeleton = Omit<SkeletonData, 'animations'> & { animations: Record<string, SkeletonAnimation | string> };

/** A joint and what hangs on it. Turning the bone turns everything on it about (x, y). */
export interface SkeletonBone {
  name: string;
  parent?: string;
  /** From the parent's joint; from the origin without a parent. */
  x: number;
  y: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
}

export interface SkeletonPicture {
  /** Where its upper left corner lies, from the joint of the slot's bone. */
  left: number;
  top: number;
  /** x, y, width and height in the sheet, in pixels. Without it the picture is a file of its own (clothes) and only has its place here. */
  frame?: [number, number, number, number];
  /** Bends with several bones instead of hanging stiffly on one. */
  mesh?: SkeletonMesh;
}

/** A net of triangles laid over a picture at rest: a skirt that follows both legs. */
export interface SkeletonMesh {
  /** x and y of each point, from the joint of the slot's bone. */
  points: number[];
  /** Three point numbers a triangle. */
  triangles: number[];
  /** For each point the bones that pull it, with their shares, which add up to 1. Without it all hang on the slot's bone. */
  weights?: Record<string, number>[];
}

/** A place for one picture: a part of the body, or of clothes. */
export interface SkeletonSlot {
  name: string;
  bone: string;
  /** Its own picture; a slot without one stays empty until something is put in. */
  picture?: string;
  hidden?: boolean;
  alpha?: number;
}

export interface SkeletonAnimation {
  duration: number;
  bones?: Record<string, BoneTracks>;
  slots?: Record<string, SlotTracks>;
  /** Tells listeners the name when the time passes. */
  labels?: [number, string][];
}

/**
 * Time, value and, when wanted, the easing (a name from `ease.ts`, or 'step') on the way to the next key. Without an
 * easing the numbers follow a soft curve through the keys, which rests only where the movement turns back.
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
  /** Times the value at rest. */
  scaleX?: NumberKey[];
  scaleY?: NumberKey[];
}

export interface SlotTracks {
  /** Times the slot's own alpha. */
  alpha?: NumberKey[];
  /** The picture from that time on; null for none. A picture that code has put into the slot stays. */
  picture?: [number, string | null][];
  /** Drawn right above the slot of this name from that time on; null for its own place. */
  order?: [number, string | null][];
}
