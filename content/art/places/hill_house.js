import * as T from 'three';
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js';
import { bush } from './plants.js';
import { ball, box, can, drawn, glossy, group, mesh, put, stuff } from './shapes.js';
import { umbrella } from './umbrella.js';

const tiles = (a, b, repeat) => drawn(512, (g, s) => {
  g.fillStyle = a;
  g.fillRect(0, 0, s, s);
  for (let y = 7; y >= 0; y--) {
    for (let x = -1; x < 9; x++) {
      const [px, py] = [((x + (y % 2) / 2) * s) / 8, ((y - 0.35) * s) / 8];
      g.fillStyle = (x * 3 + y * 5) % 4 ? a : b;
      g.strokeStyle = '#0000002e';
      g.lineWidth = 7;
      g.beginPath();
      g.roundRect(px, py, s / 8, (s / 8) * 1.35, [0, 0, s / 16, s / 16]);
      g.fill();
      g.stroke();
    }
  }
}, repeat);

/** A gabled roof over w by d; its ridge runs along x. */
function gable(w, h, d, [a, b] = ['#e8745c', '#f08a6c']) {
  const slope = Math.hypot(h, d / 2);
  const map = tiles(a, b, [w / 2.2, slope / 2.2]);
  const side = (way) => {
    const it = mesh(new RoundedBoxGeometry(w, 0.16, slope + 0.12, 3, 0.07), [0, 1, 2, 3, 4, 5].map((i) => (i === 2 ? stuff('#ffffff', { map }) : stuff(a))));
    it.position.set(0, h / 2, (way * d) / 4);
    it.rotation.x = way * Math.atan2(h, d / 2);
    return it;
  };
  return group(side(1), side(-1), box(stuff(b), 0, h + 0.06, 0, w + 0.06, 0.16, 0.22, 0.08));
}

const glow = new T.MeshStandardMaterial({ color: '#ffd070', emissive: '#ffa726', emissiveIntensity: 0.9, roughness: 0.4 });

function pane(x, y, z, w = 0.62, h = 0.86, round = false) {
  const frame = stuff('#fff7e8');
  return group(
    box(frame, x, y, z, w + 0.18, h + 0.18, 0.1, 0.05),
    box(glow, x, y, z + 0.05, w, h, 0.05, round ? w / 2 : 0.03),
    box(frame, x, y, z + 0.08, 0.06, h, 0.05, 0.02),
    box(frame, x, y, z + 0.08, w, 0.06, 0.05, 0.02),
    box(frame, x, y - h / 2 - 0.12, z + 0.08, w + 0.28, 0.1, 0.2, 0.04),
  );
}

/** Hill House: hall with the umbrella roof, a tower, two wings. */
export function house() {
  const wall = stuff('#fff0d2', { roughness: 0.95 });
  const warm = stuff('#ffdca6', { roughness: 0.95 });
  const stone = stuff('#c9b49a');
  const front = (w, h, x, y, z, material) => {
    const shape = new T.Shape([[-w / 2, 0], [w / 2, 0], [0, h]].map(([a, b]) => new T.Vector2(a, b)));
    return mesh(new T.ExtrudeGeometry(shape, { depth: 0.2, bevelEnabled: false }), material, x, y, z);
  };
  return group(
    // hall
    box(wall, 0, 1.7, 0, 3.6, 3.4, 2.8, 0.08),
    box(stone, 0, 0.14, 0, 3.8, 0.36, 3, 0.06),
    box(stuff('#fff8ea'), 0, 3.42, 0, 3.86, 0.2, 3.06, 0.08),
    put(umbrella({ colors: ['#7fd0cf', '#d9f6ee'], panels: 38, wide: 2.15, high: 1.7, shaft: 0.6 }), 0, 5.0, 0),
    can(warm, 0, 3.62, 0, 1.75, 1.75, 0.4),
    ball(glossy('#ffc933'), 0, 5.28, 0, 0.14),
    [-1.2, 0, 1.2].map((x) => pane(x, 2.55, 1.42, 0.62, 0.9)),
    [-1.2, 1.2].map((x) => pane(x, 1.05, 1.42, 0.62, 0.9)),
    // door
    box(stuff('#fff7e8'), 0, 0.92, 1.42, 0.98, 1.62, 0.14, 0.1),
    box(glossy('#e8604c'), 0, 0.88, 1.48, 0.76, 1.46, 0.1, 0.08),
    ball(glossy('#ffd15c'), 0.24, 0.84, 1.56, 0.055),
    box(glow, 0, 1.3, 1.53, 0.4, 0.32, 0.04, 0.06),
    put(umbrella({ wide: 0.85, high: 0.42, shaft: 0.1 }), 0, 2.02, 1.6),
    [0, 1, 2].map((i) => box(stone, 0, 0.22 - i * 0.1, 1.75 + i * 0.24, 1.3 + i * 0.26, 0.12, 0.4, 0.04)),
    // left wing
    box(warm, -2.75, 1.2, -0.1, 2.1, 2.4, 2.2, 0.08),
    put(gable(2.5, 1.15, 2.7), -2.75, 2.36, -0.1, { turn: Math.PI / 2 }),
    front(2.55, 1.12, -2.75, 2.34, 0.8, warm),
    [-3.2, -2.3].map((x) => pane(x, 1.25, 1.02, 0.5, 0.76)),
    pane(-2.75, 2.62, 1.04, 0.34, 0.36, true),
    box(stuff('#b5745a'), -3.4, 3.4, -0.6, 0.42, 1.2, 0.42, 0.05),
    box(stone, -3.4, 4.02, -0.6, 0.54, 0.14, 0.54, 0.05),
    // tower
    can(wall, 2.65, 2.3, 0, 0.95, 1.02, 4.6),
    can(stuff('#fff8ea'), 2.65, 4.62, 0, 1.08, 1.08, 0.16),
    mesh(new T.ConeGeometry(1.36, 1.75, 48), stuff('#ffffff', { map: tiles('#5fa6b8', '#74b8c6', [3, 1]) }), 2.65, 5.55, 0),
    ball(glossy('#ffc933'), 2.65, 6.46, 0, 0.11),
    pane(2.65, 3.75, 0.94, 0.48, 0.74, true),
    pane(2.65, 2.3, 0.97, 0.48, 0.74, true),
    pane(2.65, 0.95, 1.0, 0.48, 0.74, true),
    // bushes
    bush(['#6cba5c', '#84cd6c', '#59a552'], -1.7, 0.1, 1.9, 0.6),
    bush(['#6cba5c', '#84cd6c', '#59a552'], 1.65, 0.1, 1.9, 0.55, 14, 3),
    bush(['#6cba5c', '#84cd6c', '#59a552'], -3.7, 0.1, 1.3, 0.7, 14, 2),
    bush(['#6cba5c', '#84cd6c', '#59a552'], 3.6, 0.1, 1, 0.7, 14, 5),
  );
}
