// Heads and their expressions, in head units: the skull is about a ball of radius 1, and the middle of the eyes is at (±0.385, -0.1).
import * as T from 'three';
import { headPart, SIDES } from './body.js';
import { paint, skinPaint } from './light.js';
import { picture } from './patterns.js';
import { ball, mesh, surface, tube } from './shapes.js';

/** Returns half the width of the skull at height y. The cheeks are full, and a larger `jaw` makes the chin squarer. */
const girth = (y, jaw) => {
  const cheeks = 1 + 0.06 * Math.exp(-(((y + 0.35) / 0.3) ** 2));
  return cheeks * Math.sqrt(Math.max(1 - Math.abs(y) ** (y < 0 ? jaw : 2), 0));
};

/** Returns the depth of the face at (x, y). */
export const front = (x, y, jaw = 2) => 0.92 * Math.sqrt(Math.max(girth(Math.max(-1, Math.min(1, y)), jaw) ** 2 - x * x, 0));

export const skull = (jaw = 2) => surface((u, v) => {
  const a = (u - 0.5) * 2 * Math.PI, y = Math.cos(v * Math.PI), r = girth(y, jaw);
  return [Math.sin(a) * r, y, Math.cos(a) * r * 0.92];
}, 64, 48);

/**
 * The expressions; `half` and `shut` are for blinking. `lids`: how far the upper and the lower lid are open. `look`: direction of the eyes.
 * `iris`: its size. `brows`: lift and tilt (inner ends up) of the left and the right brow.
 */
export const FACES = {
  normal: { lids: [1, 1], look: [0, 0], brows: [[0, 0], [0, 0]], mouth: 'smile' },
  happy: { lids: [1, 0.62], look: [0, 0.02], brows: [[0.06, 0.05], [0.06, 0.05]], mouth: 'laugh' },
  think: { lids: [0.86, 0.9], look: [0.045, 0.06], brows: [[-0.01, -0.04], [0.1, 0.08]], mouth: 'aside' },
  surprise: { lids: [1.16, 1.1], look: [0, 0], iris: 0.82, brows: [[0.16, 0.06], [0.16, 0.06]], mouth: 'oh' },
  proud: { lids: [0.42, 0.95], look: [0, -0.02], brows: [[0.09, -0.06], [0.09, -0.06]], mouth: 'smirk' },
  expect: { lids: [1.08, 1], look: [0, 0.03], iris: 1.1, brows: [[0.1, 0.12], [0.1, 0.12]], mouth: 'ask' },
  half: { lids: [0.4, 0.85], look: [0, 0], brows: [[0.01, 0], [0.01, 0]], mouth: 'smile' },
  shut: { lids: [0, 0], look: [0, 0], brows: [[0.03, 0.04], [0.03, 0.04]], mouth: 'line' },
};

const NOSES = { // half width, half height, half depth, and y
  button: [0.085, 0.065, 0.07, -0.28], round: [0.14, 0.12, 0.13, -0.29], long: [0.1, 0.17, 0.16, -0.27], broad: [0.17, 0.12, 0.12, -0.29],
};

/** A head with ears, nose and cheeks. Everything that changes or turns is a part of its own. */
export function head(recipe, faceName) {
  const { skin, jaw = 2, eyes, brow, lip = '#a63f42', smile = 'smile', mouthY = -0.55 } = recipe, face = FACES[faceName];
  const brows = SIDES.map(([side, s], i) => {
    const [lift, tilt] = face.brows[i], thick = brow.thick ?? 0.035;
    const at = (x, y, r) => [s * x, 0.24 + lift + y, front(x, 0.24 + lift + y) + 0.03, r];
    const hairs = tube([at(0.25, tilt * 0.5 - 0.01, thick * 0.8), at(0.4, 0.035, thick), at(0.56, -tilt * 0.5 - 0.03, thick * 0.45)],
      { flat: 0.6 });
    return headPart(`brow${side}`, [mesh(hairs, paint(brow.colour, { strands: 3 }))]);
  });
  const eyeParts = SIDES.map(([side, s]) =>
    headPart(`eye${side}`, [painted([s * 0.4 - 0.35, -0.5, s * 0.4 + 0.35, 0.3], (pen) => paintEye(pen, s, face, eyes))]));
  return [
    headPart('head', [mesh(skull(jaw), skinPaint(skin)), ...earsOf(recipe)]),
    headPart('nose', middleOf(recipe)),
    headPart('mouth', [painted([-0.3, mouthY - 0.3, 0.3, mouthY + 0.2], (pen) => {
      pen.translate(0, mouthY);
      paintMouth(pen, face.mouth === 'smile' ? smile : face.mouth, lip);
    })]),
    ...eyeParts, ...brows,
  ];
}

