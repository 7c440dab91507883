import type { Manner } from '../../../content/art/people/manners';
import type { SkeletonAnimation } from '../../../src/engine/skeleton_data';
import { faceTracks, isLoop, type Pose, record, shadowOf } from './animate';
import type { Figure } from './figure';

const { max, PI, sin } = Math;
const TURN = 2 * PI;
const LEGS = ['foreleg', 'hindleg', 'farForeleg', 'farHindleg'];

/** Settings of one of the dog's animations. */
interface Mood {
  duration: number;
  face: string;
  /** Wags per second, and the degrees that the tail turns. */
  wags: number;
  wag: number;
  /** Number of hops in the whole animation, and their height in metres. */
  hops?: number;
  hop?: number;
  /** Degrees by which the head is tilted, and by which it nods. */
  tilt?: number;
  nod?: number;
  look?: [x: number, y: number];
  blinks?: number[];
}

const MOODS: Record<string, Mood> = {
  action_idle: { duration: 4000, face: 'normal', wags: 0.75, wag: 7, tilt: 2, blinks: [900, 3250] },
  action_dingdan1: { duration: 4000, face: 'expect', wags: 1.25, wag: 9, tilt: 6, look: [0.06, 0], blinks: [1200, 2900] },
  action_dingdan2: { duration: 1000, face: 'surprise', wags: 3, wag: 12, hops: 1, hop: 0.05, tilt: -8 },
  action_dingdan2_loop: { duration: 2400, face: 'expect', wags: 2.5, wag: 13, tilt: -7, nod: 2, blinks: [1500] },
  action_dingdan3: { duration: 1200, face: 'happy', wags: 4.2, wag: 16, hops: 2, hop: 0.12 },
  action_dingdan3_loop: { duration: 1600, face: 'happy', wags: 3.75, wag: 17, hops: 2, hop: 0.05, blinks: [760] },
  action_magic: { duration: 2200, face: 'happy', wags: 3, wag: 16, hops: 3, hop: 0.08 },
  '3_1': { duration: 2000, face: 'happy', wags: 4, wag: 18, hops: 3, hop: 0.13 },
  impression_normal: { duration: 2000, face: 'normal', wags: 1, wag: 8, nod: 2, blinks: [1200] },
  impression_happy: { duration: 2000, face: 'happy', wags: 3, wag: 15, hops: 1, hop: 0.04, blinks: [1300] },
  impression_think: { duration: 2400, face: 'think', wags: 0.42, wag: 5, tilt: 13, look: [0.1, 0.05], blinks: [1500] },
  impression_surprise: { duration: 1800, face: 'surprise', wags: 0.56, wag: 14, hops: 1, hop: 0.07, tilt: -4 },
  impression_proud: { duration: 2200, face: 'proud', wags: 0.9, wag: 11, tilt: -7, look: [0, 0.08] },
  impression_expect: { duration: 2000, face: 'expect', wags: 2, wag: 13, tilt: 9, nod: 2, blinks: [1200] },
  impression_Blink: { duration: 700, face: 'normal', wags: 1.43, wag: 6, blinks: [60, 380] },
  impression_idle: { duration: 4000, face: 'normal', wags: 0.75, wag: 7, tilt: 2, blinks: [900, 3250] },
  impression_libao: { duration: 2400, face: 'happy', wags: 2.5, wag: 15, tilt: 6, nod: 2, blinks: [1500] },
};

/** Returns the strength of a movement that begins and ends at rest: 0 at both ends, 1 in the middle. */
const there = (share: number): number => Math.min(1, sin(share * PI) * 1.8);

function moodAt(
  figure: Figure,
  { duration, wags, wag, hops = 0, hop = 0, tilt = 0, nod = 0, look = [0, 0] }: Mood,
  loops: boolean,
  time: number,
): Pose {
  const share = time / duration;
  const strength = loops ? 1 : there(share);
  const turns = Math.max(1, Math.round((wags * duration) / 1000));
  const breath = sin(share * TURN * Math.max(1, Math.round(duration / 2200)));
  const jump = hops ? sin(share * PI * hops) ** 2 : 0;
  const air = max(0, jump - 0.25) / 0.75;
  const bend = hops ? (1 - jump) * there(share) * 0.04 : 0;
  const pose: Pose = {
    ground: shadowOf(air * hop),
    root: { y: -air * hop * figure.metre, scaleY: 1 - bend + air * 0.03, scaleX: 1 + bend * 0.5 },
    body: { scaleY: 1 + 0.012 * breath, rotation: -air * 5 },
    tail: { rotation: sin(share * TURN * turns) * wag * (loops ? 1 : 0.4 + 0.6 * strength) },
    head: {
      rotation: tilt * (loops ? sin(share * TURN) * 0.5 + 0.5 : strength) + nod * sin(share * TURN * 3) * strength,
      y: -breath * 0.8,
    },
    face: { x: look[0] * 60 * strength, y: -look[1] * 60 * strength },
  };
  for (const [index, leg] of LEGS.entries()) pose[leg] = { rotation: air * (index % 2 ? 16 : -16) };
  return pose;
}

