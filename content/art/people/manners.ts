/** How a person moves. These factors change the movements that all people share. */
export interface Manner {
  /** Factor for the speed. */
  tempo: number;
  /** Factor for the movements of body and head. */
  sway: number;
  /** Factor for the height of hops, and for how far the body is squashed. */
  bounce: number;
  /** Side of the gesturing hand in the picture. */
  hand: 'L' | 'R';
  /** The other hand holds something and stays where it is. */
  holds?: boolean;
  /** Length of a step and height of a lifted foot, in metres. People with a broad stance take short steps, which keep their feet apart. */
  stride: number;
  lift: number;
  /** The person hovers and never touches the ground. */
  floats?: boolean;
}

const USUAL: Manner = { tempo: 1, sway: 1, bounce: 1, hand: 'R', stride: 0.13, lift: 0.05 };

const MANNERS: Record<string, Partial<Manner>> = {
  eileen: { tempo: 1.05, sway: 1.1 },
  /** The butler moves little and slowly. */
  john: { tempo: 0.92, sway: 0.55, bounce: 0.5, holds: true, stride: 0.12, lift: 0.035 },
  mike: { tempo: 1.15, sway: 1.3, bounce: 1.3, stride: 0.05, lift: 0.08 },
  /** Mary is round and quick, and rolls as she walks. */
  mary: { tempo: 1.25, sway: 1.25, bounce: 0.9, stride: 0.06, lift: 0.03 },
  helena: { tempo: 1.1, sway: 1.4, bounce: 0.9, floats: true },
  lily: { tempo: 1.25, sway: 1.2, bounce: 1.5, stride: 0.1, lift: 0.06 },
  duke: { tempo: 0.85, sway: 1.2, bounce: 0.6, stride: 0.045, lift: 0.03 },
  duke1: { tempo: 0.8, sway: 0.9, bounce: 0.55, hand: 'L', holds: true, stride: 0.05, lift: 0.025 },
  joe: { tempo: 0.78, sway: 1.2, bounce: 0.45, stride: 0.06, lift: 0.04 },
  william: { tempo: 0.82, sway: 0.8, bounce: 0.5, stride: 0.12, lift: 0.03 },
  /** The Captain sways as if on a boat. */
  george: { tempo: 0.92, sway: 1.5, bounce: 0.7, stride: 0.05, lift: 0.05 },
  dog: { tempo: 1.1, sway: 1.1, bounce: 1.1 },
  bob: { tempo: 0.9, sway: 1.2, bounce: 0.7, stride: 0.065, lift: 0.06 },
  servant1: { tempo: 0.95, sway: 0.4, bounce: 0.35, hand: 'L', holds: true, stride: 0.08, lift: 0.03 },
  servant2: { tempo: 1.15, sway: 1.2, bounce: 0.9, hand: 'L', holds: true, stride: 0.13, lift: 0.06 },
  /** The maid hops higher than anybody else. */
  servant3: { tempo: 1.2, sway: 1.3, bounce: 1.7, hand: 'L', holds: true, stride: 0.13, lift: 0.08 },
  vivian: { tempo: 0.88, sway: 0.6, bounce: 0.3, holds: true, stride: 0.09, lift: 0.025 },
  pite: { tempo: 0.72, sway: 0.8, bounce: 0.5, stride: 0.2, lift: 0.07 },
  james: { tempo: 1.3, sway: 1.2, bounce: 1.1, stride: 0.035, lift: 0.045 },
};

export const mannerOf = (id: string): Manner => ({ ...USUAL, ...MANNERS[id] });
