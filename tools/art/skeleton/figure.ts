import type { SkeletonBone, SkeletonPicture, SkeletonSlot } from '../../../src/engine/skeleton_data';

/** Data of the studio about the parts of a person. Places are in metres from the ground between the feet, y up. */
export interface Parts {
  bones: { name: string; parent: string | null; at: [number, number] }[];
  /** Parts in drawing order, the farthest first. */
  parts: { name: string; bone: string }[];
  pictures: Record<string, { at: [number, number]; frame: [number, number, number, number] }>;
  /** Rotations of the joints at rest, in degrees counterclockwise. */
  pose?: Record<string, number>;
  /** Height above the ground, in metres. */
  floats: number;
  /** Size of the figure, compared with its model. */
  size: number;
}

export interface Point {
  x: number;
  y: number;
}

/** A person in units of the screen, y down, ready to be animated. */
export interface Figure {
  bones: SkeletonBone[];
  slots: SkeletonSlot[];
  pictures: Record<string, SkeletonPicture>;
  /** Places of the joints before the rotations at rest, measured from the ground between the feet. */
  joints: Record<string, Point>;
  parents: Record<string, string>;
  /** Units of the screen per metre of the model. */
  metre: number;
}

/** Parts of the face that have a picture for each expression. */
export const CHANGING = ['mouth', 'eyeL', 'eyeR', 'browL', 'browR'];
const round = (value: number): number => Math.round(value * 10) / 10;

export function figureOf({ bones, parts, pictures, pose = {}, floats, size }: Parts, unitsPerMetre: number): Figure {
  const metre = unitsPerMetre * size;
  const lift = floats * unitsPerMetre;
  const place = ([x, y]: [number, number]): Point => ({ x: x * metre, y: -y * metre - lift });
  const joints: Record<string, Point> = { root: { x: 0, y: 0 }, ...Object.fromEntries(bones.map(({ name, at }) => [name, place(at)])) };
  const parents = Object.fromEntries(bones.map(({ name, parent }) => [name, parent ?? 'root']));
  const boneOf = Object.fromEntries(parts.map(({ name, bone }) => [name, bone]));
  const partOf = (picture: string): string => picture.split('_')[0]!;
  return {
    joints,
    parents,
    metre,
    bones: [
      { name: 'ground', x: 0, y: 0 },
      { name: 'root', x: 0, y: 0 },
      ...bones.map(({ name }) => {
        const parent = parents[name]!;
        const { x, y } = joints[name]!;
        const rotation = pose[name] ? { rotation: -pose[name]! } : {};
        return { name, parent, x: round(x - joints[parent]!.x), y: round(y - joints[parent]!.y), ...rotation };
      }),
    ],
    slots: [
      { name: 'shadow', bone: 'ground', picture: 'shadow' },
      ...parts.map(({ name, bone }) => ({ name, bone, picture: CHANGING.includes(name) ? `${name}_normal` : name })),
    ],
    pictures: Object.fromEntries(
      Object.entries(pictures).map(([name, { at, frame }]) => {
        const isShadow = name === 'shadow';
        const joint = isShadow ? { x: 0, y: -lift } : joints[boneOf[partOf(name)]!]!;
        const { x, y } = place(at);
        return [name, { left: round(x - joint.x), top: round(y - joint.y), frame }];
      }),
    ),
  };
}
