import type { Manner } from '../../../content/art/people/manners';
import type { SkeletonAnimation, SlotTracks } from '../../../src/engine/skeleton_data';
import { faceTracks, poseOf, record, type Stance } from './animate';
import type { Figure, Point } from './figure';
import { armAtRest } from './limbs';

const { cos, PI, sin } = Math;
const TURN = 2 * PI;
const FAR_ARM = new Set(['upperArmR', 'foreArmR', 'handR']);

/** Returns the place of a foot. On the ground it moves back under the body, in the air it swings forward. */
function foot(phase: number, { stride, lift }: Manner): Point {
  const p = ((phase % 1) + 1) % 1;
  if (p < 0.55) return { x: stride * (1 - (2 * p) / 0.55), y: 0 };
  const share = (p - 0.55) / 0.45;
  return { x: -stride * cos(share * PI), y: lift * sin(share * PI) };
}

/** Makes the animation of walking to the right. For the left the game mirrors it. */
export function walk(figure: Figure, manner: Manner): SkeletonAnimation {
  const { tempo, sway, bounce, stride, floats, hand, holds } = manner;
  const duration = Math.round((floats ? 1600 : 900 + stride * 900) / tempo);
  const rests = { L: armAtRest(figure, 'L'), R: armAtRest(figure, 'R') };
  const narrow = floats ? 0 : 0.12 * (Math.abs(figure.joints.footR!.x - figure.joints.footL!.x) / 2 / figure.metre);
  const swing = 6 + stride * 110;

  const stanceAt = (time: number): Stance => {
    const p = time / duration;
    const step = sin(p * TURN);
    const arm = (side: 'L' | 'R') => {
      const still = floats || (holds && side !== hand);
      // The arm on the right of the picture swings forward together with the left leg.
      const forward = still ? 0 : swing * (side === 'R' ? 1 : -1) * cos(p * TURN);
      const out = side === 'R' ? 1 : -1;
      const { upper, fore } = rests[side];
      return { upper: upper + forward * out, fore: fore + (forward + (still ? 0 : 8)) * out };
    };
    const feet = { L: foot(p, manner), R: foot(p + 0.5, manner) };
    feet.L.x += narrow;
    feet.R.x -= narrow;
    return {
      x: 0,
      y: floats ? 0.03 * sin(p * TURN) : 0,
      lean: floats ? 8 : 1.5 + stride * 12,
      squash: 0,
      hipsX: 0.004 * sway * step,
      hipsY: floats ? 0 : -0.012 - 0.014 * bounce * cos(2 * p * TURN),
      hips: 2 * sway * step,
      body: -2.6 * sway * step,
      breath: 0,
      head: -1 - 1.6 * sway * sin(p * TURN + 0.5),
      headY: 0.004 * bounce * cos(2 * p * TURN + 0.7),
      lookX: 0.17,
      lookY: 0,
      arms: { L: arm('L'), R: arm('R') },
      feet: floats ? { L: { x: -0.05, y: 0.02 }, R: { x: -0.07, y: 0.02 } } : feet,
      knee: floats ? 0 : 1,
    };
  };
  const slots = { ...faceTracks(figure, {}), ...behindBody(figure) };
  return { duration, bones: record(figure, duration, (time) => poseOf(figure, stanceAt(time)), true), slots };
}

/** Draws the far arm behind the body, because the figure is turned to the right. */
function behindBody({ slots }: Figure): Record<string, SlotTracks> {
  const body = slots.findIndex(({ bone }) => bone === 'body');
  const arm = slots.slice(body).filter(({ bone }) => FAR_ARM.has(bone));
  const below = [slots[body - 1], ...arm];
  return Object.fromEntries(arm.map(({ name }, index): [string, SlotTracks] => [name, { order: [[0, below[index]!.name]] }]));
}
