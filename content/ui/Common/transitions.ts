import {
  centred,
  change,
  colors,
  component,
  controller,
  decor,
  drawn,
  emoji,
  everywhere,
  fade,
  font,
  graph,
  outlined,
  type Parts,
  panel,
  screen,
  sized,
  text,
  transition,
  use,
  when,
} from '../kit';

/* What covers the screen while another one comes. All of it reaches beyond the edges of any screen. */

const [width, height] = screen;
const stripe = 118;
const lap = 59;
const stripes = 25;

/** A striped blind with a scalloped edge. Its own height ends with that edge. */
const blind: Parts = Array.from({ length: stripes }, (_, index) => {
  const x = width / 2 + (index - stripes / 2) * stripe;
  const [light, dark] = index % 2 ? ['#fff6e4', '#ecc99a'] : ['#ff9f7a', '#dd6148'];
  return [
    graph('', [x, -400, stripe + 1, height + 400], light, { pin: { top: true, bottom: true, centerX: true } }),
    decor([x, height - lap, stripe, 2 * lap], scallop(light!, dark!), { pin: { bottom: true, centerX: true } }),
  ];
});

function scallop(light: string, dark: string) {
  const path = `M0 0H${stripe}V${lap}A${lap} ${lap} 0 0 1 0 ${lap}Z`;
  return () => ({
    size: [stripe, 2 * lap] as [number, number],
    layers: [
      { kind: 'path' as const, path, fill: dark },
      { kind: 'path' as const, path, fill: light, at: [0, -10] as [number, number] },
    ],
  });
}

export const ScreenBlind = component(
  [width, height + lap],
  [blind, decor([width / 2 - 130, height / 2 - 130, 260, 260], emoji('2602-fe0f'), { pin: { centerX: true, centerY: true } })],
  { inner: true },
);

/** Comes down over the old screen and goes up from the new one. Code says how far up it has to go. */
export const TransitPanel = panel(screen, [
  use('comp_blind', 'ScreenBlind', [0, 0, width, height + lap], { pin: { left: true, right: true, top: true, bottom: true } }),
  transition('show', change('comp_blind', 'position', [0, -height - lap], [0, 0], { duration: 420, ease: 'cubicOut', label: 'flag' })),
  transition(
    'hide',
    change('comp_blind', 'position', [0, 0], [0, -height - lap], { at: 80, duration: 420, ease: 'cubicIn', toLabel: 'flag' }),
  ),
]);

/** A big white cloud, lilac from below. */
const cloud = drawn(
  [
    { kind: 'path', path: 'M20 78A20 20 0 0 1 12 40A22 22 0 0 1 40 20A26 26 0 0 1 82 34A22 22 0 0 1 80 78Z', fill: ['#ffffff', '#d9d3f0'] },
    { kind: 'path', path: 'M22 72A16 16 0 0 1 17 42A20 20 0 0 1 42 25A22 22 0 0 1 77 37A18 18 0 0 1 77 72Z', fill: ['#ffffff', '#f3effb'] },
  ],
  4,
);

const bankWidth = 620;

/** One half of the sky, with clouds along its inner edge. */
export const CloudBank = component(
  [bankWidth, height],
  [
    graph('', [-1500, -600, 1500 + bankWidth - 110, height + 1200], '#f3effb'),
    Array.from({ length: 11 }, (_, index) => {
      const size = index % 2 ? 430 : 360;
      const x = bankWidth - size - (index % 3) * 46;
      return decor([x, -520 + index * 230, size, size], cloud);
    }),
  ],
  { inner: true, open: true },
);

const half = width / 2;
const away = half + 160;

/** Comes over everything in three ways: a night that falls, clouds that close, a line of a story. Code says how far clouds go. */
export const CommonTransitionPanel = panel(screen, [
  controller('ctrl_type', ['mask', 'clouds', 'text']),
  graph('graph_bg', everywhere, colors.dim, { gears: [{ controller: 'ctrl_type', show: ['text'] }] }),
  when('ctrl_type', 'mask', graph('graph_mask', everywhere, colors.dim)),
  when('ctrl_type', 'clouds', [
    use('comp_left', 'CloudBank', [half + 150 - bankWidth, 0], { pin: { centerX: true, centerY: true } }),
    use('comp_right', 'CloudBank', [half - 150, 0], { scale: [-1, 1], pivot: [0.5, 0.5], pin: { centerX: true, centerY: true } }),
  ]),
  when(
    'ctrl_type',
    'text',
    text('lab_des', [63, height / 2 - 200, 700, 400], centred(outlined(sized(font.heading, 44))), '', {
      pin: { centerX: true, centerY: true },
    }),
  ),
  transition('showMask', fade('graph_mask', 0, 1, { duration: 450, ease: 'sineInOut' })),
  transition('showCloud', [
    change('comp_left', 'position', [-away, 0], [0, 0], { relative: true, duration: 900, ease: 'sineInOut', label: 'left' }),
    change('comp_right', 'position', [away, 0], [0, 0], { relative: true, duration: 900, ease: 'sineInOut', label: 'right' }),
  ]),
]);
