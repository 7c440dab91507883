import type { Layer, Look } from '../ui/kit';

/* What lies behind boards and shops: a sky, and over it the grass, so that each can be replaced. */

const [width, height] = [946, 1682];
const horizon = 410;

const circle = 'M0 50A50 50 0 0 1 100 50A50 50 0 0 1 0 50Z';
/** Round, as wide as it says, a little flat. */
const hill = (x: number, y: number, size: number, fill: [string, string]): Layer => ({
  kind: 'path',
  path: 'M0 31A50 31 0 0 1 100 31V100H0Z',
  fill,
  at: [x, y],
  zoom: size / 100,
});
const cloud = (x: number, y: number, size: number, color: string): Layer[] =>
  [
    [0, 34, 50],
    [28, 8, 64],
    [66, 26, 54],
    [14, 44, 40],
    [48, 46, 40],
  ].map(([left = 0, top = 0, wide = 0]) => ({
    kind: 'path',
    path: circle,
    fill: color,
    at: [x + (left * size) / 100, y + (top * size) / 100],
    zoom: (wide * size) / 10_000,
  }));
const meadow = (fill: [string, string]): Layer => ({ kind: 'box', area: [0, horizon + 80, width, height - horizon - 80], fill });
const flower = (recipe: string, x: number, y: number, size: number): Layer => ({ kind: 'emoji', recipe, area: [x, y, size] });

const sky = (fill: [string, string], clouds: string): Layer[] => [
  { kind: 'box', area: [0, 0, width, height], fill, span: [0, horizon + 60] },
  ...cloud(130, 215, 150, clouds),
  ...cloud(640, 250, 190, clouds),
  ...cloud(420, 170, 110, clouds),
];
const land = (far: [string, string], near: [string, string], ground: [string, string], flowers: readonly string[]): Layer[] => [
  hill(-160, horizon - 4, 640, far),
  hill(420, horizon - 26, 700, near),
  meadow(ground),
  // Long phones show them below the board.
  ...[0, 1, 2, 3, 4, 5, 6].map((index) => flower(flowers[index % flowers.length]!, 150 + index * 98, 1394 + (index % 2) * 8, 34)),
];

const look = (layers: Layer[]): Look => ({ size: [width, height], scale: 1, layers });

/** By the name under which the screens ask for them. The valley, BG and BG-1, is modelled: places/landscape.js. */
export const grounds: Readonly<Record<string, Look>> = {
  // The birthday party: an evening with lanterns.
  'BG-2': look(sky(['#b79af0', '#fbdce8'], '#fdeff8')),
  'BG-3': look(land(['#d9c2f5', '#b99be6'], ['#cdb3f1', '#ab8ade'], ['#c3a6ec', '#9a79d3'], ['1f388', '1f381', '1f389'])),
  // The royal challenge: the sky and the land in one.
  sub_bg: look([
    ...sky(['#5aa9e6', '#d3eefb'], '#f0f9ff'),
    ...land(['#a9dcf0', '#7dc0e2'], ['#98d2ec', '#6cb3da'], ['#8ccbe8', '#5ea5d0'], ['1f3f0', '1f451']),
  ]),
};
