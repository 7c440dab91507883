import {
  component,
  confetti,
  decor,
  drawn,
  type Fill,
  grow,
  type Layer,
  type Look,
  picture,
  screen,
  stretched,
  transition,
  turn,
} from '../kit';

/* What rewards stand before: the evening, an umbrella that opens, fireworks and confetti. */

const [width, height] = screen;

/** The top lets the currencies shine through, and darkens step by step. */
const dusk = Array.from({ length: 12 }, (_, step): Layer => {
  const alpha = Math.round(0x98 + ((0xff - 0x98) * step) / 11).toString(16);
  return { kind: 'box', area: [0, step ? 38 + step * 2 : 0, 8, step ? 2 : 40], fill: `#33205c${alpha}` };
});
const evening: Look = {
  size: [8, 400],
  scale: 1,
  painted: true,
  layers: [
    ...dusk,
    { kind: 'box', area: [0, 62, 8, 138], fill: ['#33205c', '#6a2a6a'] },
    { kind: 'box', area: [0, 200, 8, 200], fill: ['#6a2a6a', '#2d1a4a'] },
  ],
};

const panels = 16;
const reach = 46;
/** A point of the umbrella, seen from above. */
const rim = (panel: number, far: number): string => {
  const angle = (panel / panels) * 2 * Math.PI;
  return `${(50 + Math.sin(angle) * far).toFixed(2)} ${(50 - Math.cos(angle) * far).toFixed(2)}`;
};
const cloth: Fill = {
  middle: [50, 50],
  radius: reach,
  stops: [
    [0, '#ffd9a0'],
    [0.45, '#f0708a'],
    [1, '#8f3a8c'],
  ],
};
const light: Fill = {
  middle: [50, 50],
  radius: 33,
  stops: [
    [0, '#fff3cfd8'],
    [0.35, '#fff3cf88'],
    [1, '#fff3cf00'],
  ],
};
const numbers = Array.from({ length: panels }, (_, index) => index);
const umbrella = (): Look => ({
  ...drawn([
    ...numbers.flatMap((panel): Layer[] => {
      const path = `M50 50L${rim(panel - 0.5, reach)}Q${rim(panel, reach * 0.9)} ${rim(panel + 0.5, reach)}Z`;
      return [{ kind: 'path', path, fill: cloth }, ...(panel % 2 ? [{ kind: 'path', path, fill: '#ffffff2e' } as const] : [])];
    }),
    ...numbers.map((panel): Layer => ({ kind: 'path', path: `M${rim(panel + 0.5, reach)}l0 0.01`, line: [1.4, '#ffd15c'] })),
    { kind: 'box', area: [17, 17, 66, 66], radius: 33, fill: light },
  ])(700, 700),
  painted: true,
  scale: 1.2,
});

export const RewardBackdrop = component(
  screen,
  [
    stretched(decor([-200, -120, width + 400, height + 420], evening)),
    picture('img_umbrella', [-237, 52, 1300, 1300], umbrella, { pin: { centerX: true, centerY: true } }),
    confetti(),
    transition('open', [
      grow('img_umbrella', 0.15, 1, { duration: 700, ease: 'backOut' }),
      turn('img_umbrella', -110, 0, { duration: 900, ease: 'cubicOut' }),
    ]),
  ],
  { inner: true, open: true },
);

/** Dots on their way out, falling a little. */
const sparks: Layer[] = Array.from({ length: 20 }, (_, ray) => ray).flatMap((ray) =>
  [3, 4, 5, 6, 7, 8].map((step): Layer => {
    const angle = (ray / 20) * 2 * Math.PI;
    const far = (44 * step * (ray % 2 ? 0.88 : 1.06)) / 9;
    const [x, y] = [50 + Math.cos(angle) * far, 49 + Math.sin(angle) * far + step * step * 0.05];
    return { kind: 'path', path: `M${x.toFixed(2)} ${y.toFixed(2)}l0 0.01`, line: [0.5 + step * 0.16, '#ffffff'] };
  }),
);

/** A firework, to be coloured. */
export const firework = (): Look => ({ ...drawn(sparks)(400, 400), painted: true, scale: 1.2 });
