import type { SkeletonPicture, SkeletonSlot } from '../../../src/engine/skeleton_data';
import { slotOfPart } from '../../../src/wardrobe/slots';
import type { Figure, Point } from './figure';

/** What the studio tells about a piece of clothing; places in metres from the ground between the feet, y up. */
export interface Cloth {
  places: Record<string, { at: [number, number]; bone: string; joint: [number, number] }>;
  /** Slots that don't show while it is worn. */
  hides: string[];
}

/** The name of a cloth's picture says into which slot it goes. */
const pictureName = (cloth: number | string, slot: string): string => `${cloth}_${slot}`;

/**
 * Makes somebody ready for other clothes: a slot for every part that a piece can have, and the place of every picture.
 * What they wear in their own sheet belongs to the pieces that are always there.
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
        // Earrings and tails swing from the head, wherever the first of them was fixed.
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
