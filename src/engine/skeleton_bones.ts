/** The numbers that place a bone, in the order in which a pose stores them. */
export const CHANNELS = ['x', 'y', 'rotation', 'skewX', 'skewY', 'scaleX', 'scaleY'] as const;
export const POSE_SIZE = CHANNELS.length;

/** Pose of one figure: the numbers that place each bone on its parent, and the matrices computed from them. */
export class Bones {
  readonly pose: Float64Array;
  /** Six numbers per bone, which convert its coordinates to those of the figure. */
  readonly matrices: Float64Array;
  /** For each bone 1 if the last `update` has changed its matrix. */
  readonly moved: Uint8Array;
  private readonly changed: Uint8Array;
  private readonly parents: readonly number[];

  constructor({ rest, parents }: { rest: Float64Array; parents: readonly number[] }) {
    this.parents = parents;
    this.pose = rest.slice();
    this.matrices = new Float64Array(parents.length * 6);
    this.moved = new Uint8Array(parents.length);
    this.changed = new Uint8Array(parents.length).fill(1);
    this.update();
  }

  /** Sets one number of a bone; `at` is its index in the pose. */
  set(bone: number, at: number, value: number): void {
    if (this.pose[at] === value) return;
    this.pose[at] = value;
    this.changed[bone] = 1;
  }

  /** Computes the matrices of changed bones and of all bones below them. Returns whether there were any. */
  update(): boolean {
    const { parents, moved, changed } = this;
    let any = false;
    for (let bone = 0; bone < parents.length; bone++) {
      const parent = parents[bone]!;
      const moves = changed[bone] === 1 || (parent >= 0 && moved[parent] === 1);
      moved[bone] = moves ? 1 : 0;
      if (!moves) continue;
      changed[bone] = 0;
      any = true;
      this.compute(bone, parent);
    }
    return any;
  }

  x(bone: number, x: number, y: number): number {
    const at = bone * 6;
    return this.matrices[at]! * x + this.matrices[at + 2]! * y + this.matrices[at + 4]!;
  }

  y(bone: number, x: number, y: number): number {
    const at = bone * 6;
    return this.matrices[at + 1]! * x + this.matrices[at + 3]! * y + this.matrices[at + 5]!;
  }

  /** Converts a point of the figure to a bone's coordinates. */
  inside(bone: number, x: number, y: number): [number, number] {
    const [a, b, c, d, tx, ty] = this.matrices.subarray(bone * 6, bone * 6 + 6) as unknown as [
      number,
      number,
      number,
      number,
      number,
      number,
    ];
    const size = a * d - b * c;
    return [(d * (x - tx) - c * (y - ty)) / size, (a * (y - ty) - b * (x - tx)) / size];
  }

  private compute(bone: number, parent: number): void {
    const { pose, matrices } = this;
    const from = bone * POSE_SIZE;
    const to = bone * 6;
    const x = pose[from]!;
    const y = pose[from + 1]!;
    const rotation = pose[from + 2]!;
    const across = rotation + pose[from + 4]!;
    const down = rotation - pose[from + 3]!;
    const a = Math.cos(across) * pose[from + 5]!;
    const b = Math.sin(across) * pose[from + 5]!;
    const c = -Math.sin(down) * pose[from + 6]!;
    const d = Math.cos(down) * pose[from + 6]!;
    if (parent < 0) {
      matrices[to] = a;
      matrices[to + 1] = b;
      matrices[to + 2] = c;
      matrices[to + 3] = d;
      matrices[to + 4] = x;
      matrices[to + 5] = y;
      return;
    }
    const up = parent * 6;
    const pa = matrices[up]!;
    const pb = matrices[up + 1]!;
    const pc = matrices[up + 2]!;
    const pd = matrices[up + 3]!;
    matrices[to] = pa * a + pc * b;
    matrices[to + 1] = pb * a + pd * b;
    matrices[to + 2] = pa * c + pc * d;
    matrices[to + 3] = pb * c + pd * d;
    matrices[to + 4] = pa * x + pc * y + matrices[up + 4]!;
    matrices[to + 5] = pb * x + pd * y + matrices[up + 5]!;
  }
}
