import type { SkeletonPicture, SkeletonSlot } from '../../../src/engine/skeleton_data';
import { slotOfPart } from '../../../src/wardrobe/slots';
import type { Figure, Point } from './figure';

/** Data of the studio about a piece of clothing. Places are in metres from the ground between the feet, y up. */
export interface Cloth {
  places: Record<string, { at: [number, number]; bone: string; joint: [number, number] }>;
  /** Slots that are hidden while the piece is worn. */
  hides: string[];
}

/** Returns the name of a cloth's picture, which includes the slot that it goes into. */
const pictureName = (cloth: number | string, slot: string): string => `${cloth}_${slot}`;

/**
 * Prepares a figure for other clothes: adds a slot for every part that clothes can have, and the positions of their pictures. The clothes
 * in the figure's own sheet become the pictures of the pieces in `always`.
 */
export function dressable(
  figure: Figure,
  drawingOrder: readonly string[],
  clothes: Record<string, Cloth>,
  always: readonly number[],
): Figure {
  const { bones, joints, metre } = figure;
  const place = ([x, y]: [number, number]): Point => ({ x: x * metre, y: -y * metre });
  const boneOfSlot = new Map(figure.slots.map(({ name, bone }) => [slotOfPart[name]!, bone]));
  const pictures: Record<string, SkeletonPicture> = {};
  const owned = new Map<string, string>();

  for (const [id, cloth] of Object.entries(clothes)) {
    for (const [slot, { at, bone, joint }] of Object.entries(cloth.places)) {
      if (!joints[bone]) {
        // Earrings and tails hang from the head. The first piece that has them sets their joint.
        joints[bone] = place(joint);
        figure.parents[bone] = 'head';
        bones.push({ name: bone, parent: 'head', x: joints[bone].x - joints.head!.x, y: joints[bone].y - joints.head!.y });
      }
      boneOfSlot.set(slot, bone);
      const corner = place(at);
      const left = Math.round((corner.x - joints[bone].x) * 10) / 10;
      const top = Math.round((corner.y - joints[bone].y) * 10) / 10;
      if (always.includes(Number(id))) owned.set(slot, id);
      else pictures[pictureName(id, slot)] = { left, top };
    }
  }

  const nameOf = (picture: string): string => {
    const slot = slotOfPart[picture];
    return slot && owned.has(slot) ? pictureName(owned.get(slot)!, slot) : picture;
  };
  const parts = ['shadow', ...drawingOrder].filter((part) => slotOfPart[part]);
  const slots = [...new Set(parts.map((part) => slotOfPart[part]!))].flatMap((name): SkeletonSlot[] => {
    const bone = boneOfSlot.get(name);
    if (!bone) return [];
    const own = figure.slots.find((it) => slotOfPart[it.name] === name);
    return [{ name, bone, ...(own && !owned.has(name) ? { picture: own.picture } : {}) }];
  });
  const own = Object.fromEntries(Object.entries(figure.pictures).map(([name, picture]) => [nameOf(name), picture]));
  return { ...figure, slots, pictures: { ...own, ...pictures } };
}
