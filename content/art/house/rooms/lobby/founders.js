/** The double portrait of the founders, which was sawn through the middle: two halves of one painting. */
import {ball, box, cloth, eyes, gold, group, lean, move, outline, paint, pillow, pipe, ring, rod, size, times, upright} from '../../kit.js';
import { patchwork } from '../master/colours.js';

const red = cloth('#d9483b'), cream = cloth('#fff3dc'), ground = paint('#9fc3c9', 0.8), hair = paint('#5c3a2e', 0.8), tuft = paint('#fffaf0', 0.9);
const sawn = paint('#eadfc4', 0.9), brown = paint('#b07a56', 0.8), pale = paint('#f3cba8', 0.8);

/** An oval that nearly fills its rectangle. */
export const plump = (a, b, from = 0, to = 2) => times(48, (_, t) => {
  const [x, y] = [Math.cos, Math.sin].map(wave => wave((from + t * (to - from)) * Math.PI)).map(q => Math.sign(q) * Math.sqrt(Math.abs(q)));
  return [x * a, y * b];
});

/** Half an umbrella, painted flat: three panels from the middle to one side. */
const halfUmbrella = (side, r, h) => {
  const seam = k => times(10, (_, t) => [side * r * k * Math.sin(t * Math.PI / 2), h * Math.cos(t * Math.PI / 2)]);
  return [0, 0.5, 0.85].map((k, i) => group(
    upright(0, 0, 0, outline.corners([...seam(k), ...seam([0.5, 0.85, 1][i]).reverse()]), 0.012, i % 2 ? cream : red, 0.001),
    pipe(seam([0.5, 0.85, 1][i]).map(([x, y]) => [x, y, 0.014]), 0.007, gold),
  ));
};

const half = (side, ...sitter) => group(
  upright(0, 0, 0, outline.corners(plump(0.72, 0.62, -side / 2, 1 - side / 2)), 0.012, ground, 0.002),
  move(0, 0.17, 0.012, halfUmbrella(side, 0.6, 0.32)), box(side > 0 ? 0 : -0.008, -0.61, 0.01, 0.008, 1.22, 0.022, sawn, 0.001), sitter,
);

/** Vivian's half. She looks towards the place of James. */
export const vivian = () => half(
  1, move(0.33, -0.14, 0.012, size(
    [1.75, 1.75, 0.2], pillow(-0.12, -0.2, -0.04, 0.24, 0.18, 0.1, paint('#6f8598', 0.8), 0.5), ball(0, -0.04, 0.02, 0.032, brown),
    ball(0, 0.055, -0.02, [0.085, 0.08, 0.05], hair), ball(0, 0.03, 0.03, [0.066, 0.075, 0.05], brown), eyes(0, 0.035, 0.08, 0.026, 0.009),
    ball(0, 0.012, 0.085, 0.009, paint('#e0927a')), [-1, 1].map(s => group(
      ball(s * 0.078, 0.02, 0, [0.026, 0.085, 0.04], hair), move(s * 0.03, 0.035, 0.088, lean(90, 0, ring(0, 0, 0, 0.023, 0.006, paint('#d9483b')))),
    )),
  )),
  ball(0.055, -0.3, 0.02, [0.04, 0.035, 0.012], brown),
);

/** James's half. He holds the umbrella and laughs. */
export const james = () => half(
  -1, rod(-0.03, -0.36, 0.02, 0.011, 0.54, gold), move(-0.35, -0.16, 0.012, size(
    [1.6, 1.6, 0.2], pillow(-0.15, -0.22, -0.05, 0.3, 0.18, 0.1, patchwork, 0.5), ball(0, 0.03, 0, [0.085, 0.115, 0.095], pale),
    eyes(0, 0.045, 0.09, 0.033, 0.011),
    [-1, 1].map(s => [
      ball(s * 0.098, 0, 0.02, [0.03, 0.038, 0.03], pale), times(3, i => ball(s * (0.088 + i * 0.022), 0.062 + i * 0.012, 0, 0.026 - i * 0.004, tuft)),
    ]),
    ball(0, 0.015, 0.1, 0.018, paint('#e59a80')), upright(
      0, -0.025, 0.085, outline.corners(times(13, (_, t) => [0.05 * Math.cos(t * Math.PI), -0.045 * Math.sin(t * Math.PI)])), 0.02,
      paint('#8f3a34'), 0.002,
    ),
  )),
  ball(-0.045, -0.28, 0.03, [0.04, 0.035, 0.012], pale),
);

/** A frame for both halves, around its middle. Where a half is missing, the back of the frame is visible. */
export const frame = (material, wide = 1.6, high = 1.4) => group(
  upright(0, 0, 0, outline.corners(plump(wide / 2, high / 2)), 0.04, material, 0.016),
  upright(0, 0, 0.032, outline.corners(plump(wide / 2 - 0.05, high / 2 - 0.05)), 0.014, sawn, 0.002),
);
