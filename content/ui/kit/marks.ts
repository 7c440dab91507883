import { colors, type Role, roles } from './colors';
import { type Box, drawn, emoji, type Fill, type Layer, type Painter, type Shadow } from './look';

/* Small signs, each drawn in a square of 100 by 100. */

const disc = (box: Box, inset = 0): Layer => ({ kind: 'box', area: [inset, inset, 100 - 2 * inset, 100 - 2 * inset], radius: 50, ...box });
const stroke = (path: string, width: number, color: string = colors.white): Layer => ({ kind: 'path', path, line: [width, color] });
const shape = (path: string, fill: Fill): Layer => ({ kind: 'path', path, fill });
const below = (y: number, blur: number, color: string): Shadow => ({ y, blur, color });

function knob(role: Role, path: string): Painter {
  const { top, low, lip } = roles[role];
  return drawn([disc({ border: [7, colors.white], fill: [top, low], shadows: [{ y: 7, color: lip }] }), stroke(path, 13.5)], 8);
}

const square: Box = { radius: 19, border: [4, '#b07a45'], fill: ['#ecc695', '#d5a068'] };
const boxLights: Shadow[] = [
  { inset: true, y: 5, color: '#f8dfb8' },
  { inset: true, y: -5, color: '#c18a52' },
];
const parcel = (box: Partial<Box>, ...inside: Layer[]): Painter =>
  drawn([
    { kind: 'box', area: [0, 0, 100, 100], ...square, ...box },
    ...inside,
    { kind: 'box', area: [0, 0, 100, 100], radius: 19, border: [4, '#b07a45'], fill: '#ffffff00' },
  ]);
const strip = (x: number, y: number, width: number, height: number, color: string, line?: string): Layer => ({
  kind: 'box',
  area: [x, y, width, height],
  fill: color,
  ...(line && { shadows: [{ spread: 2, color: line }] }),
});

