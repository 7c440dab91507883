/** Eileen's suitcase on Star Hill. It looks the same in every style. */
import {
  boot, box, brass, flowers, gingham, group, lean, leaves, move, palette as p, paint, pillow, pipe, shade, strewn, times, wood,
} from '../../kit.js';

const brown = '#b5703f', leather = paint(brown, 0.6), strap = paint(shade(brown, -0.3)), lining = gingham('#ee8079');
const [deep, high, thick] = [0.36, 0.14, 0.022];

/** The case or its lid, lying on its back. */
const half = (w, h) => group(
  box(0, 0, 0, w, thick, deep, leather, 0.008), box(thick, thick, thick, w - thick * 2, 0.008, deep - thick * 2, lining, 0.002),
  [0, w - thick].map(x => box(x, 0, 0, thick, h, deep, leather, 0.008)),
  [0, deep - thick].map(z => box(0, 0, z, w, h, thick, leather, 0.008)),
  [0.2, 0.72].map(t => [-0.005, deep - thick + 0.005].map(z => box(w * t, -0.002, z, 0.045, h + 0.004, thick, strap, 0.006))),
);

const openCase = (...inside) => times(2, () => ({ w }) => move(
  0, 0, 0.1, half(w, high), inside, move(0, high - 0.015, -0.068, lean(80, 0, move(0, 0, -deep, half(w, 0.08)))),
  [0.2, 0.72].map(t => box(w * t + 0.008, high * 0.6, deep, 0.03, 0.045, 0.018, brass, 0.005)),
  pipe([[w * 0.4, 0.08, deep], [w * 0.41, 0.06, deep + 0.05], [w * 0.6, 0.06, deep + 0.05], [w * 0.61, 0.08, deep]], 0.013, strap),
));

const hairbrush = group(
  pillow(0, 0, 0, 0.1, 0.04, 0.14, wood(p.honey), 0.4), pillow(0.012, 0.022, 0.014, 0.076, 0.03, 0.112, paint(p.cream), 0.5),
  pipe([[0.05, 0.02, 0.13], [0.05, 0.02, 0.24]], 0.014, wood(p.honey)),
);
const blue = paint('#4f9fb5', 0.3);
const comb = group(box(0, 0, 0, 0.18, 0.016, 0.028, blue, 0.005), times(11, i => box(i * 0.017, 0, 0.02, 0.01, 0.012, 0.05, blue, 0.002)));

export const packedCase = openCase(
  [0.07, 0.16].map(x => boot(x, 0.03, 0.13, 0.7, paint(p.red, 0.3))), move(0.25, 0.08, 0.06, hairbrush), move(0.32, 0.09, 0.24, comb),
);
export const emptyCase = openCase();

const spots = (n, seed, y) => strewn(n, 0.46, 0.28, seed).map(({ at: [x, , z], light }, i) => ({
  at: [x + 0.045, y + (i % 5) * 0.025, z + 0.04], normal: [0.2, 1, 0.3], light,
}));
export const geraniums = openCase(
  box(0.02, 0.03, 0.02, 0.51, 0.08, 0.32, paint(p.soil, 0.95)), leaves(spots(170, 3, 0.12), p.leaf, { long: 0.062 }),
  flowers(spots(38, 5, 0.22), ['#e2453f', '#ee5f55', '#f2847a'], { r: 0.04, middle: '#c93630' }),
);
