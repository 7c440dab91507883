import { always, type Effect } from './effect';
import { between, dice, during, fade, type Part, swell, through } from './motions';
import { rim } from './pictures';

const { cos, PI, sin } = Math;
const many = 38;

/** Times are shares of the duration. From `opens` on, all panes fold away at once. */
interface Course {
  duration: number;
  opens: number;
}

const comes = (share: number): number => fade(share, 0.04, 0.05);

/** A pane of the roof. It turns with the ring and then folds outwards. */
function pane(index: number, { opens }: Course): Part {
  const fold = through([opens, 1], [opens + 0.13, -0.34], [opens + 0.17, -0.28]);
  return {
    picture: index % 2 ? 'paneSky' : 'paneMilk',
    at: (share) => {
      const turn = (360 / many) * (index + 4 * during(opens - 0.15, opens, share));
      const angle = (turn * PI) / 180;
      return { x: -rim * sin(angle), y: rim * cos(angle), turn, high: fold(share), alpha: comes(share) };
    },
  };
}

/** One of the 38 stars, one for each guest who turned the ring. */
function star(index: number, { opens }: Course): Part {
  const [angle, far] = [index * 2.39996, 0.88 * rim * ((index + 0.5) / many) ** 0.5];
  const [start, twinkles] = [between(opens + 0.06, opens + 0.24, dice(index)), 3 + Math.floor(4 * dice(index, 1))];
  return {
    picture: index % 3 ? 'glint' : 'starGold',
    at: (share) => ({
      x: far * cos(angle),
      y: far * sin(angle),
      turn: 20 * dice(index, 2),
      size: (0.42 + 0.34 * dice(index, 3)) * (0.8 + 0.3 * sin(twinkles * share * 2 * PI)) * during(start, start + 0.05, share),
      alpha: comes(share),
    }),
  };
}

const [falls, fallen] = [0.7, 0.76];
const fallingStar: Part = {
  picture: 'glint',
  at: (share) => {
    const life = Math.min(1, Math.max(0, (share - falls) / (fallen - falls)));
    return { x: between(-110, 90, life), y: between(-120, -20, life), size: 0.8, alpha: swell(life) };
  },
};

const roof = (course: Course): Effect =>
  always(
    course.duration,
    [{ picture: 'night', at: (share) => ({ alpha: comes(share) }) }],
    Array.from({ length: many }, (_, index) => star(index, course)),
    [fallingStar],
    Array.from({ length: many }, (_, index) => pane(index, course)),
  );

/** The roof of the Great Hall, seen from below: thirty-eight panes open and show the stars. */
export const openingRoof = roof({ duration: 14_000, opens: 0.18 });
/** The roof after it has opened. */
export const openRoof = roof({ duration: 9000, opens: -0.3 });