const warmed = (skin) => skinPaint(new T.Color(skin).lerp(new T.Color('#ff8a70'), 0.2));

/** Nose and cheeks. They move with the eyes when the head turns. */
function middleOf({ skin, nose = 'button', ...cheeks }) {
  const [width, height, depth, y] = NOSES[nose];
  return [
    mesh(ball(width, height, depth), warmed(skin), 0, y, front(0, y) + depth * 0.3),
    painted([-0.95, -0.75, 0.95, 0.05], (pen) => SIDES.forEach(([, s]) => paintCheek(pen, s, cheeks))),
  ];
}

function earsOf({ skin, ears = 1, pointed }) {
  const flesh = skinPaint(skin), warm = warmed(skin);
  return SIDES.flatMap(([, s]) => (pointed ? [
    mesh(tube([[s * 0.9, -0.16, 0, 0.13], [s * 1.12, -0.04, 0, 0.14], [s * 1.4, 0.2, -0.05, 0.08], [s * 1.62, 0.44, -0.08, 0.01]],
      { flat: 0.5 }), flesh),
    mesh(tube([[s * 1, -0.12, 0.06, 0.05], [s * 1.16, 0, 0.06, 0.07], [s * 1.4, 0.2, 0, 0.03]], { flat: 0.5 }), warm),
  ] : [
    mesh(ball(0.14 * ears, 0.2 * ears, 0.09), flesh, s * (0.93 + 0.06 * ears), -0.14, -0.05, -s * 0.2),
    mesh(ball(0.075 * ears, 0.12 * ears, 0.05), warm, s * (0.945 + 0.07 * ears), -0.14, 0.02, -s * 0.2),
  ]));
}

/** A picture that is painted on the face. The pen uses head units, y up. */
function painted([left, bottom, right, top], draw) {
  const scale = 640, canvas = document.createElement('canvas');
  canvas.width = (right - left) * scale;
  canvas.height = (top - bottom) * scale;
  const pen = canvas.getContext('2d');
  pen.setTransform(scale, 0, 0, -scale, -left * scale, top * scale);
  pen.lineCap = pen.lineJoin = 'round';
  draw(pen);
  const skin = surface((u, v) => {
    const x = left + u * (right - left), y = bottom + v * (top - bottom);
    return [x, y, front(x, y) + 0.08];
  }, 24, 24);
  return mesh(skin, paint(picture(canvas), { unlit: 1 }));
}

const oval = (pen, colour, x, y, width, height = width) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, width, height, 0, 0, 7);
  pen.fill();
};
const stroke = (pen, colour, width, [x, y], ...way) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  pen.moveTo(x, y);
  pen.quadraticCurveTo(...way.flat());
  pen.stroke();
};
/** Paints a colour that fades out at the distance `r` from (x, y), in all directions or only downwards. */
const fade = (pen, colour, strength, x, y, r, down = false) => {
  const light = down ? pen.createLinearGradient(x, y, x, y - r) : pen.createRadialGradient(x, y, 0, x, y, r);
  light.addColorStop(0, colour + strength);
  light.addColorStop(1, `${colour}00`);
  pen.fillStyle = light;
  pen.fillRect(x - r * 2, y - r * 2, r * 4, r * 4);
};

const FRECKLES = [[0.46, -0.33], [0.56, -0.39], [0.64, -0.31], [0.5, -0.43], [0.7, -0.4]];
const LAUGHING_LINES = [
  [[0.2, -0.33], [0.31, -0.4], [0.32, -0.52]], [[0.6, -0.06], [0.66, -0.03], [0.7, 0.01]], [[0.6, -0.13], [0.67, -0.13], [0.72, -0.12]],
];

function paintCheek(pen, s, { blush = '#ff7f78', freckles, age = 0 }) {
  fade(pen, blush, '90', s * 0.62, -0.38, 0.24);
  for (const line of LAUGHING_LINES.slice(0, age && age + 1)) stroke(pen, '#a8482e55', 0.022, ...line.map(([x, y]) => [s * x, y]));
  if (freckles) for (const [x, y] of FRECKLES) oval(pen, '#b8623f99', s * x, y, 0.018);
}

