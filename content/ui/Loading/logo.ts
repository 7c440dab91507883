import type { Fill, Layer, Look } from '../kit';

/* The game's name on an arc. Its o is an umbrella seen from above. */

const letters: [letter: string, width: number][] = [
  ['B', 93],
  ['r', 62],
  ['e', 82],
  ['l', 43],
  ['l', 43],
  ['o', 96],
  ['m', 127],
  ['a', 82],
  ['r', 62],
];
const size = 150;
const arc = 1000;
const whole = letters.reduce((sum, [, width]) => sum + width, 0);

const spots = letters.map(([letter, width], index) => {
  const before = letters.slice(0, index).reduce((sum, [, it]) => sum + it, 0);
  const angle = (before + width / 2 - whole / 2) / arc;
  const at: [number, number] = [413 + arc * Math.sin(angle), 176 + arc * (1 - Math.cos(angle))];
  return { letter, at, turn: (angle * 180) / Math.PI };
});

/** Returns one layer of the name, with all letters. `line` is the width of their outline. */
function layer(fill: Fill, line: number, lower = 0): Layer[] {
  const color = typeof fill === 'string' ? fill : '';
  return spots.flatMap(({ letter, at: [x, y], turn }): Layer[] => {
    const at: [number, number] = [x, y + lower];
    if (letter !== 'o') return [{ kind: 'letters', text: letter, size, at, turn, fill, ...(line && { line: [line, color] }) }];
    return line ? [{ kind: 'path', path: circle(43 + line / 2), at, turn, fill }] : [];
  });
}

/** Returns the path of a circle around the centre of the o. */
function circle(radius: number): string {
  return `M0 ${-37 - radius}A${radius} ${radius} 0 1 1 -0.01 ${-37 - radius}Z`;
}

const { at, turn } = spots[5]!;
const rim = (part: number, radius: number): string => {
  const angle = (part * Math.PI) / 4;
  return `${(Math.sin(angle) * radius).toFixed(1)} ${(-37 - Math.cos(angle) * radius).toFixed(1)}`;
};
const umbrella = Array.from({ length: 8 }, (_, part): Layer => {
  const path = `M0 -37L${rim(part - 0.5, 45)}Q${rim(part, 39)} ${rim(part + 0.5, 45)}Z`;
  return { kind: 'path', path, at, turn, fill: part % 2 ? '#ff8468' : '#fff3d8' };
});

export const logo: Look = {
  size: [826, 270],
  painted: true,
  layers: [
    ...layer('#6d3a1d', 36, 12),
    ...layer('#97552a', 36),
    ...layer('#fff8e8', 21),
    ...layer(['#ffb27e', '#f0603f'], 0),
    ...umbrella,
    { kind: 'path', path: circle(8), at, turn, fill: '#ffc933' },
  ],
};

/** Logo for the web and for foreign markets. The name is the same everywhere. */
export const logo_foreign = logo;
