import {
  centred,
  change,
  component,
  decor,
  fade,
  font,
  grow,
  type Layer,
  type Look,
  loader,
  marks,
  move,
  outlined,
  type Parts,
  type Role,
  roles,
  set,
  shift,
  spin,
  text,
  transition,
  turn,
  use,
} from '../kit';

/* Boxes with clothes, backgrounds or effects in them: they drop, wait for a tap, and open. */

/** Size of a closed box. The items that come out are placed above it. */
const [width, height] = [320, 300];
const lid = [0, 0, width, 150] as const;
const base = [20, 110, 280, 190] as const;

function wrapped(size: [number, number], role: Role, radius: [number, number, number, number], shade: string, more: Layer[] = []): Look {
  const { top, low, edge, lip, shine } = roles[role];
  const [across, down] = size;
  const from = down - (size[1] > 160 ? down : 92);
  const wall: Layer = {
    kind: 'box',
    area: [0, from, across, down - from],
    radius,
    border: [6, edge],
    fill: [top, low],
    shadows: [
      { inset: true, y: 6, color: shade || shine },
      { y: 9, color: lip },
    ],
  };
  const ribbon: Layer = {
    kind: 'box',
    area: [across / 2 - 30, from + 6, 60, down - from - 12],
    fill: ['#ffe9a0', '#f9b93c'],
    shadows: [{ spread: 3, color: '#c9822799' }],
  };
  return { size, bleed: [0, 0, 0, 10], layers: [wall, ribbon, ...more] };
}

const loop = 'M0 0C-14 -34 -62 -48 -70 -22C-76 4 -38 22 0 4Z';
const tail = 'M-4 2C-12 20 -26 34 -44 44L-26 46L-20 60C-4 44 4 22 6 4Z';
const mirrored = (path: string): string => path.replace(/(-?\d+) (-?\d+)/g, (_, x, y) => `${-Number(x)} ${y}`);
const bow: Layer[] = [
  ...[tail, mirrored(tail), loop, mirrored(loop)].map(
    (path): Layer => ({ kind: 'path', path, at: [width / 2, 62], fill: '#ffd25e', line: [5, '#c98227'] }),
  ),
  { kind: 'box', area: [width / 2 - 17, 46, 34, 30], radius: 13, border: [5, '#c98227'], fill: ['#fff0b8', '#f9b93c'] },
];
const lidOf = (role: Role): Look => wrapped([lid[2], lid[3]], role, [24, 24, 18, 18], '', bow);
const baseOf = (role: Role): Look => wrapped([base[2], base[3]], role, [8, 8, 34, 34], `${roles[role].lip}88`);

/** Lids and bases. The number in their names is the last digit of the box's icon. */
export const top2 = lidOf('red');
export const bottom2 = baseOf('red');
export const top3 = lidOf('violet');
export const bottom3 = baseOf('violet');

/** Returns one half of a box. The second loader shows the same picture as the shadow of the first one. */
const part = ([, , across, down]: readonly number[], art: string) =>
  component(
    [across!, down!],
    [
      loader('loader_icon_2', [6, 12, across!, down!], art, { color: '#5a341a', alpha: 0.25 }),
      loader('loader_icon_1', [0, 0, across!, down!], art),
    ],
    { open: true },
  );

export const CommonBoxTopComp = part(lid, 'top2');
export const CommonBoxBottomComp = part(base, 'bottom2');
export const BgBoxTopComp = part(lid, 'top3');
export const BgBoxBottomComp = part(base, 'bottom3');

export const comp_lightTran = component(
  [360, 360],
  [decor([0, 0, 360, 360], marks.rays, { name: 'img_rays' }), transition('t1', spin('img_rays', { duration: 9000 }))],
  { open: true },
);

const risers = Array.from({ length: 6 }, (_, index) => ({ name: `img_star${index}`, x: 30 + index * 52, at: (index * 370) % 1100 }));

/** Light and stars around a box that flies in. */
export const CommonBoxMoveComp = component(
  [360, 360],
  [
    use('comp_lightTran', 'comp_lightTran', [0, 0]),
    decor([60, 60, 240, 240], marks.glow, { name: 'img_light' }),
    risers.map(({ name, x }) => decor([x, 300, 34, 34], marks.glow, { name, alpha: 0 })),
    transition('mc_light', fade('img_light', 0.4, 0.9, { duration: 700, repeat: 1, back: true, ease: 'sineInOut' })),
    transition(
      'mc_starMove',
      risers.flatMap(({ name, at }) => [
        set(name, 'alpha', 1, { at }),
        shift(name, [0, -240], { at, duration: 1000, ease: 'linear' }),
        fade(name, 1, 0, { at: at + 400, duration: 600 }),
      ]),
    ),
  ],
  { open: true },
);

const [slotSize, slotGap, rowHeight] = [150, 190, 250];

