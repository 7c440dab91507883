import type { Figure, Point } from './figure';

const { acos, atan2, cos, hypot, max, min, PI, sin, sqrt } = Math;
const DEGREES = 180 / PI;

export type Side = 'L' | 'R';
export const SIDES: Side[] = ['L', 'R'];
/** Outwards is clockwise on the left of the picture. */
const outwards = (side: Side): number => (side === 'L' ? 1 : -1);
/** How far the way from one point to another is turned from straight down, clockwise. */
const turnOf = (from: Point, to: Point): number => atan2(from.x - to.x, to.y - from.y) * DEGREES;

/** Where an arm points while it rests, in degrees outwards. */
export function armAtRest({ joints }: Figure, side: Side): { upper: number; fore: number } {
  const [shoulder, elbow, wrist] = ['upperArm', 'foreArm', 'hand'].map((name) => joints[name + side]!) as [Point, Point, Point];
  return { upper: turnOf(shoulder, elbow) * outwards(side), fore: turnOf(elbow, wrist) * outwards(side) };
}

/** The turns of an arm's joints that make it point there; the hand goes with the forearm unless told. */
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
  /** Seen from the front, a bent leg is a shorter one. */
  length: number;
}

/** Degrees that a thigh is turned by a bent knee at most. Trousers would break beyond, so the leg gets shorter instead. */
const BEND = 11;

/**
 * The turns of a leg that bring its ankle from the hip to a place. `knee` is where the knee goes when the way is short:
 * to the right, or towards the viewer (0).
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
  // The sole leaves the ground with the heel, so a boot doesn't come out of its trousers.
  return { thigh: thighTurn, shin: shinTurn, foot: -(thighTurn + shinTurn + hipsTurn) * 0.35, length };
}