export const marks = {
  close: knob('red', 'M38 38L62 62M62 38L38 62'),
  back: knob('orange', 'M57 29L37 50L57 71'),
  /** Something waits. */
  dot: drawn([disc({ border: [11.5, colors.white], fill: '#f04f45', shadows: [below(6, 12, '#00000044')] })], 14),
  tick: drawn(
    [disc({ border: [9, colors.white], fill: '#57bb43', shadows: [below(6, 12, '#00000044')] }), stroke('M31 52L45 66L70 36', 13)],
    14,
  ),
  plus: drawn([
    disc({ border: [9.5, '#3f8c2d'], fill: ['#9be376', '#56b43f'], shadows: [{ inset: true, y: 7, color: '#d3f8bb' }] }),
    stroke('M50 32V68M32 50H68', 13),
  ]),
  info: drawn([
    disc({ border: [8, colors.sandLine], fill: '#fffaf0' }),
    stroke('M50 46V70', 11, colors.wood),
    stroke('M50 29.5V30', 13, colors.wood),
  ]),
  /** Somebody has something to say. */
  call: drawn([
    disc({ border: [8, roles.orange.edge], fill: '#fffaf0' }),
    stroke('M50 27V54', 12, roles.orange.edge),
    stroke('M50 71.5V72', 13, roles.orange.edge),
  ]),
  arrow: drawn([stroke('M32 18L66 50L32 82', 22, '#d9a05c')]),
  /** A video is to be watched. */
  film: drawn([
    { kind: 'box', area: [0, 7, 100, 86], radius: 22, fill: colors.white },
    shape('M36 27Q36 22 41 24.500L74 46.500Q79 50 74 53.500L41 75.500Q36 78 36 73Z', roles.violet.edge),
  ]),
  lock: emoji('1f512'),
  waits: drawn(
    [
      disc({ border: [9, colors.white], fill: colors.ink, shadows: [below(6, 12, '#00000055')] }),
      shape('M50 50V9A41 41 0 0 1 83.200 74.100Z', '#ff9d3f'),
    ],
    14,
  ),

  /** What hides fields of the board. */
  parcel: parcel({ shadows: boxLights }, strip(39, 4, 21, 92, '#fbe6bd', '#c9965f66'), {
    kind: 'box',
    area: [71, 73, 20, 14],
    radius: 4,
    fill: '#fff6e0',
  }),
  tiedParcel: parcel(
    { fill: ['#e6bd8b', '#cd975f'], shadows: boxLights },
    strip(44, 4, 11, 92, '#e8604c', '#a85a3a55'),
    strip(4, 44, 92, 11, '#e8604c', '#a85a3a55'),
  ),
  crate: parcel(
    { fill: '#dba468', shadows: [{ inset: true, y: 5, color: '#ecc084' }] },
    ...[26, 56, 86].map((x) => strip(x, 4, 4, 92, '#b5783f')),
    ...[16, 62].flatMap((y) => [strip(4, y + 3, 92, 15, '#a8703a'), strip(4, y, 92, 15, '#ecc084')]),
  ),
  cobweb: drawn([
    {
      kind: 'path',
      path: 'M2 2L86 6M2 2L74 45M2 2L45 74M2 2L6 86M32 4Q25 9 28 18Q19 19 18 28Q9 25 4 32M57 5Q43 15 50 31Q33 33 31 50Q15 43 5 57M81 6Q61 20 70 43Q46 46 43 70Q20 61 6 81M96 96L56 94M96 96L68 68M96 96L94 56M74 95Q80 89 80 80Q89 80 95 74M59 94Q70 84 70 70Q84 70 94 59',
      line: [3, colors.white],
      shadow: below(1, 1, '#5a341a99'),
    },
  ]),
  bubble: drawn(
    [
      disc({
        border: [3, '#ffffffd8'],
        fill: {
          middle: [50, 50],
          radius: 50,
          stops: [
            [0.46, '#ffffff00'],
            [0.72, '#a8e2ff99'],
            [1, '#f3b6f5cc'],
          ],
        },
        shadows: [below(4, 10, '#7a5a9a55')],
      }),
      disc(
        {
          fill: {
            middle: [30, 24],
            radius: 40,
            stops: [
              [0, '#ffffff'],
              [0.16, '#ffffff'],
              [0.4, '#ffffff00'],
            ],
          },
        },
        3,
      ),
    ],
    12,
  ),
  /** Soft light, to be coloured and turned. */
  glow: soft([
    disc({
      fill: {
        middle: [50, 50],
        radius: 50,
        stops: [
          [0, '#ffffff'],
          [0.35, '#ffffff99'],
          [1, '#ffffff00'],
        ],
      },
    }),
  ]),
  /** Light behind what was won. */
  rays: soft([
    disc({
      fill: {
        middle: [50, 50],
        radius: 50,
        stops: [
          [0, '#fff3c8cc'],
          [0.45, '#ffe28a55'],
          [0.72, '#ffe28a00'],
        ],
      },
    }),
    ...Array.from({ length: 16 }, (_, i): Layer => {
      const [from, to] = [i - 0.25, i + 0.25].map((it) => (it / 8) * Math.PI);
      const at = (angle: number): string => `${(50 + 50 * Math.sin(angle)).toFixed(2)} ${(50 - 50 * Math.cos(angle)).toFixed(2)}`;
      return shape(`M50 50L${at(from!)}L${at(to!)}Z`, {
        middle: [50, 50],
        radius: 50,
        stops: [
          [0, '#fff6d055'],
          [0.4, '#fff6d055'],
          [1, '#fff6d000'],
        ],
      });
    }),
  ]),
} satisfies Record<string, Painter>;

/** Large and without sharp edges: needs no more than 200 pixels. */
function soft(layers: Layer[]): Painter {
  return () => ({ ...drawn(layers)(200, 200), painted: true, scale: 1 });
}

/** Pictures for what the game counts and does. */
export const icons = {
  gold: emoji('1fa99'),
  gem: emoji('1f48e'),
  star: emoji('2b50'),
  energy: emoji('26a1'),
  ticket: emoji('1f39f-fe0f'),
  clock: emoji('23f0'),
  gift: emoji('1f381'),
  tools: emoji('1f9f0'),
  shop: emoji('1f6cd-fe0f'),
  dress: emoji('1f457'),
  mail: emoji('2709-fe0f'),
  gear: emoji('2699-fe0f'),
  books: emoji('1f4da'),
  tasks: emoji('1f4cb'),
  wrench: emoji('1f527'),
  question: emoji('2753'),
} satisfies Record<string, Painter>;
