import * as T from 'three';
import { CLOTHES } from '../people/clothes.js';
import { buildPiece } from '../people/people.js';
import { photograph as portrait } from '../people/studio.js';
import { ball, box, can, cloth, drawn, glossy, group, limb, mesh, photograph, put, strand, studio, stuff } from './shapes.js';

/** Cloth that hangs in folds from the height `top`. */
function drape(material, x, z, wide, top, folds) {
  const geometry = new T.PlaneGeometry(wide, top, folds * 14, 30).translate(0, top / 2, 0);
  const point = geometry.attributes.position;
  for (let i = 0; i < point.count; i++) point.setZ(i, 0.16 * Math.sin((point.getX(i) / wide) * folds * Math.PI * 2) * (1.1 - 0.3 * (point.getY(i) / top)));
  geometry.computeVertexNormals();
  return mesh(geometry, material, x, 0, z);
}

/** A piece of the wardrobe on the rail, as a picture that stands in the room. */
function hanging(wears, x, top, z) {
  const picture = portrait(buildPiece(wears), { scale: 300 }), map = new T.CanvasTexture(picture), [wide, high] = [picture.width / 125, picture.height / 125];
  map.colorSpace = T.SRGBColorSpace;
  return mesh(new T.PlaneGeometry(wide, high), stuff('#ffffff', { map, alphaTest: 0.5, roughness: 1 }), x, top - high / 2, z);
}

/** Mary's fitting room, behind the dressed heroine. Its horizon lies at `horizon` of `height`; `tall` is the height of the view that was composed. */
export function fittingRoom({ width, height, tall, horizon }) {
  const paper = drawn(512, (g, s) => {
    g.fillStyle = '#a9dcd0';
    g.fillRect(0, 0, s, s);
    g.fillStyle = '#b6e3d8';
    g.fillRect(0, 0, s / 2, s);
    for (const [x, y] of [[0.25, 0.25], [0.75, 0.75]]) {
      g.fillStyle = '#e9fbf4a0';
      g.beginPath();
      g.arc(x * s, y * s, s * 0.085, Math.PI, 0);
      for (const d of [0.057, 0, -0.057]) g.arc((x + d) * s, y * s, s * 0.0285, 0, Math.PI, true);
      g.fill();
      g.fillRect((x - 0.006) * s, y * s, s * 0.012, s * 0.08);
    }
  }, [7, 5]);
  const boards = drawn(1024, (g, s) => {
    for (let i = 0; i < 8; i++) {
      g.fillStyle = ['#e9a866', '#f0b473', '#e4a05c', '#edae6c'][i % 4];
      g.fillRect((i * s) / 8, 0, s / 8 + 1, s);
      g.fillStyle = '#9a5f2c50';
      g.fillRect((i * s) / 8, 0, 5, s);
      g.fillRect((i * s) / 8, ((i * 0.37) % 1) * s, s / 8, 5);
    }
  }, [2, 2.1]);
  const white = stuff('#fff7ea');
  const gold = glossy('#f5bf4f');
  const coral = cloth('#f07a64', { roughness: 1 });
  const floor = mesh(new T.PlaneGeometry(14, 18).rotateX(-Math.PI / 2), stuff('#ffffff', { map: boards, roughness: 0.75 }), 0, 0, 5);
  const rug = (r, color, y) => can(stuff(color, { roughness: 1 }), 0, y, 2.2, r, r, 0.04);
  const hung = [[804007, 2.75], [804041, 3.35], [804053, 4]].map(([cloth, x], i) => hanging(CLOTHES[cloth], x, 3.2, -2.5 + i * 0.05));
  const scene = new T.Scene();
  scene.environment = studio;
  scene.environmentIntensity = 0.55;
  scene.add(
    mesh(new T.PlaneGeometry(14, 11), stuff('#ffffff', { map: paper, roughness: 1 }), 0, 5.5, -3.6), floor,
    box(white, 0, 0.75, -3.5, 14, 1.5, 0.14, 0.03), box(white, 0, 1.54, -3.46, 14, 0.14, 0.26, 0.05), box(white, 0, 0.12, -3.42, 14, 0.26, 0.2, 0.04),
    ...[-3.9, -2.3, -0.75, 0.75, 2.3, 3.9].map((x) => box(stuff('#f6e8d2'), x, 0.82, -3.42, 1.2, 0.86, 0.06, 0.05)),
    rug(2.9, '#fff1d6', 0.03), rug(2.65, '#f28c7a', 0.05), rug(2.1, '#fff1d6', 0.07), rug(1.9, '#f7a594', 0.09),
    // looking glass
    put(group(
      ball(gold, 0, 3.5, 0, 1.08, 1.9, 0.1), ball(stuff('#dff3f7', { roughness: 0.12, metalness: 0.25 }), 0, 3.5, 0.05, 0.93, 1.74, 0.08), ball(gold, 0, 5.5, 0.05, 0.22),
      [-1, 1].map((d) => limb(gold, [[d * 1.05, 3.4, 0, 0.08], [d * 0.95, 1.4, 0.1, 0.09], [d * 1.1, 0.05, 0.3, 0.1]])),
    ), -2.05, 0, -2.9, { turn: 0.25, scale: 0.84 }),
    // clothes rail
    limb(gold, [[2.15, 3.35, -2.6, 0.06], [4.6, 3.35, -2.6, 0.06]]), limb(gold, [[2.2, 0, -2.6, 0.07], [2.2, 3.4, -2.6, 0.06]]), ball(gold, 2.2, 3.45, -2.6, 0.12), ...hung,
    drape(coral, -3.45, -1, 1.5, 10, 4), drape(coral, 3.45, -1, 1.5, 10, 4),
    // hat boxes, and the suitcase she keeps packed
    can(stuff('#8fc7e8'), 2.0, 0.24, 5, 0.52, 0.52, 0.44), can(stuff('#fff1d6'), 2.0, 0.48, 5, 0.57, 0.57, 0.13),
    can(stuff('#ffd15c'), 2.0, 0.7, 5, 0.38, 0.38, 0.34), can(stuff('#f28c7a'), 2.0, 0.88, 5, 0.43, 0.43, 0.12),
    put(group(
      box(stuff('#b5744a'), 0, 0.5, 0, 1.25, 0.9, 0.42, 0.1), [-0.36, 0.36].map((x) => box(stuff('#ffd9a0'), x, 0.5, 0, 0.1, 0.93, 0.45, 0.03)),
      strand(stuff('#7a4630'), [[-0.2, 0.94, 0, 0.05, 0.05], [0, 1.12, 0, 0.05, 0.05], [0.2, 0.94, 0, 0.05, 0.05]]),
    ), -1.95, 0, 5.2, { turn: 0.4, scale: 0.85 }),
  );
  const sun = new T.DirectionalLight(0xfff0d8, 2.1);
  sun.position.set(-5, 11, 12);
  sun.castShadow = true;
  sun.shadow.mapSize.set(4096, 4096);
  Object.assign(sun.shadow.camera, { left: -9, right: 9, top: 9, bottom: -9, near: 1, far: 40 });
  sun.shadow.normalBias = 0.03;
  sun.shadow.radius = 6;
  scene.add(sun);
  const camera = new T.PerspectiveCamera((Math.atan(Math.tan(Math.PI / 12) * (height / tall)) * 360) / Math.PI, width / height, 0.1, 100);
  camera.position.set(0, 4, 20);
  camera.setViewOffset(width, height, 0, height / 2 - horizon, width, height);
  return { 'fitting_room.webp': photograph(scene, camera, width, height) };
}
