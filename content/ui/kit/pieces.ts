import type { PinDefinition, TextStyle } from '../../../src/toolkit/definition';
import { boxes } from './boxes';
import { colors, type Role } from './colors';
import { centred, font, onRole, outlined, sized } from './fonts';
import type { Painter } from './look';
import { icons, marks } from './marks';
import { type At, type Child, controller, decor, graph, inside, type More, type Part, type Parts, screen, text, use, when } from './parts';

/* What screens are composed of. The place comes first, as everywhere, and parts inside count from its corner. */

type Area = readonly [x: number, y: number, width: number, height: number];

/** Reaches beyond the edges of any screen. */
export const everywhere: Area = [-4000, -4000, 8800, 9400];

/** Dims all that lies behind a window, also while the window pops in. */
export function dim(name = 'graph_bg'): Child {
  return graph(name, everywhere, colors.dim, { alpha: 0.85 });
}

export interface DialogMore {
  /** Name of the text on the ribbon; a window without one has no ribbon. */
  title?: string;
  words?: string;
  role?: Role;
  ribbonWidth?: number;
  /** Name of the close button. */
  close?: string;
  /** Its component, for a package that must not use the common one. */
  closeComponent?: string;
  /** How the ground follows a panel that gets another size. */
  pin?: PinDefinition;
}

/** A window with its title on a ribbon and a close button on its corner. */
export function dialog([x, y, width, height]: Area, more: DialogMore, parts: Parts): Part[] {
  const { title, words, role = 'orange', ribbonWidth = Math.min(width - 200, 400), close, closeComponent = 'Common/CommonCloseBtn' } = more;
  const follows = more.pin && { pin: more.pin };
  return [
    decor([x, y, width, height], boxes.window, follows),
    // A tap on the window is none beside it.
    graph('', [x, y, width, height], undefined, follows),
    ...(title ? ribbon([x + (width - ribbonWidth) / 2, y - 54, ribbonWidth, 104], title, words, role) : []),
    ...inside([x, y], parts),
    ...(close ? [use(close, closeComponent, [x + width - 68, y - 38])] : []),
  ];
}

export function ribbon([x, y, width, height]: Area, title: string, words?: string, role: Role = 'orange', size = 54): Child[] {
  return [
    decor([x, y, width, height], boxes.ribbon(role)),
    text(title, [x + 28, y + 8, width - 56, height - 20], { ...outlined(sized(font.title, size), role) }, words, { singleLine: true }),
  ];
}

/** A part of a long screen, under a coloured head. */
export function section([x, y, width, height]: Area, title: string, words: string, role: Role, parts: Parts): Part[] {
  return [
    decor([x, y, width, height], boxes.section),
    decor([x + 5, y + 9, width - 10, 54], boxes.head(role)),
    text(title, [x + 28, y + 10, width / 2, 50], outlined(font.name, role), words, { singleLine: true }),
    ...inside([x, y], parts),
  ];
}

/** The ground of a full screen: a sheet from `top` down, over it the plank that holds the buttons. Both reach beyond long screens. */
export function sheetScreen(top: number, parts: Parts, plankHeight = 98): Part[] {
  const [width, height] = screen;
  return [
    decor([0, top, width, height - top], boxes.sheet, { pin: { left: true, right: true, top: true, bottom: true } }),
    ...plank(height - plankHeight, plankHeight),
    ...inside([0, top], parts),
  ];
}

export function plank(y: number, height = 98): Child[] {
  return [decor([-40, y, screen[0] + 80, height + 80], boxes.plank, { pin: { left: true, right: true, bottom: true } })];
}

/** A word in the middle of a button's face. */
export function word(name: string, [width, height]: readonly [number, number], role: Role, words = '', size = 34, more: More = {}): Child {
  return text(name, [20, 4, width - 40, height - 10], onRole(role, size), words, { singleLine: true, ...more });
}

/** A picture and a number beside it, in the middle of the area. */
export function cost([x, y, width, height]: Area, picture: Child | Painter, name: string, style: TextStyle, words = ''): Child[] {
  const size = Math.round(style.size * 1.25);
  const left = x + width / 2 - size - 6;
  const at = [left, y + (height - size) / 2, size, size] as const;
  return [
    typeof picture === 'function' ? decor(at, picture) : { ...picture, x: at[0], y: at[1], width: size, height: size },
    text(name, [left + size + 6, y, x + width - left - size - 18, height], { ...style, align: 'left' }, words, { singleLine: true }),
  ];
}

