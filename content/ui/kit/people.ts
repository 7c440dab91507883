import { colors } from './colors';
import { boxed } from './look';
import { type ComponentSource, component, loader } from './parts';

/** How far hair and arms may reach out of a frame: to the left, up, and to the right. */
export const reach = { left: 20, up: 30, right: 60 };

/** Somebody on a card, cut off where the card's table begins. Code puts them in. */
export function personFrame(width: number, height: number, scale: number, x = reach.left): ComponentSource {
  const { left, up, right } = reach;
  return component(
    [left + width + right, up + height],
    loader('loader_icon', [x, up, width / scale, 660], undefined, { scale: [scale, scale], pivot: [0, 0], untouchable: true }),
    { inner: true, clipped: true, open: true },
  );
}

/** The table before them, with what they want on it. */
export const cardTable = boxed({ radius: [7, 7, 22, 22], fill: colors.tray, shadows: [{ inset: true, y: 6, color: '#e0bd84' }] });
