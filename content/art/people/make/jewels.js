// Jewellery, gloves and wings.
import * as T from 'three';
import { along, hand, headPart, limb, outline, pair, part, SIDES, turnOf } from './body.js';
import { charm } from './charms.js';
import { frontOf } from './layer.js';
import { brass, cloth, paint } from './light.js';
import { ball, box, group, hoop, mesh, ring, tube } from './shapes.js';

const gem = (colour) => paint(colour, { gloss: 0.9 });
const metal = (colour) => paint(colour, { metal: 1, gloss: 0.6 });

export function star(size, material, x, y, z = 0) {
  const corner = (_, i) => new T.Vector2(0, i % 2 ? size / 2 : size).rotateAround(new T.Vector2(), i * Math.PI / 5);
  const bevel = { depth: size * 0.12, bevelSize: size * 0.16, bevelThickness: size * 0.16, bevelSegments: 4 };
  return mesh(new T.ExtrudeGeometry(new T.Shape(Array.from({ length: 10 }, corner)), bevel), material, x, y, z);
}

export function flower(colour, x, y, z, size) {
  const petals = Array.from({ length: 5 }, (_, i) => i * 1.257 + 0.3).map((a) =>
    mesh(ball(size * 0.46, size * 0.46, size * 0.2), cloth(colour), Math.cos(a) * size / 2, Math.sin(a) * size / 2));
  return group([...petals, mesh(ball(size * 0.3, size * 0.3, size * 0.26), cloth('#ffd15c'), 0, 0, size * 0.1)], x, y, z);
}

/** Each earring hangs from (0, 0), in head units. */
const EARRINGS = {
  bead: (colour) => [mesh(ball(0.075), gem(colour), 0, -0.09)],
  cube: (colour) => [mesh(box(0.12, 0.12, 0.12, 0.02), paint(colour), 0, -0.12, 0, 0.2)],
  tassel: (colour) => [mesh(ball(0.035), gem(colour), 0, -0.07), mesh(tube([[0, -0.08, 0, 0.03], [0, -0.2, 0, 0.05], [0, -0.34, 0, 0.055]], { ridges: 4, cut: true }), cloth(colour))],
  drop: (colour) => [mesh(tube([[0, -0.02, 0, 0.01], [0, -0.14, 0, 0.05], [0, -0.24, 0, 0.075]]), gem(colour))],
  star: (colour) => [star(0.11, paint(colour, { gloss: 0.6 }), 0, -0.14)],
  daisy: (colour) => [flower(colour, 0, -0.1, 0, 0.14)],
  lemon: (colour) => [
    mesh(ball(0.08, 0.11, 0.08), gem(colour), 0, -0.16),
    mesh(ball(0.02, 0.03, 0.02), gem(colour), 0, -0.28),
    mesh(ball(0.05, 0.022, 0.02), cloth('#6db36a'), 0.04, -0.05, 0, 0.5),
  ],
  anchor: (colour) => [
    mesh(tube([[0, -0.04, 0, 0.02], [0, -0.26, 0, 0.02]]), metal(colour)),
    mesh(tube([[-0.11, -0.17, 0, 0.01], [-0.07, -0.26, 0, 0.022], [0, -0.29, 0, 0.024], [0.07, -0.26, 0, 0.022], [0.11, -0.17, 0, 0.01]]),
      metal(colour)),
    mesh(box(0.13, 0.03, 0.03), metal(colour), 0, -0.1),
  ],
  umbrella: (colour) => [
    mesh(new T.SphereGeometry(0.13, 24, 12, 0, 7, 0, 1.57), paint(colour, { gloss: 0.3 }), 0, -0.18),
    mesh(tube([[0, -0.1, 0, 0.014], [0, -0.32, 0, 0.014], [0.04, -0.35, 0, 0.012]]), brass()),
  ],
};

