import type { Figure, Point } from './figure';

const { acos, atan2, cos, hypot, max, min, PI, sin, sqrt } = Math;
const DEGREES = 180 / PI;

export type Side = 'L' | 'R';
export const SIDES: Side[] = ['L', 'R'];
/** Returns the sign of outward angles: outwards is clockwise on the left side of the picture. */
const outwards = (side: Side): number => (side === 'L' ? 1 : -1);
/** Returns the direction from one point to another, in degrees clockwise from straight down. */
const turnOf = (from: Point, to: Point): number => atan2(from.x - to.x, to.y - from.y) * DEGREES;

/** Returns the directions of an arm at rest, in degrees outwards. */
export function armAtRest({ joints }: Figure, side: Side): { upper: number; fore: number } {
  const [shoulder, elbow, wrist] = ['upperArm', 'foreArm', 'hand'].map((name) => joints[name + side]!) as [Point, Point, Point];
  return { upper: turnOf(shoulder, elbow) * outwards(side), fore: turnOf(elbow, wrist) * outwards(side) };
}

/** Returns the rotations of an arm's joints for the given directions. Without `hand`, the hand follows the forearm. */
export function turnArm(figure: Figure, side: Side, upper: number, fore: number, hand?: number): [number, number, number] {
  const rest = armAtRest(figure, side);
  const way = outwards(side);
  const first = (upper - rest.upper) * way;
  const second = (fore - rest.fore) * way;
  return [first, second - first, hand === undefined ? 0 : (hand - fore) * way];
}

export interface Leg {
  thigh: number;
  shin: number;
  foot: number;
  /** Factor for the length of the leg: seen from the front, a bent leg looks shorter. */
  length: number;
}

/** Most degrees by which a bent knee turns the thigh. Trousers would look broken beyond that, so the leg is shortened instead. */
const BEND = 11;

/**
 * Returns the rotations of a leg that bring its ankle to a place. `knee` is the direction in which the knee bends if the ankle is near the
 * hip: 1 is to the right, 0 towards the viewer.
 */
export function bendLeg({ joints }: Figure, side: Side, hip: Point, ankle: Point, hipsTurn: number, knee: number): Leg {
  const [thigh, shin, foot] = ['thigh', 'shin', 'foot'].map((name) => joints[name + side]!) as [Point, Point, Point];
  const way = hypot(ankle.x - hip.x, ankle.y - hip.y);
  const direction = turnOf(hip, ankle);
  if (!knee) {
    const turn = direction - turnOf(thigh, foot) - hipsTurn;
    return { thigh: turn, shin: 0, foot: -turn - hipsTurn, length: way / hypot(foot.x - thigh.x, foot.y - thigh.y) };
  }
  const upper = hypot(shin.x - thigh.x, shin.y - thigh.y);
  const lower = hypot(foot.x - shin.x, foot.y - shin.y);
  const reach = min(way, (upper + lower) * 0.9995);
  const bend = min(BEND, acos(max(-1, min(1, (upper ** 2 + reach ** 2 - lower ** 2) / (2 * upper * reach)))) * DEGREES);
  const length = way / (upper * cos(bend / DEGREES) + sqrt(lower ** 2 - (upper * sin(bend / DEGREES)) ** 2));
  const first = direction - bend * knee;
  const at = { x: hip.x - sin(first / DEGREES) * upper * length, y: hip.y + cos(first / DEGREES) * upper * length };
  const thighTurn = first - turnOf(thigh, shin) - hipsTurn;
  const shinTurn = turnOf(at, ankle) - turnOf(shin, foot) - hipsTurn - thighTurn;
  // The sole lifts off the ground with the heel, so that boots stay inside the trousers.
  return { thigh: thighTurn, shin: shinTurn, foot: -(thighTurn + shinTurn + hipsTurn) * 0.35, length };
}