/** The film sign and a word beside it: a video is to be watched. */
export function video([width, height]: readonly [number, number], name: string, words = '', size = 34): Child[] {
  const left = Math.round(width * 0.22);
  const style = { ...onRole('violet', size), align: 'left' } satisfies TextStyle;
  return [
    decor([left, height / 2 - 23, 40, 40], marks.film),
    text(name, [left + 48, 4, width - left - 66, height - 10], style, words, { singleLine: true }),
  ];
}

/** A red dot on the upper right corner of something, on page 1 of its controller. */
export function dotWhen(controllerName: string, [x, y]: At, size = 34): Part[] {
  return [controller(controllerName, 2), ...when(controllerName, 1, decor([x, y, size, size], marks.dot))];
}

/** A little flag, slightly turned. */
export function tag([x, y, width, height]: Area, name: string, words = '', role: Role = 'red', size = 24): Child[] {
  const turned = { rotation: -6, pivot: [0.5, 0.5] as [number, number] };
  return [
    decor([x, y, width, height], boxes.tag(role), turned),
    text(name, [x + 8, y + 2, width - 16, height - 6], onRole(role, size), words, { singleLine: true, ...turned }),
  ];
}

/** A time, or another short fact, with its picture. */
export function pill([x, y, width, height]: Area, icon: Painter | undefined, name: string, words = '', more: More = {}): Child[] {
  const left = icon ? 48 : 16;
  return [
    decor([x, y, width, height], boxes.pill, { ...more, name: '' }),
    ...(icon ? [decor([x + 5, y + height / 2 - 20, 40, 40], icon, { ...more, name: '' })] : []),
    text(name, [x + left, y, width - left - 10, height], sized(icon ? font.name : font.number, 26), words, { ...more, singleLine: true }),
  ];
}

export const timePill = (at: Area, name: string, words = '', more: More = {}): Child[] => pill(at, icons.clock, name, words, more);

/** What somebody says over the map; the tip points down at the share `tail` of the width. */
export function speech([x, y, width, height]: Area, name: string, words = '', tail = 0.82): Child[] {
  return [
    decor([x, y, width, height], boxes.speech),
    decor([x + width * tail - 16, y + height - 6, 32, 28], speechTail),
    text(name, [x + 20, y + 6, width - 40, height - 12], centred(sized(font.name, 29)), words),
  ];
}

/** Opens the lower line of the bubble that it hangs on. */
const speechTail: Painter = () => ({
  size: [32, 28],
  layers: [
    { kind: 'path', path: 'M4 5L23 20Q28 23 28 17V5Z', at: [0, 4], fill: colors.woodLip, line: [5, colors.woodLip] },
    { kind: 'path', path: 'M2 0H28V17Q28 23 23 20Z', fill: colors.cream },
    { kind: 'path', path: 'M4 3L23 18Q28 22 28 16V3', line: [5, colors.wood] },
  ],
});

/** Rises and fades over everything. */
export function toast([x, y, width, height]: Area, name: string, words = ''): Child[] {
  return [
    decor([x, y, width, height], boxes.toast),
    text(name, [x + 32, y + 6, width - 64, height - 12], centred(outlined(font.heading)), words),
  ];
}

/** The ground and the growing part of a progress bar, for a component of that kind. */
export function meter([x, y, width, height]: Area): Child[] {
  return [decor([x, y, width, height], boxes.meter), decor([x + 4, y + 4, width - 8, height - 8], boxes.filling, { name: 'bar' })];
}

/** A held amount: its picture leans over the left end. */
export function counter([x, y, width, height]: Area, picture: Child | Painter): Child[] {
  const at = [x - 14, y - 3, 66, 66] as const;
  return [
    decor([x, y, width, height], boxes.counter),
    typeof picture === 'function' ? decor(at, picture) : { ...picture, x: at[0], y: at[1], width: 66, height: 66 },
  ];
}