/** Each earring is a part of its own, so that it can swing. */
export const earrings = (b, { kind, colour, charm: code, size = 0.3 }) => SIDES.map(([side, s]) =>
  headPart(`earring${side}`, [group([mesh(ball(0.035), brass()), ...(code ? [charm(code, size, 0, -0.02 - size / 2)] : EARRINGS[kind](colour))], s * 0.99, -0.3, 0.5)], [s * 0.99, -0.3]));

export const bracelets = (b, { colour }) => SIDES.map(([side]) => {
  const wrist = `hand${side}`, arm = `foreArm${side}`;
  return part(`bracelet${side}`, wrist, mesh(ring(b.limb * 0.86, 0.009), metal(colour), ...along(b, wrist, arm, 0.08), turnOf(b, arm, wrist)));
});

/** Gloves up to the elbow. */
export const gloves = (b, { colour }) => SIDES.flatMap(([side]) => [
  part(`glove${side}`, `hand${side}`, hand(b, side, cloth(colour), b.hand * 1.08)),
  part(`armlet${side}`, `foreArm${side}`, mesh(limb(b, `foreArm${side}`, `hand${side}`, b.limb * 1.02, b.limb * 0.82), cloth(colour))),
]);

/** Wings of silk and wire; each side has two leaves: [angle, length, width]. */
export const wings = (b, { colour, edge }) => [part('back', 'body',
  pair((s) => [[0.9, 0.58, 0.29], [2, 0.44, 0.22]].map(([angle, long, wide]) => {
  const leaf = (grow) => tube([[0, 0], [0.3, 0.62], [0.72, 1], [1.15, 0.3]].map(([y, w]) => [0, long * y, 0, wide * w * grow]), { flat: 0.05 });
  return group([mesh(leaf(1.08), cloth(edge)), mesh(leaf(1), cloth(colour), 0, 0, 0.01)], s * 0.05, b.top - 0.1, -0.1, -s * angle);
})))];

/** Each pendant hangs from (0, 0). */
const PENDANTS = {
  thimble: () => [mesh(tube([[0, -0.012, 0, 0.013], [0, -0.04, 0, 0.017]], { cut: true }), paint('#c9ced6', { metal: 1, gloss: 0.6 }))],
  star: (colour) => [star(0.03, paint(colour, { gloss: 0.6 }), 0, -0.022)],
  key: () => [
    mesh(hoop(0.012, 0.004), brass(), 0, -0.014),
    mesh(tube([[0, -0.026, 0, 0.004], [0, -0.07, 0, 0.004]]), brass()),
    mesh(box(0.014, 0.012, 0.005, 0.002), brass(), 0.008, -0.064),
  ],
  whistle: () => [
    mesh(ball(0.017), brass(), 0, -0.02),
    mesh(tube([[0, -0.012, 0, 0.008], [0.038, -0.012, 0, 0.008]]), brass()),
    mesh(ball(0.005), paint('#4a3322'), 0, -0.02, 0.016),
  ],
};

/** Beads, or a chain with a pendant; `low` is how far it hangs down. */
export function necklace(b, { colour = '#e8b94a', beads, pendant, pendantColour, charm: code, size = 0.075, low = 0.085 }) {
  const front = frontOf(outline(b, b.top + 0.02, b.middle, 0.02), b.depth);
  const places = Array.from({ length: 13 }, (_, i) => {
    const a = (i - 6) * 0.25, x = Math.sin(a) * b.limb * 1.44, y = b.top + 0.012 - low * Math.cos(a) ** 2;
    return [x, y, Math.max(front(x, Math.min(y, b.top - 0.012)), b.limb * 0.8) + 0.006];
  });
  const string = beads
    ? places.map((place, i) => mesh(ball(0.0125), gem(beads[i % beads.length]), ...place))
    : mesh(tube(places.map((place) => [...place, 0.004])), metal(colour));
  const [x, y, z] = places[6], hanging = pendant ? PENDANTS[pendant](pendantColour) : code ? [charm(code, size, 0, -size * 0.42, 0.02)] : undefined;
  return [part('necklace', 'body', string, hanging ? group(hanging, x, y, z) : [])];
}
