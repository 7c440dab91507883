// Ampersand, the dog: his body is seen from the side, his face from the front.

import { headPart, pair, part } from './body.js';
import { head } from './face.js';
import { cloth, paint } from './light.js';
import { ball, mesh, ring, tube } from './shapes.js';

/** Joints of a dog: four legs, a tail, a head. */
export const measureDog = () => ({
  head: [0.2, 0.19], headX: 0.24, headY: 0.7, leg: 0.3, hips: 0.2,
  joints: {
    body: [0, 0.45], head: [0.2, 0.58], tail: [-0.36, 0.5],
    foreleg: [0.23, 0.36], farForeleg: [0.1, 0.36], hindleg: [-0.31, 0.36], farHindleg: [-0.24, 0.36],
  },
  parents: { head: 'body', tail: 'body', foreleg: 'body', farForeleg: 'body', hindleg: 'body', farHindleg: 'body' },
});

/** Balls of fur at [x, y, radius]. */
const fluff = (fur, z, ...places) => places.map(([x, y, r]) => mesh(ball(r, r * 0.92, r * 0.8), fur, x, y, z));

export function dog(b, { fur: furColour, ear, scarf, ...looks }, faceName) {
  const fur = cloth(furColour), far = cloth(furColour, { dusk: [0.5, 0.42, 0.46] }), silk = cloth(scarf);
  const leg = (name, stuff, z) => {
    const [x] = b.joints[name], toes = [-0.03, 0, 0.03].map((k) => mesh(ball(0.024, 0.026, 0.03), stuff, x + 0.034 + k, 0.038, z + 0.085));
    const bone = tube([[x, 0.38, z, 0.085], [x - 0.005, 0.2, z, 0.062], [x + 0.005, 0.07, z, 0.055]]);
    return part(name, name, mesh(bone, stuff), mesh(ball(0.074, 0.05, 0.075), stuff, x + 0.022, 0.05, z + 0.03), toes);
  };
  const ampersand = [
    [-0.33, 0.5, 0.055], [-0.47, 0.62, 0.06], [-0.5, 0.8, 0.056], [-0.4, 0.9, 0.054], [-0.31, 0.82, 0.052],
    [-0.38, 0.7, 0.05], [-0.52, 0.62, 0.05], [-0.62, 0.66, 0.046], [-0.64, 0.76, 0.02],
  ].map(([x, y, r], i) => [x, y, i * 0.018, r]);
  const ears = pair((s) => mesh(
    tube([[s * 0.62, 0.72, 0.1, 0.16], [s * 1.05, 0.55, 0.2, 0.26], [s * 1.2, 0.05, 0.25, 0.3], [s * 1.12, -0.42, 0.25, 0.14]],
      { flat: 0.45, ridges: 2 }),
    s < 0 ? fur : cloth(ear)));
  return [
    part('tail', 'tail', mesh(tube(ampersand, { ridges: 2, along: 90 }), fur)),
    leg('farForeleg', far, -0.05), leg('farHindleg', far, -0.05), leg('foreleg', fur, 0.06), leg('hindleg', fur, 0.06),
    part('torso', 'body', mesh(ball(0.36, 0.2, 0.2), fur, -0.05, 0.45),
      fluff(fur, 0.02, [-0.33, 0.47, 0.14], [-0.24, 0.56, 0.13], [-0.1, 0.6, 0.13], [0.04, 0.6, 0.13], [0.2, 0.52, 0.16],
        [0.24, 0.4, 0.13], [0.1, 0.34, 0.11], [-0.04, 0.33, 0.1], [-0.17, 0.33, 0.11], [-0.3, 0.37, 0.12]),
      fluff(fur, 0.11, [-0.2, 0.45, 0.12], [-0.02, 0.47, 0.13], [0.14, 0.44, 0.12])),
    part('scarf', 'head', mesh(ring(0.13, 0.04, 0.9), silk, 0.22, 0.53, 0.02, 0.12), mesh(ball(0.034), silk, 0.285, 0.485, 0.2),
      mesh(ball(0.04, 0.075, 0.014), silk, 0.24, 0.4, 0.2, -0.4), mesh(ball(0.04, 0.075, 0.014), silk, 0.33, 0.42, 0.2, 0.4)),
    headPart('head', skullOf(fur)),
    ...head({ skin: furColour, ...looks }, faceName).filter(({ name }) => !['head', 'nose'].includes(name)),
    headPart('hair', ears),
  ];
}

const skullOf = (fur) => [
  mesh(ball(1, 0.95, 0.9), fur),
  ...fluff(fur, 0.1, [-0.86, -0.4, 0.34], [0.86, -0.4, 0.34], [-0.6, -0.72, 0.32], [0.6, -0.72, 0.32], [0, -0.86, 0.34],
    [-0.25, 0.88, 0.24], [0.05, 0.98, 0.25], [0.32, 0.86, 0.22]),
  ...pair((s) => mesh(ball(0.36, 0.28, 0.3), cloth('#fffaf0'), s * 0.17, -0.42, 0.82)),
  mesh(ball(0.2, 0.15, 0.14), paint('#3a2a2a', { gloss: 0.9 }), 0, -0.24, 1.12),
];
