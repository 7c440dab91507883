import type { Manner } from '../../../content/art/people/manners';
import type { Keys, Move } from '../../../content/art/people/moves';
import type { BoneTracks, SkeletonAnimation, SlotTracks } from '../../../src/engine/skeleton_data';
import { NumberTrack } from '../../../src/engine/skeleton_tracks';
import { CHANGING, type Figure, type Point } from './figure';
import { keysOf, STEP } from './keys';
import { armAtRest, bendLeg, SIDES, type Side, turnArm } from './limbs';
import { swing } from './swing';

const { cos, PI, round, sin } = Math;

/** Changes of a bone at one moment, compared with its rest. */
export type Turn = Partial<Record<keyof BoneTracks, number>>;
export type Pose = Record<string, Turn>;

/** Posture of a figure at one moment. Lengths are in metres, and the directions of arms in degrees outwards. */
export interface Stance {
  x: number;
  y: number;
  lean: number;
  squash: number;
  hipsX: number;
  hipsY: number;
  hips: number;
  body: number;
  breath: number;
  head: number;
  headY: number;
  lookX: number;
  lookY: number;
  arms: Record<Side, { upper: number; fore: number; hand?: number }>;
  feet: Record<Side, Point>;
  /** Direction in which knees bend: 1 is to the right, 0 towards the viewer. */
  knee: number;
}

/** Returns a function that reads the value of keys at a given time. */
function reader(duration: number): (keys: Keys | undefined, time: number, rest?: number) => number {
  const tracks = new Map<Keys, NumberTrack>();
  return (keys, time, rest = 0) => {
    if (!keys) return rest;
    let track = tracks.get(keys);
    if (!track) {
      track = new NumberTrack(
        keys.map(([at, value]) => [at, value ?? rest]),
        duration,
        (value) => value,
      );
      tracks.set(keys, track);
    }
    return track.at(time);
  };
}

/** Returns a function for the posture at each time of a movement, in this person's manner. */
export function stances(figure: Figure, manner: Manner, move: Move): (time: number) => Stance {
  const { duration, breath = 1 } = move;
  const read = reader(duration);
  const other: Side = manner.hand === 'R' ? 'L' : 'R';
  const way = manner.hand === 'R' ? 1 : -1;
  const rests = { L: armAtRest(figure, 'L'), R: armAtRest(figure, 'R') };
  const breaths = Math.max(1, round(duration / 2600));
  return (time) => {
    const at = (keys: Keys | undefined, times = 1): number => read(keys, time) * times;
    const arm = (side: Side, upper?: Keys, fore?: Keys, hand?: Keys) => ({
      upper: read(upper, time, rests[side].upper),
      fore: read(fore, time, rests[side].fore),
      ...(hand ? { hand: read(hand, time) } : {}),
    });
    const gesture = arm(manner.hand, move.upper, move.fore, move.hand);
    const still = manner.holds ? rests[other] : arm(other, move.otherUpper, move.otherFore, move.otherHand);
    const foot = (keys: Keys | undefined): Point => ({ x: 0, y: at(keys) });
    return {
      x: at(move.x),
      y: at(move.y, Math.abs(at(move.y)) > 0.3 ? 1 : manner.bounce),
      lean: at(move.lean, way),
      squash: at(move.squash, manner.bounce),
      hipsX: at(move.hipsX, way * manner.sway),
      hipsY: at(move.hipsY),
      hips: at(move.hips, way * manner.sway),
      body: at(move.body, way * manner.sway),
      breath: breath * sin((time / duration) * breaths * 2 * PI),
      head: at(move.head, way * (0.4 + 0.6 * manner.sway)),
      headY: at(move.headY),
      lookX: at(move.lookX, way),
      lookY: at(move.lookY),
      arms: { [manner.hand]: gesture, [other]: still } as Stance['arms'],
      feet: { L: foot(move.footL), R: foot(move.footR) },
      knee: 0,
    };
  };
}

/** Returns the shadow of a figure. It shrinks when the figure leaves the ground. */
export function shadowOf(height: number, x = 0): Turn {
  const size = Math.max(0, 1 - Math.abs(height) * 2);
  return { x, scaleX: size, scaleY: size };
}