/** Returns the positions of `count` items above the box, in rows of up to four. */
function slots(count: number): [x: number, y: number][] {
  const upper = count > 4 ? Math.floor(count / 2) : 0;
  return Array.from({ length: count }, (_, index) => {
    const [row, place, inRow] = index < upper ? [1, index, upper] : [0, index - upper, count - upper];
    const x = width / 2 + (place - (inRow - 1) / 2) * slotGap - slotSize / 2;
    return [Math.round(x), -230 - row * rowHeight];
  });
}

/** Returns the transition that opens a box: the lid flies off, light comes out, and the items move to their positions. */
function opening(count: number): Parts {
  const mouth: [number, number] = [width / 2 - slotSize / 2, 60];
  // A single item is shown larger.
  const scale = count === 1 ? 1.5 : 1;
  const nameBelow = (slotSize * (1 + scale)) / 2 + 6;
  return transition(`mc_reward_${count}`, [
    move('loader_boxTop', [0, 0], [0, 14], { duration: 120 }),
    { at: 120, kind: 'none', label: 'label_openBox' },
    move('loader_boxTop', [0, 14], [0, -300], { at: 120, duration: 420, ease: 'quadOut' }),
    turn('loader_boxTop', 0, -24, { at: 120, duration: 420 }),
    fade('loader_boxTop', 1, 0, { at: 330, duration: 210 }),
    set('loader_boxTop', 'rotation', 0, { at: 560 }),
    fade('graph_light_0', 0, 1, { at: 120, duration: 300 }),
    turn('graph_light_0', 0, 60, { at: 120, duration: 1600, ease: 'linear' }),
    [1, 2, 3, 4, 5].map((index) => [
      fade(`graph_light_${index}`, 1, 0, { at: 160 + index * 40, duration: 620 }),
      change(`graph_light_${index}`, 'position', [width / 2 - 30, 60], [width / 2 - 30 + (index - 3) * 110, -190 - (index % 2) * 90], {
        at: 120,
        duration: 700,
        ease: 'cubicOut',
      }),
    ]),
    slots(count).flatMap((place, index) => {
      const at = 220 + index * 90;
      return [
        fade(`loader_item_${index}`, 0, 1, { at, duration: 120 }),
        move(`loader_item_${index}`, mouth, place, { at, duration: 420, ease: 'backOut' }),
        grow(`loader_item_${index}`, 0.2, scale, { at, duration: 420, ease: 'backOut' }),
        set(`lab_name_${index}`, 'position', [place[0] - 12, place[1] + nameBelow]),
        fade(`lab_name_${index}`, 0, 1, { at: at + 300, duration: 200 }),
      ];
    }),
  ]);
}

const box = (name: 'CommonBox' | 'BgBox', count: number): Parts => {
  const all = Array.from({ length: count }, (_, index) => index);
  const floating = { ...centred(outlined({ ...font.name, size: 28 })), valign: 'top' as const };
  return [
    decor([-40, -50, 400, 400], marks.glow, { name: 'img_glow', alpha: 0 }),
    use('comp_move', 'CommonBoxMoveComp', [-20, -40], { alpha: 0 }),
    decor([-190, -400, 700, 700], marks.rays, { name: 'graph_light_0', alpha: 0 }),
    loader('loader_boxBtm', base, `${name}BottomComp`),
    loader('loader_boxTop', lid, `${name}TopComp`),
    [1, 2, 3, 4, 5].map((index) => decor([130, 60, 60, 60], marks.glow, { name: `graph_light_${index}`, alpha: 0 })),
    all.map((index) => loader(`loader_item_${index}`, [85, -230, slotSize, slotSize], undefined, { alpha: 0 })),
    all.map((index) => text(`lab_name_${index}`, [73, -74, 174, 62], floating, '', { alpha: 0 })),
    text('lab_name', [-60, height + 12, width + 120, 44], floating, '', { singleLine: true }),
    transition('mc_box', [
      { at: 0, kind: 'none', label: 'label_sound' },
      [0, 300].map((at) => [
        shift('loader_boxTop', [0, -20], { at, duration: 130, repeat: 1, back: true, ease: 'quadOut' }),
        turn('loader_boxTop', 0, at ? -4 : 4, { at, duration: 130, repeat: 1, back: true }),
      ]),
      { at: 600, duration: 1100, kind: 'none' },
    ]),
    all.map((index) => opening(index + 1)),
    transition('mc_move', fade('img_glow', 0, 0.8, { duration: 600, repeat: 1, back: true, ease: 'sineInOut' })),
  ];
};

/** A box is placed by the middle of its lower edge. */
const standing = { pivot: [0.5, 1] as [number, number], anchored: true, open: true };

export const CommonBoxComp = component([width, height], box('CommonBox', 7), standing);

export const BgBoxComp = component(
  [width, height],
  [
    box('BgBox', 1),
    transition('mc_reset', [
      set('loader_boxTop', 'position', [lid[0], lid[1]]),
      ['loader_boxTop', 'loader_boxBtm'].map((name) => set(name, 'alpha', 1)),
      ['loader_item_0', 'graph_light_0'].map((name) => set(name, 'alpha', 0)),
    ]),
  ],
  standing,
);