function trot(figure: Figure, { tempo }: Manner): SkeletonAnimation {
  const duration = Math.round(760 / tempo);
  const poseAt = (time: number): Pose => {
    const p = (time / duration) * TURN;
    const bob = Math.cos(2 * p);
    const leg = (phase: number): Pose[string] => ({ rotation: 21 * sin(p + phase), y: -max(0, Math.cos(p + phase)) * 0.03 * figure.metre });
    return {
      root: { y: bob * 0.008 * figure.metre },
      body: { rotation: 1.6 * sin(2 * p + 0.6) },
      tail: { rotation: 9 * sin(p * 2) },
      head: { rotation: -2 * sin(2 * p), y: 0.007 * figure.metre * Math.cos(2 * p + 0.8) },
      face: { x: 6 },
      foreleg: leg(0),
      farForeleg: leg(PI),
      hindleg: leg(PI),
      farHindleg: leg(0),
    };
  };
  return { duration, bones: record(figure, duration, poseAt, true), slots: faceTracks(figure, { face: [[0, 'happy']] }) };
}

/** Makes the animation of the dog's entrance or exit. The keys are [milliseconds, x, y], with x and y in metres. */
function travel(figure: Figure, duration: number, keys: [number, number, number][], face: string): SkeletonAnimation {
  const run = trot(figure, { tempo: 1 } as Manner);
  const legs = (time: number): Pose => {
    const p = (time / 380) * TURN;
    const isMoving = keys.some(([at, x, y], index) => {
      const next = keys[index + 1];
      return next && time >= at && time < next[0] && (next[1] !== x || next[2] !== y);
    });
    const reach = isMoving ? 26 : 0;
    return Object.fromEntries(LEGS.map((leg, index) => [leg, { rotation: reach * sin(p + (index % 3 ? PI : 0)) }]));
  };
  const at = (time: number): [number, number] => {
    const next = keys.findIndex(([start]) => start > time);
    if (next < 0) return [keys.at(-1)![1], keys.at(-1)![2]];
    const [from, to] = [keys[next - 1]!, keys[next]!];
    const share = (time - from[0]) / (to[0] - from[0]);
    const soft = share * share * (3 - 2 * share);
    return [from[1] + (to[1] - from[1]) * soft, from[2] + (to[2] - from[2]) * soft];
  };
  const poseAt = (time: number): Pose => {
    const [x, y] = at(time);
    return {
      ground: shadowOf(y, x * figure.metre),
      root: { x: x * figure.metre, y: -y * figure.metre },
      tail: { rotation: 15 * sin((time / 260) * TURN) },
      ...legs(time),
    };
  };
  return { ...run, duration, bones: record(figure, duration, poseAt, false), slots: faceTracks(figure, { face: [[0, face]] }) };
}

const GONE = -1.6;

export function dogAnimations(figure: Figure, manner: Manner): Record<string, SkeletonAnimation> {
  const moods = Object.entries(MOODS).map(([name, mood]): [string, SkeletonAnimation] => {
    const loops = isLoop(name);
    const { duration, face, blinks } = mood;
    return [
      name,
      {
        duration,
        bones: record(figure, duration, (time) => moodAt(figure, mood, loops, time), loops),
        slots: faceTracks(figure, { face: [[0, face]], blinks }),
      },
    ];
  });
  const [idle, ...others] = moods;
  const enter = travel(
    figure,
    1300,
    [
      [0, 0, GONE],
      [420, 0, 0.08],
      [620, 0, 0],
      [1300, 0, 0],
    ],
    'happy',
  );
  const leave = travel(
    figure,
    3150,
    [
      [0, 0, 0],
      [150, 0, 0],
      [330, 0, 0.12],
      [520, 0, 0],
      [850, 0, 0],
      [1000, 0, 0.06],
      [1250, 0, GONE],
      [1980, 0, GONE],
      [2000, 0, 0],
      [2200, 0, 0],
      [2400, 0, 0.09],
      [2600, 0, 0],
      [2850, 0, 0.04],
      [3150, 0, GONE],
    ],
    'happy',
  );
  return Object.fromEntries([
    idle!,
    ['action_walk', trot(figure, manner)],
    ...others,
    ['action_chuchang', enter],
    ['action_tuichang', { ...leave, labels: [[1250, 'tuichang']] }],
  ]);
}