/** Returns the changes of all bones for a posture. */
export function poseOf(figure: Figure, stance: Stance): Pose {
  const { joints, metre } = figure;
  const { hips, hipsX, hipsY, squash } = stance;
  const headWide = figure.pictures.head!.frame![2] / 3;
  const pose: Pose = {
    ground: shadowOf(stance.y, stance.x * metre),
    root: { x: stance.x * metre, y: -stance.y * metre, rotation: stance.lean, scaleY: 1 - squash, scaleX: 1 + squash * 0.6 },
    hips: { x: hipsX * metre, y: -hipsY * metre, rotation: hips },
    body: { rotation: stance.body, scaleY: 1 + stance.breath * 0.011, scaleX: 1 + stance.breath * 0.004 },
    head: { rotation: stance.head, y: -stance.headY * metre },
    face: { x: stance.lookX * headWide, y: -stance.lookY * headWide },
  };
  const pelvis = joints.hips!;
  const turn = (hips * PI) / 180;
  for (const side of SIDES) {
    const { upper, fore, hand } = stance.arms[side];
    const [first, second, third] = turnArm(figure, side, upper, fore, hand);
    pose[`upperArm${side}`] = { rotation: first };
    pose[`foreArm${side}`] = { rotation: second };
    pose[`hand${side}`] = { rotation: third };

    const thigh = joints[`thigh${side}`]!;
    const ankle = joints[`foot${side}`]!;
    const [dx, dy] = [thigh.x - pelvis.x, thigh.y - pelvis.y];
    const hip = {
      x: pelvis.x + hipsX * metre + dx * cos(turn) - dy * sin(turn),
      y: pelvis.y - hipsY * metre + dx * sin(turn) + dy * cos(turn),
    };
    const goal = { x: ankle.x + stance.feet[side].x * metre, y: ankle.y - stance.feet[side].y * metre };
    const leg = bendLeg(figure, side, hip, goal, hips, stance.knee);
    pose[`thigh${side}`] = { rotation: leg.thigh, scaleY: leg.length };
    pose[`shin${side}`] = { rotation: leg.shin };
    pose[`foot${side}`] = { rotation: leg.foot, scaleY: 1 / leg.length };
  }
  return pose;
}

const TOLERANCE: Record<keyof BoneTracks, number> = {
  rotation: 0.25,
  x: 0.3,
  y: 0.3,
  skewX: 0.25,
  skewY: 0.25,
  scaleX: 0.002,
  scaleY: 0.002,
};

/** Samples the poses, adds the movements of hair and cloth, and keeps as few keys as reproduce the result. */
export function record(figure: Figure, duration: number, poseAt: (time: number) => Pose, loops: boolean): Record<string, BoneTracks> {
  const count = Math.ceil(duration / STEP) + 1;
  const poses = Array.from({ length: count }, (_, index) => poseAt(Math.min(index * STEP, duration)));
  swing(figure, poses, loops);
  const bones: Record<string, BoneTracks> = {};
  for (const { name } of figure.bones) {
    const tracks: BoneTracks = {};
    for (const [channel, tolerance] of Object.entries(TOLERANCE) as [keyof BoneTracks, number][]) {
      const rest = channel.startsWith('scale') ? 1 : 0;
      const samples = poses.map((pose) => pose[name]?.[channel] ?? rest);
      const keys = keysOf(samples, duration, tolerance, rest);
      if (keys) tracks[channel] = keys;
    }
    if (Object.keys(tracks).length) bones[name] = tracks;
  }
  return bones;
}

const BLINK: [number, string | null][] = [
  [0, 'half'],
  [45, 'shut'],
  [125, 'half'],
  [175, null],
];

/** Returns the pictures of the face over time. At each time in `blinks` the eyes shut for a moment. */
export function faceTracks(
  figure: Figure,
  { face = [[0, 'normal']], blinks = [] }: Pick<Move, 'face' | 'blinks'>,
): Record<string, SlotTracks> {
  const slots: Record<string, SlotTracks> = {};
  const faceAt = (time: number): string => face.findLast(([at]) => at <= time)?.[1] ?? 'normal';
  for (const part of CHANGING) {
    const slot = figure.slots.find((it) => it.picture === `${part}_normal`);
    if (!slot) continue;
    const shut = part.startsWith('eye') ? blinks.filter((at) => faceAt(at) !== 'shut') : [];
    const keys: [number, string][] = [
      ...face.filter(([at]) => !shut.some((blink) => at > blink && at < blink + 175)),
      ...shut.flatMap((at) => BLINK.map(([after, name]): [number, string] => [round(at + after), name ?? faceAt(at + after)])),
    ];
    const picture = keys.sort((a, b) => a[0] - b[0]).map(([at, name]): [number, string] => [at, `${part}_${name}`]);
    if (picture.some(([, name]) => name !== slot.picture)) slots[slot.name] = { picture };
  }
  return slots;
}

/** Checks if an animation repeats, so that its end must match its beginning. All others begin and end at rest. */
export const isLoop = (name: string): boolean => /_loop$|idle|dingdan1$|libao$/.test(name);

export function animate(figure: Figure, manner: Manner, move: Move, loops: boolean): SkeletonAnimation {
  const at = stances(figure, manner, move);
  const slots = faceTracks(figure, move);
  return {
    duration: move.duration,
    bones: record(figure, move.duration, (time) => poseOf(figure, at(time)), loops),
    ...(Object.keys(slots).length ? { slots } : {}),
    ...(move.labels ? { labels: move.labels } : {}),
  };
}
