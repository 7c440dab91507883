import type { TextStyle } from '../../../src/toolkit/definition';
import { colors, type Role, roles } from './colors';

/** Text styles. The smallest size that the build accepts is 24. */
export const font = {
  title: style(54, { align: 'center', lineHeight: 1 }),
  heading: style(38, { align: 'center', lineHeight: 1 }),
  name: style(30, { lineHeight: 1.05 }),
  body: style(28, { weight: 700 }),
  note: style(25, { weight: 700, lineHeight: 1.1, color: colors.inkSoft }),
  number: style(30, { align: 'center', lineHeight: 1 }),
} satisfies Record<string, TextStyle>;

function style(size: number, more: Partial<TextStyle>): TextStyle {
  return { size, color: colors.ink, weight: 800, align: 'left', valign: 'middle', lineHeight: 1.15, ...more };
}

/**
 * Returns a style with white letters, and with an outline and a lower edge in the colour of a role. Without a role they are brown, for
 * texts over pictures.
 */
export function outlined(text: TextStyle, role?: Role): TextStyle {
  const edge = role ? roles[role].edge : '#7a4a22';
  const strokeWidth = round(text.size * 0.17);
  return { ...text, color: colors.white, stroke: edge, strokeWidth, shadow: edge, shadowY: round(text.size * 0.06) };
}

/** Returns the style of labels on buttons, tabs and tags of a role: white letters, or dark ones on cream. */
export function onRole(role: Role, size = 34): TextStyle {
  const text = { ...font.number, size };
  return role === 'cream' ? text : outlined(text, role);
}

export const centred = (text: TextStyle): TextStyle => ({ ...text, align: 'center' });
export const sized = (text: TextStyle, size: number): TextStyle => ({ ...text, size });

function round(value: number): number {
  return Math.round(value * 10) / 10;
}
