import type { EaseName } from '../../../src/engine/ease';
import type { KeyDefinition, KeyKind, KeyValue, TransitionDefinition } from '../../../src/toolkit/definition';

type Keys = KeyDefinition | readonly Keys[];
type Point = [x: number, y: number];

/** Start, duration and easing of a change. Times are in milliseconds. */
export interface Timing extends Partial<Omit<KeyDefinition, 'kind' | 'target' | 'value' | 'to'>> {
  ease?: EaseName;
}

/** Defines a transition. Its keys may be nested lists, because many functions below return lists. */
export function transition(name: string, keys: Keys, more: { auto?: number } = {}): TransitionDefinition {
  return { name, ...more, keys: flatKeys(keys) };
}

/** Changes a value of a child gradually. With '' as its target, the change applies to the component itself. */
export function change(target: string, kind: KeyKind, value: KeyValue | undefined, to: KeyValue, timing: Timing = {}): KeyDefinition {
  return { at: 0, duration: 300, ...timing, ...(target && { target }), kind, value, to };
}

/** Sets a value immediately, without a gradual change. */
export function set(target: string, kind: KeyKind, value: KeyValue, timing: Timing = {}): KeyDefinition {
  return { at: 0, ...timing, ...(target && { target }), kind, value };
}

export const move = (target: string, from: Point, to: Point, timing?: Timing): KeyDefinition =>
  change(target, 'position', from, to, timing);
export const shift = (target: string, by: Point, timing?: Timing): KeyDefinition =>
  change(target, 'position', [0, 0], by, { relative: true, ...timing });
export const fade = (target: string, from: number, to: number, timing?: Timing): KeyDefinition => change(target, 'alpha', from, to, timing);
export const grow = (target: string, from: number, to: number, timing?: Timing): KeyDefinition =>
  change(target, 'scale', [from, from], [to, to], timing);
export const turn = (target: string, from: number, to: number, timing?: Timing): KeyDefinition =>
  change(target, 'rotation', from, to, timing);
export const sound = (name: string, timing?: Timing): KeyDefinition => set('', 'sound', name, timing);

/** Returns the same keys, delayed by `time` milliseconds. */
export function after(time: number, keys: Keys): KeyDefinition[] {
  return flatKeys(keys).map((key) => ({ ...key, at: key.at + time }));
}

const endless = { repeat: -1, back: true, ease: 'sineInOut' } satisfies Timing;

/** Grows a little and shrinks again, in an endless loop. */
export const pulse = (target: string, timing: Timing = {}): KeyDefinition[] => [
  grow(target, 1, 1.12, { ...endless, duration: 500, ...timing }),
];

/** Moves up and down in an endless loop. It doesn't change x, so that the child can still follow the width of its panel. */
export const bob = (target: string, height = 10, timing: Timing = {}): KeyDefinition[] => [
  change(target, 'position', [null, 0], [null, -height], { relative: true, ...endless, duration: 700, ...timing }),
];

/** Rotates in an endless loop. */
export const spin = (target: string, timing: Timing = {}): KeyDefinition[] => [
  turn(target, 0, 360, { repeat: -1, ease: 'linear', duration: 12_000, ...timing }),
];

/** Brightens and dims in an endless loop. */
export const shine = (target: string, timing: Timing = {}): KeyDefinition[] => [
  fade(target, 0.35, 1, { ...endless, duration: 800, ...timing }),
];

/** Fades in and grows, slightly beyond the final size at first. */
export const popIn = (target: string, timing: Timing = {}): KeyDefinition[] => [
  grow(target, 0.5, 1, { ease: 'backOut', duration: 350, ...timing }),
  fade(target, 0, 1, { ...timing, duration: 150 }),
];

export const popOut = (target: string, timing: Timing = {}): KeyDefinition[] => [
  grow(target, 1, 0.5, { ease: 'backIn', duration: 250, ...timing }),
  fade(target, 1, 0, { duration: 250, ...timing }),
];

export const fadeIn = (target: string, timing: Timing = {}): KeyDefinition[] => [fade(target, 0, 1, { duration: 200, ...timing })];
export const fadeOut = (target: string, timing: Timing = {}): KeyDefinition[] => [fade(target, 1, 0, { duration: 200, ...timing })];

/** Moves children from a common point outwards to a circle, while they rotate and fade out. */
export function burst(targets: string[], radius: number, { at = 0, duration = 700, ...timing }: Timing = {}): KeyDefinition[] {
  return targets.flatMap((target, index) => {
    const angle = (index / targets.length) * 2 * Math.PI - Math.PI / 2;
    const way: Point = [Math.round(Math.cos(angle) * radius), Math.round(Math.sin(angle) * radius)];
    return [
      shift(target, way, { at, duration, ease: 'cubicOut', ...timing }),
      turn(target, 0, index % 2 ? 160 : -160, { at, duration, ease: 'cubicOut', ...timing }),
      set(target, 'alpha', 1, { at }),
      fade(target, 1, 0, { at: at + duration / 2, duration: duration / 2 }),
    ];
  });
}

function flatKeys(keys: Keys): KeyDefinition[] {
  return isList(keys) ? keys.flatMap(flatKeys) : [keys];
}

function isList(keys: Keys): keys is readonly Keys[] {
  return Array.isArray(keys);
}
