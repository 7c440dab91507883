import type { Component } from './component';
import type { KeyKind, KeyValue } from './definition';
import type { UIObject } from './object';

/** An animated value: one number for each part, such as x and y; null for a part that does not change. */
export type Numbers = readonly (number | null)[];

/** Properties that can be animated, with functions to read and write them. */
export const tracks: Partial<Record<KeyKind, { read(target: UIObject): Numbers; write(target: UIObject, value: Numbers): void }>> = {
  position: {
    read: (it) => [it.x, it.y],
    write: (it, [x, y]) => it.setPosition(x ?? it.x, y ?? it.y),
  },
  size: {
    read: (it) => [it.width, it.height],
    write: (it, [width, height]) => it.setSize(width ?? it.width, height ?? it.height),
  },
  scale: {
    read: (it) => [it.scaleX, it.scaleY],
    write: (it, [x, y]) => it.setScale(x ?? it.scaleX, y ?? it.scaleY),
  },
  pivot: {
    read: (it) => [it.pivotX, it.pivotY],
    write: (it, [x, y]) => it.setPivot(x ?? it.pivotX, y ?? it.pivotY),
  },
  skew: {
    read: (it) => [it.skewX, it.skewY],
    write: (it, [x, y]) => {
      it.skewX = x ?? it.skewX;
      it.skewY = y ?? it.skewY;
    },
  },
  rotation: {
    read: (it) => [it.rotation],
    write: (it, [angle]) => {
      it.rotation = angle ?? it.rotation;
    },
  },
  alpha: {
    read: (it) => [it.alpha],
    write: (it, [alpha]) => {
      it.alpha = alpha ?? it.alpha;
    },
  },
  color: {
    read: (it) => toChannels(it.color),
    write: (it, channels) => {
      it.color = toColor(channels);
    },
  },
};

/** Properties that change at once. */
export const switches: Partial<Record<KeyKind, (target: UIObject, value: KeyValue) => void>> = {
  visible: (it, value) => {
    it.visible = value !== false;
  },
  text: (it, value) => {
    it.text = String(value);
  },
  icon: (it, value) => {
    it.icon = String(value);
  },
  page: (it, value) => {
    const [controller = '', page = ''] = String(value).split('=');
    (it as Component).setPages?.({ [controller]: page });
  },
};

/** Converts the value of a definition to numbers. Returns undefined if there is none. */
export function toNumbers(kind: KeyKind, value: KeyValue | undefined): Numbers | undefined {
  if (value === undefined) return undefined;
  if (kind === 'color') return toChannels(String(value));
  if (Array.isArray(value)) return value;
  return kind === 'scale' ? [Number(value), Number(value)] : [Number(value)];
}

function toChannels(color: string): Numbers {
  const digits = color.length === 4 ? [...color.slice(1)].map((it) => it + it).join('') : color.slice(1, 7);
  const value = Number.parseInt(digits, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

function toColor(channels: Numbers): string {
  return `#${channels
    .map((it) =>
      Math.round(it ?? 0)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}
