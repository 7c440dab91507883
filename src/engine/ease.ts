/** Maps the share of the time that has passed (0 to 1) to the share of the movement that is done. */
export type Ease = (t: number) => number;

const { PI, cos, sin, sqrt } = Math;
const power =
  (exponent: number): Ease =>
  (t) =>
    t ** exponent;
const out =
  (ease: Ease): Ease =>
  (t) =>
    1 - ease(1 - t);
const inOut =
  (ease: Ease): Ease =>
  (t) =>
    t < 0.5 ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;

const sine: Ease = (t) => 1 - cos((t * PI) / 2);
const circle: Ease = (t) => 1 - sqrt(1 - t * t);
const expo: Ease = (t) => (t <= 0 ? 0 : 2 ** (10 * t - 10));
const back: Ease = (t) => t * t * (2.70158 * t - 1.70158);
const elastic: Ease = (t) => (t <= 0 ? 0 : t >= 1 ? 1 : -(2 ** (10 * t - 10)) * sin((t * 10 - 10.75) * ((2 * PI) / 3)));
const bounceOut: Ease = (t) => {
  if (t < 1 / 2.75) return 7.5625 * t * t;
  if (t < 2 / 2.75) return 7.5625 * (t - 1.5 / 2.75) ** 2 + 0.75;
  if (t < 2.5 / 2.75) return 7.5625 * (t - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (t - 2.625 / 2.75) ** 2 + 0.984375;
};
const bounce = out(bounceOut);

export const ease = {
  linear: (t: number) => t,
  quadIn: power(2),
  quadOut: out(power(2)),
  quadInOut: inOut(power(2)),
  cubicIn: power(3),
  cubicOut: out(power(3)),
  cubicInOut: inOut(power(3)),
  quartIn: power(4),
  quartOut: out(power(4)),
  quartInOut: inOut(power(4)),
  quintIn: power(5),
  quintOut: out(power(5)),
  quintInOut: inOut(power(5)),
  sineIn: sine,
  sineOut: out(sine),
  sineInOut: inOut(sine),
  circIn: circle,
  circOut: out(circle),
  circInOut: inOut(circle),
  expoIn: expo,
  expoOut: out(expo),
  expoInOut: inOut(expo),
  backIn: back,
  backOut: out(back),
  backInOut: inOut(back),
  elasticIn: elastic,
  elasticOut: out(elastic),
  elasticInOut: inOut(elastic),
  bounceIn: bounce,
  bounceOut,
  bounceInOut: inOut(bounce),
} satisfies Record<string, Ease>;

export type EaseName = keyof typeof ease;
