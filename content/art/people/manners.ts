/** How somebody moves: the same wave is a flourish with Albert and a nod of two fingers with Joe. */
export interface Manner {
  /** Above 1 is quicker. */
  tempo: number;
  /** How far body and head go along. */
  sway: number;
  /** How high they hop, how much they give. */
  bounce: number;
  /** The hand that gestures, in the picture. */
  hand: 'L' | 'R';
  /** The other hand holds something and stays where it is. */
  holds?: boolean;
  /** Length of a step and height of a lifted foot, in metres. Those who stand broadly take steps that don't bring their feet together. */
  stride: number;
  lift: number;
  /** Never touches the ground. */
  floats?: boolean;
}

const USUAL: Manner = { tempo: 1, sway: 1, bounce: 1, hand: 'R', stride: 0.13, lift: 0.05 };

const MANNERS: Record<string, Partial<Manner>> = {
  eileen: { tempo: 1.05, sway: 1.1 },
  /** Correct: little is moved, and never at once. */
  john: { tempo: 0.92, sway: 0.55, bounce: 0.5, holds: true, stride: 0.12, lift: 0.035 },
  mike: { tempo: 1.15, sway: 1.3, bounce: 1.3, stride: 0.05, lift: 0.08 },
  /** Round and quick: she rolls more than she walks. */
  mary: { tempo: 1.25, sway: 1.25, bounce: 0.9, stride: 0.06, lift: 0.03 },
  helena: { tempo: 1.1, sway: 1.4, bounce: 0.9, floats: true },
  lily: { tempo: 1.25, sway: 1.2, bounce: 1.5, stride: 0.1, lift: 0.06 },
  duke: { tempo: 0.85, sway: 1.2, bounce: 0.6, stride: 0.045, lift: 0.03 },
  duke1: { tempo: 0.8, sway: 0.9, bounce: 0.55, hand: 'L', holds: true, stride: 0.05, lift: 0.025 },
  joe: { tempo: 0.78, sway: 1.2, bounce: 0.45, stride: 0.06, lift: 0.04 },
  william: { tempo: 0.82, sway: 0.8, bounce: 0.5, stride: 0.12, lift: 0.03 },
  /** Legs made for a boat that doesn't move. */
  george: { tempo: 0.92, sway: 1.5, bounce: 0.7, stride: 0.05, lift: 0.05 },
  dog: { tempo: 1.1, sway: 1.1, bounce: 1.1 },
  bob: { tempo: 0.9, sway: 1.2, bounce: 0.7, stride: 0.065, lift: 0.06 },
  servant1: { tempo: 0.95, sway: 0.4, bounce: 0.35, hand: 'L', holds: true, stride: 0.08, lift: 0.03 },
  servant2: { tempo: 1.15, sway: 1.2, bounce: 0.9, hand: 'L', holds: true, stride: 0.13, lift: 0.06 },
  /** Always half a step off the ground. */
  servant3: { tempo: 1.2, sway: 1.3, bounce: 1.7, hand: 'L', holds: true, stride: 0.13, lift: 0.08 },
  vivian: { tempo: 0.88, sway: 0.6, bounce: 0.3, holds: true, stride: 0.09, lift: 0.025 },
  pite: { tempo: 0.72, sway: 0.8, bounce: 0.5, stride: 0.2, lift: 0.07 },
  james: { tempo: 1.3, sway: 1.2, bounce: 1.1, stride: 0.035, lift: 0.045 },
};

export const mannerOf = (id: string): Manner => ({ ...USUAL, ...MANNERS[id] });
