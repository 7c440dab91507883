import { Bones, CHANNELS, POSE_SIZE } from '../../../src/engine/skeleton_bones';
import type { Pose } from './animate';
import type { Figure } from './figure';
import { STEP } from './keys';

/** A part that hangs: its length in metres, its stiffness, and how fast it comes to rest. Cloth is skewed instead of turned. */
interface Hanging {
  length: number;
  stiff: number;
  damping: number;
  leans?: boolean;
}

const HANGING: Record<string, Hanging> = {
  tailL: { length: 0.3, stiff: 25, damping: 5 },
  tailR: { length: 0.3, stiff: 25, damping: 5 },
  earringL: { length: 0.12, stiff: 0, damping: 5 },
  earringR: { length: 0.12, stiff: 0, damping: 5 },
  hairBack: { length: 0.6, stiff: 110, damping: 10 },
  skirt: { length: 0.4, stiff: 60, damping: 8, leans: true },
  cape: { length: 0.9, stiff: 50, damping: 7, leans: true },
  tails: { length: 0.5, stiff: 30, damping: 6, leans: true },
  scarf: { length: 0.6, stiff: 15, damping: 5, leans: true },
  satchel: { length: 0.5, stiff: 5, damping: 4 },
  keys: { length: 0.2, stiff: 5, damping: 4 },
};
const GRAVITY = 9.8;
const DEGREES = 180 / Math.PI;
const SECONDS = STEP / 1000;
const FADE = 320 / STEP;

/** Adds the movements of hair, cloth and bags to the poses. Loops are simulated several times, until their end matches their beginning. */
export function swing(figure: Figure, poses: Pose[], loops: boolean): void {
  const names = figure.bones.map(({ name }) => name);
  const parents = figure.bones.map(({ parent }) => (parent ? names.indexOf(parent) : -1));
  const rest = figure.bones.flatMap(({ x, y, rotation = 0 }) => [x, y, rotation / DEGREES, 0, 0, 1, 1]);
  const bones = new Bones({ rest: Float64Array.from(rest), parents });
  const hanging = Object.keys(HANGING).filter((name) => names.includes(name));
  const places = poses.map((pose) => {
    for (const [index, name] of names.entries()) {
      for (const [offset, channel] of CHANNELS.entries()) {
        const at = index * POSE_SIZE + offset;
        const value = pose[name]?.[channel];
        const isTurn = offset >= 2 && offset < 5;
        bones.set(index, at, offset >= 5 ? (value ?? 1) : rest[at]! + (value ?? 0) / (isTurn ? DEGREES : 1));
      }
    }
    bones.update();
    return hanging.map((name) => {
      const index = names.indexOf(name);
      const parent = parents[index]! * 6;
      return { x: bones.x(index, 0, 0) / figure.metre, turn: Math.atan2(bones.matrices[parent + 1]!, bones.matrices[parent]!) };
    });
  });

  const last = poses.length - 1;
  for (const [which, name] of hanging.entries()) {
    const { length, stiff, damping, leans } = HANGING[name]!;
    const place = (index: number): { x: number; turn: number } =>
      places[loops ? (index + last) % last : Math.max(0, Math.min(last, index))]![which]!;
    const start = place(0).turn;
    let [angle, speed] = [0, 0];
    for (let round = loops ? 0 : 3; round < 4; round++) {
      for (let index = 0; index <= last; index++) {
        const { turn } = place(index);
        const push = (place(index + 1).x - 2 * place(index).x + place(index - 1).x) / SECONDS ** 2;
        const twist = (place(index + 1).turn - 2 * turn + place(index - 1).turn) / SECONDS ** 2;
        for (let part = 0; part < 4; part++) {
          const force = push / length - twist * 0.6 - stiff * angle - (GRAVITY / length) * (angle + (turn - start) * 0.8) - damping * speed;
          speed += (force * SECONDS) / 4;
          angle += (speed * SECONDS) / 4;
        }
        if (round < 3) continue;
        const fade = loops ? 1 : Math.min(1, (last - index) / FADE);
        const degrees = Math.max(-32, Math.min(32, angle * DEGREES)) * fade;
        const own = poses[index]![name] ?? {};
        poses[index]![name] = leans ? { ...own, skewX: degrees } : { ...own, rotation: (own.rotation ?? 0) + degrees };
      }
    }
  }
}
