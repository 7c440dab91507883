import { colors, type Role, roles } from './colors';
import { boxed, type Painter, type Shadow } from './look';

/* Frames and grounds: rounded, with an outline, colours from top to bottom, an inner light and a lower edge. */

const ground = [colors.cream, colors.creamLow] satisfies [string, string];
const light = (y: number, color: string): Shadow => ({ inset: true, y, color });
const rim = (spread: number, color: string): Shadow => ({ inset: true, spread, color });
const lip = (y: number, color: string): Shadow => ({ y, color });

/** Anything in the colours of a role. */
function coloured(role: Role, radius: number, low: number, shine = 5, scale?: number): Painter {
  const it = roles[role];
  return boxed({ radius, border: [5, it.edge], fill: [it.top, it.low], shadows: [light(shine, it.shine), lip(low, it.lip)] }, scale);
}

const cardGrounds: Partial<Record<Role, [string, string]>> = {
  green: ['#fcfff4', '#d9f3b8'],
  orange: ['#fffdf2', '#ffe09a'],
  violet: ['#fffaff', '#e6d2fb'],
  blue: ['#f6fdff', '#c4e9f7'],
  red: ['#fffaf8', '#ffd3c8'],
};

export const boxes = {
  /** A window over the dimmed screen. */
  window: boxed({
    radius: 56,
    border: [8, colors.wood],
    fill: ground,
    shadows: [rim(6, '#fff8e6'), lip(14, colors.woodLip), { y: 30, blur: 40, color: '#00000055' }],
  }),
  /** The ground of a full screen, open below, where a plank lies. */
  sheet: boxed({
    radius: [50, 50, 0, 0],
    border: [8, colors.wood],
    fill: ground,
    shadows: [rim(5, '#fff8e6'), { y: -10, blur: 24, color: '#5a341a44' }],
  }),
  plank: boxed({ fill: [colors.woodLight, colors.wood], shadows: [light(5, '#efc391'), lip(6, '#8f552688')] }),
  section: boxed({ radius: 42, border: [5, colors.wood], fill: ground, shadows: [rim(4, '#fff8e6'), lip(7, colors.woodLip)] }),
  /** The coloured head of a section. */
  head: (role: Role): Painter => {
    const { top, low, shine, edge } = roles[role];
    return boxed({ radius: [34, 34, 12, 12], fill: [top, low], shadows: [light(5, shine), lip(4, edge)] });
  },
  ribbon: (role: Role = 'orange'): Painter => coloured(role, 52, 8),
  /** Sunken ground under lists. */
  tray: boxed({ radius: 34, fill: colors.tray, shadows: [light(6, '#e0bd84')] }),
  row: boxed({ radius: 30, border: [4, '#e2b57b'], fill: [colors.cream, '#fff1d3'], shadows: [lip(5, '#d3a163')] }),
  tipRow: boxed({ radius: 30, border: [4, '#d9b4e8'], fill: ['#fffaff', '#f6e6fb'], shadows: [lip(5, '#c79bdb')] }),
  skyRow: boxed({ radius: 30, border: [4, '#9fd3e2'], fill: ['#f2fcff', '#cdeef6'], shadows: [lip(5, '#7fbfd2')] }),
  /** Words over a picture. */
  hint: boxed({ radius: 34, fill: '#fffdf6e8', shadows: [lip(5, '#8f552666')] }),

  cell: boxed({ radius: 28, border: [4, colors.sandLine], fill: colors.sand, shadows: [light(6, colors.sandShade)] }),
  /** This one. */
  chosenCell: boxed({
    radius: 28,
    border: [6, colors.white],
    fill: '#ffedc0',
    shadows: [
      { spread: 5, color: '#ff9d3f' },
      { y: 6, blur: 14, color: '#a4561f66' },
    ],
  }),
  /** A reward; something complete. */
  goldCell: boxed({
    radius: 28,
    border: [4, '#eda43c'],
    fill: [colors.white, '#ffe6a6'],
    shadows: [rim(4, '#fffdf2'), lip(5, '#cf852c')],
  }),
  lockedCell: boxed({ radius: 28, border: [4, '#cfa877'], fill: '#e6c795', shadows: [light(6, '#d3b07c')] }),
  /** From a card. */
  nobleCell: boxed({ radius: 28, border: [4, '#b48be0'], fill: '#eadbfa', shadows: [light(6, '#d8c0f2')] }),

  /** Screens show buttons up to twice as large. */
  button: (role: Role): Painter => coloured(role, 99, 7, 5, 2),
  /** Big, with a picture over its word. */
  tile: (role: Role): Painter => coloured(role, 40, 9, 6),
  smallTile: (role: Role): Painter => coloured(role, 26, 6),
  tab: boxed({ radius: 34, border: [5, colors.wood], fill: [colors.cream, '#ffe6b6'], shadows: [lip(6, colors.woodLip)] }),
  openTab: (role: Role = 'orange'): Painter => coloured(role, 34, 6),
  /** Stands in a row over the board, in any role. */
  card: (role: Role = 'cream'): Painter => {
    const { edge, lip: low } = role === 'cream' ? { edge: colors.wood, lip: colors.woodLip } : roles[role];
    return boxed({ radius: 32, border: [5, edge], fill: cardGrounds[role] ?? ground, shadows: [rim(4, '#fff8e6'), lip(7, low)] });
  },

  tag: (role: Role = 'red'): Painter => {
    const { top, low } = roles[role];
    return boxed({ radius: 16, border: [4, colors.white], fill: [top, low], shadows: [{ y: 3, blur: 4, color: '#00000033' }] });
  },
  pill: boxed({ radius: 99, fill: '#f0d5a4' }),
  counter: boxed({ radius: 99, border: [4, colors.wood], fill: '#fffaf0', shadows: [light(-6, '#f3e3c6'), lip(5, colors.woodLip)] }),
  /** Around a counter that never runs out for a while. */
  glow: boxed({ radius: 99, fill: '#ffc94d', shadows: [{ blur: 14, color: '#ff9d3fcc' }] }),
  level: boxed({
    radius: 99,
    border: [6, colors.wood],
    fill: ['#ffe9a8', '#ffc94d'],
    shadows: [light(5, '#fff6d2'), lip(5, colors.woodLip)],
  }),
  meter: boxed({ radius: 99, border: [4, '#c99355'], fill: '#e7c58f', shadows: [light(5, '#cfa268')] }),
  /** What grows in a meter. */
  filling: boxed({ radius: [99, 14, 14, 99], fill: ['#ffe07f', '#ff9f3a'], shadows: [light(5, '#fff1bd')] }),
  speech: boxed({ radius: 30, border: [5, colors.wood], fill: colors.cream, shadows: [lip(5, colors.woodLip)] }),
  toast: boxed({ radius: 99, border: [4, colors.white], fill: '#6b432ae6', shadows: [{ y: 6, blur: 12, color: '#00000055' }] }),

  board: boxed({
    radius: 36,
    border: [5, colors.woodLip],
    fill: [colors.woodLight, colors.wood],
    shadows: [light(5, '#efc391'), lip(8, '#75431c')],
  }),
  /** Around the chosen field of the board. */
  chosenField: boxed({
    radius: 26,
    border: [6, colors.white],
    fill: '#ffffff00',
    shadows: [
      { spread: 5, color: '#ff9d3f' },
      { inset: true, blur: 14, color: '#ff9d3f88' },
      { y: 6, blur: 14, color: '#a4561f66' },
    ],
  }),
  dusty: boxed({ radius: 20, fill: '#dccbab', shadows: [light(5, '#c9b590')] }),
};
