/** Colours of all screens. */
export const colors = {
  /** Texts, secondary texts, and warnings. */
  ink: '#6b432a',
  inkSoft: '#8f6038',
  accent: '#d9582b',
  white: '#ffffff',
  /** Frames, their lower edges, and planks. */
  wood: '#b9793f',
  woodLip: '#8f5526',
  woodLight: '#dca468',
  /** Gradient of windows, from top to bottom. */
  cream: '#fffdf6',
  creamLow: '#fdeecd',
  /** Cells. */
  sand: '#f9e2b7',
  sandLine: '#dca766',
  sandShade: '#ecc98d',
  /** Sunken background of lists. */
  tray: '#f2d8a7',
  /** Covers the screen behind a window. */
  dim: '#2c1626',
} as const;

/** Colours of buttons, titles and other parts, by their purpose. */
export const roles = {
  /** The main action; prices. */
  green: { top: '#b2ee84', low: '#5abc43', edge: '#3f8c2d', lip: '#2f6d25', shine: '#dcfbc4' },
  /** The second action; titles; open tabs. */
  orange: { top: '#ffd57f', low: '#fa9636', edge: '#c0692a', lip: '#9a4f1c', shine: '#fff1c6' },
  /** All other actions. */
  cream: { top: '#fffdf6', low: '#ffe6b6', edge: '#c68a4e', lip: '#a0662f', shine: '#ffffff' },
  /** Videos; magic. */
  violet: { top: '#d5b3f8', low: '#9a6cdb', edge: '#7249ad', lip: '#583688', shine: '#eedcff' },
  /** Gems; sections. */
  blue: { top: '#9fe0f7', low: '#45aee0', edge: '#2c7fab', lip: '#1f6288', shine: '#d6f5ff' },
  /** Closing; marks of new items; discounts. */
  red: { top: '#ff9f8f', low: '#ea5343', edge: '#b23b2d', lip: '#8f2c21', shine: '#ffd6cd' },
  /** Disabled; sold out. */
  grey: { top: '#e3dacd', low: '#bdb0a0', edge: '#94877a', lip: '#766a5f', shine: '#f5efe6' },
} as const;

export type Role = keyof typeof roles;