function paintEye(pen, s, { lids, look, iris = 1 }, { colour, size = 1, lashes = 0 }) {
  const w = 0.155 * size, top = 0.205 * size * lids[0], bottom = 0.195 * size * lids[1], lash = '#3d2019';
  pen.save();
  pen.translate(s * 0.385, -0.1);
  if (top === 0) {
    stroke(pen, lash, 0.042, [-w, -0.02], [0, -0.13], [w, -0.02]);
    for (let i = 0; i < lashes; i++) {
      const x = w * (1 - i * 0.3), y = -0.025 - i * 0.022;
      stroke(pen, lash, 0.03, [s * x, y], [s * (x + w * 0.15), y - 0.025], [s * (x + w * 0.3), y - 0.06]);
    }
    pen.restore();
    return;
  }
  const arc = (height, from, to, end = 0) => pen.bezierCurveTo(from, height * 1.33, to, height * 1.33, to, end);
  pen.save();
  pen.beginPath();
  pen.moveTo(-w, 0);
  arc(top, -w, w);
  arc(-bottom, w, -w);
  pen.clip();
  pen.fillStyle = '#fffaf5';
  pen.fillRect(-1, -1, 2, 2);
  const x = look[0] - s * 0.012, y = look[1], r = 0.13 * size * iris;
  const ring = new Path2D();
  ring.ellipse(x, y, r, r * 1.3, 0, 0, 7);
  pen.save();
  pen.clip(ring);
  pen.fillStyle = colour;
  pen.fillRect(-1, -1, 2, 2);
  fade(pen, '#2a1410', 'ee', x, y + r * 1.3, r * 1.5, true);
  fade(pen, '#ffe2b0', '88', x, y - r * 0.75, r * 0.8);
  pen.restore();
  pen.strokeStyle = '#2a1410aa';
  pen.lineWidth = 0.022;
  pen.stroke(ring);
  oval(pen, '#1c0d0b', x, y + 0.005, r * 0.52, r * 0.7);
  fade(pen, '#5a2a3a', '88', 0, top, 0.13, true);          // the lid's shadow
  oval(pen, '#fff', x - r * 0.36, y + r * 0.52, r * 0.33, r * 0.4);
  oval(pen, '#fff', x + r * 0.38, y - r * 0.62, r * 0.16, r * 0.18);
  pen.restore();

  const thick = 0.036 + 0.012 * Math.min(lashes, 1);
  pen.fillStyle = lash;
  pen.beginPath();
  pen.moveTo(-w * 1.03, -0.012);
  arc(top, -w * 1.03, w * 1.03);
  arc(top + thick, w * 1.1, -w * 1.03, -0.012);
  pen.fill();
  for (let i = 0; i < lashes; i++) {
    const a = 0.35 + i * 0.42, ex = Math.cos(a) * w, ey = Math.sin(a) * (top + 0.015);
    stroke(pen, lash, 0.034, [s * ex, ey], [s * (ex + 0.035), ey + 0.01], [s * (ex + 0.062 - i * 0.012), ey + 0.05]);
  }
  pen.restore();
}

/** Closed mouths are a line through three points, open ones are [half width, upper edge, lower edge]. */
const CLOSED = {
  smile: [[-0.13, 0.02], [0, -0.11], [0.13, 0.02]], aside: [[0, -0.02], [0.08, 0.015], [0.15, -0.005]],
  smirk: [[-0.12, -0.015], [0.06, -0.085], [0.15, 0.05]], line: [[-0.085, -0.01], [0, -0.035], [0.085, -0.01]],
};
const OPEN = { laugh: [0.2, 0.035, -0.19], grin: [0.21, 0.05, -0.12], ask: [0.085, 0.02, -0.085], oh: [0.07, 0.075, -0.09] };

function paintMouth(pen, kind, lip) {
  if (CLOSED[kind]) return stroke(pen, lip, 0.034, ...CLOSED[kind]);
  const [w, top, bottom] = OPEN[kind], round = kind === 'oh', corner = round ? 0 : top, lips = new Path2D();
  lips.moveTo(-w, corner);
  if (round) lips.bezierCurveTo(-w, top * 1.33, w, top * 1.33, w, 0);
  else lips.quadraticCurveTo(0, -0.012, w, top);
  lips.bezierCurveTo(w * 0.95, bottom * 1.33, -w * 0.95, bottom * 1.33, -w, corner);
  lips.closePath();
  pen.save();
  pen.clip(lips);
  pen.fillStyle = '#7c2230';
  pen.fillRect(-1, -1, 2, 2);
  oval(pen, '#f0787a', 0, bottom * 1.02, w * 0.62, -bottom * 0.5);
  if (!round) oval(pen, '#fff', 0, top + 0.015, w, -bottom * 0.36);
  pen.restore();
  pen.strokeStyle = lip;
  pen.lineWidth = 0.026;
  pen.stroke(lips);
}
