import type { Component } from './component';
import type { KeyKind, KeyValue } from './definition';
import type { UIObject } from './object';

/** A value on its way: one number for each part, null for a part that stays as it is. */
export type Numbers = readonly (number | null)[];

/** What can be moved step by step: how it is read and set. */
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

/** What changes at once. */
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

/** A definition's value as numbers; undefined for one that has none. */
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
