/** The valley: the way up to Hill House, where the game begins, and the soft hills behind the workbench. */
import * as T from 'three';
import { wardrobe } from '../people/clothes.js';
import { buildPerson, pose } from '../people/people.js';
import { frameOf, photograph as portrait } from '../people/studio.js';
import { house } from './hill_house.js';
import { tree } from './plants.js';
import { ball, box, glossy, group, mesh, photograph, put, studio, stuff, surface } from './shapes.js';
import { umbrella } from './umbrella.js';

const bump = (at, wide) => Math.exp(-(at / wide) * (at / wide));
const rise = (x, z) => 1.55 * bump(x, 8) * bump(z + 10.5, 5.5) - 0.04 * Math.max(0, z);
const way = (z) => 0.1 - 1.3 * bump(z - 3.6, 4.4) + 0.75 * bump(z + 3.4, 2.6);
const chance = (i) => Math.abs(Math.sin(i * 12.9898) * 43758.5453) % 1;

function grass() {
  const ground = new T.PlaneGeometry(60, 44, 160, 160).rotateX(-Math.PI / 2).translate(0, 0, -8), point = ground.attributes.position, tint = [];
  for (let i = 0; i < point.count; i++) {
    const [x, z] = [point.getX(i), point.getZ(i)];
    point.setY(i, rise(x, z));
    const c = new T.Color('#a3d873').lerp(new T.Color('#7cc463'), 0.5 + 0.5 * Math.sin(x * 0.7 + z * 0.9));
    tint.push(c.r, c.g, c.b);
  }
  ground.setAttribute('color', new T.Float32BufferAttribute(tint, 3));
  ground.computeVertexNormals();
  return mesh(ground, stuff('#ffffff', { vertexColors: true, roughness: 1 }));
}

function lane() {
  const position = [], index = [];
  for (let i = 0; i <= 140; i++) {
    const z = 12 - (i / 140) * 20.4, half = 0.6 + 0.04 * Math.sin(i * 0.35) + 0.03 * Math.max(0, z);
    for (let s = 0; s <= 6; s++) {
      const x = way(z) + (s / 3 - 1) * half;
      position.push(x, rise(x, z) + 0.035 - 0.03 * (s / 3 - 1) ** 4, z);
      if (i === 140 || s === 6) continue;
      const a = i * 7 + s;
      index.push(a, a + 1, a + 7, a + 1, a + 8, a + 7);
    }
  }
  return surface(stuff('#f7dfae', { roughness: 1 }), position, index);
}

const post = (x, z) => group(
  box(stuff('#d9c3a3'), x, rise(x, z) + 0.55, z, 0.46, 1.2, 0.46, 0.07),
  box(stuff('#f2e2c6'), x, rise(x, z) + 1.2, z, 0.62, 0.14, 0.62, 0.05),
  ball(glossy('#ffd070', { emissive: '#ffa726', emissiveIntensity: 0.9 }), x, rise(x, z) + 1.47, z, 0.22),
);

const FLOWERS = ['#ff8fa6', '#ffd34d', '#ffffff', '#f4775f', '#b79be0'];
const flowers = (count, apart, near = 9.5) => Array.from({ length: count }, (_, i) => {
  const z = near - chance(i) * (near + 6.5), x = way(z) + (i % 2 ? 1 : -1) * (0.95 + chance(i + 500) * apart), size = 0.8 + chance(i + 900) * 0.5;
  return [
    ball(stuff(FLOWERS[i % 5]), x, rise(x, z) + 0.15 * size, z, 0.085 * size, 0.07 * size, 0.085 * size),
    ball(stuff('#6db554'), x, rise(x, z) + 0.03, z, 0.13 * size, 0.07 * size, 0.1 * size),
  ];
}).flat();

const trees = (list) => list.flatMap(([x, z, size, seed]) => tree(x, rise(x, z), z, size, seed).flat());

const hills = () => [[-14, -30, 11, 4.2, '#8fce93'], [12, -32, 13, 5, '#84c794'], [0, -36, 16, 5.4, '#9fd8a4']]
  .map(([x, z, r, h, colour]) => ball(stuff(colour, { roughness: 1 }), x, -0.6, z, r, h, 6));

const PUFFS = [[0, 0.1, 1], [-0.9, -0.12, 0.72], [0.95, -0.1, 0.78], [-0.42, 0.42, 0.72], [0.5, 0.38, 0.66], [-1.55, -0.3, 0.45], [1.65, -0.28, 0.5]];
function cloud(x, y, z, size, seed) {
  const white = new T.MeshStandardMaterial({ color: '#ffffff', emissive: '#dff1f5', emissiveIntensity: 0.5, roughness: 1, fog: false });
  const made = group(PUFFS.map(([a, b, r]) => ball(white, a * size, b * size, chance(seed + a) * 0.2, r * size * 0.8, r * size * 0.66, r * size * 0.6)));
  made.position.set(x, y, z);
  made.traverse((part) => {
    part.castShadow = part.receiveShadow = false;
  });
  return made;
}

function outdoors(...things) {
  const scene = new T.Scene(), sun = new T.DirectionalLight(0xfff0d6, 2.3);
  scene.environment = studio;
  scene.environmentIntensity = 0.6;
  scene.fog = new T.Fog('#d8f0e2', 26, 95);
  sun.position.set(-9, 15, 12);
  sun.castShadow = true;
  sun.shadow.mapSize.set(4096, 4096);
  Object.assign(sun.shadow.camera, { left: -13, right: 13, top: 13, bottom: -13, near: 1, far: 60 });
  sun.shadow.normalBias = 0.04;
  sun.shadow.radius = 4;
  return scene.add(sun, ...things);
}

/** Looks up the hill; `tall` is the height of the view that was composed, in the middle of a picture that may be taller and wider. */
function view(width, height, tall, horizon = 2.75) {
  const camera = new T.PerspectiveCamera((Math.atan(Math.tan(Math.PI / 12) * (height / tall)) * 360) / Math.PI, width / height, 0.1, 200);
  camera.position.set(0, 2.7, 20);
  camera.lookAt(0, horizon, 0);
  return camera;
}

function sky(width, height, stops) {
  const canvas = new OffscreenCanvas(width, height), pen = canvas.getContext('2d'), light = pen.createLinearGradient(0, 0, 0, height);
  for (const [at, colour] of stops) light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, width, height);
  return { canvas, pen };
}

/** Eileen in her raincoat, with the umbrella that she brings back; `scale` is pixels a metre. */
function traveller(scale) {
  const figure = pose(buildPerson('eileen', { face: 'happy', wears: wardrobe([804003, 805003]) }), { head: 4, upperArmR: 22, foreArmR: 98 });
  const frame = { ...frameOf(figure), top: 2.4, right: 1.1, left: -0.8 }, picture = portrait(figure, { scale, frame });
  const hand = figure.getObjectByName('handR').getWorldPosition(new T.Vector3()), size = 0.29, shaft = 3.3;
  const [left, right, top, bottom] = [-2.1, 2.1, 0.4, -shaft - 0.6], camera = new T.OrthographicCamera(left, right, top, bottom, 0.1, 40);
  camera.position.z = 20;
  const open = photograph(outdoors(umbrella({ shaft, duck: true })), camera, (right - left) * size * scale, (top - bottom) * size * scale);
  const canvas = new OffscreenCanvas(picture.width, picture.height), pen = canvas.getContext('2d');
  pen.translate((hand.x - frame.left) * scale, (frame.top - hand.y - 0.05) * scale);
  pen.rotate(-0.2);
  pen.drawImage(open, left * size * scale, -(shaft - 0.25 + top) * size * scale);
  pen.resetTransform();
  pen.drawImage(picture, 0, 0);
  return { canvas, middle: -frame.left * scale };
}

/** The first picture that anybody sees; `unit` is its pixels for one unit of the screen. */
export function arrival({ width, height, tall, unit }) {
  const { canvas, pen } = sky(width, height, [[0, '#58b7dd'], [0.4, '#a6e0e6'], [0.56, '#fff0cf']]);
  const scene = outdoors(
    grass(), lane(), put(house(), 0.05, rise(0, -10.5) - 0.05, -10.8, { scale: 0.86 }), post(way(-6) - 1, -6), post(way(-6) + 1, -6), ...flowers(320, 11), ...hills(),
    ...trees([[-4.7, -10, 1.9, 1], [4.9, -10.5, 2, 2], [-4.4, -5.5, 1.3, 3], [4.2, -5.2, 1.35, 4], [-6.5, -14, 2.6, 5], [6.8, -15, 2.8, 6], [3.15, 1.6, 0.95, 8],
      [-4.1, 0.2, 1.05, 7], [-8.6, -9, 2.2, 9], [8.8, -9.5, 2.3, 10], [7, -3, 1.6, 11], [-7.4, -2.6, 1.5, 12],
      [-12, -7, 2, 13], [12.4, -6.5, 2.1, 14], [-15.5, -11, 2.4, 15], [16, -12, 2.5, 16], [-10.4, 1.2, 1.3, 17], [10.8, 0.6, 1.35, 18]]),
    cloud(-5.6, 8.2, -24, 1.5, 1), cloud(5.7, 9.6, -26, 1.35, 2), cloud(-4.6, 13.2, -30, 1.1, 3), cloud(6.4, 14.6, -32, 1.3, 4), cloud(-13, 11, -30, 1.5, 5),
    cloud(13.5, 7.4, -28, 1.3, 6), cloud(0.5, 17.5, -34, 1.2, 7), cloud(-22, 8, -34, 1.7, 8), cloud(23, 11.5, -34, 1.6, 9),
    ...[[-30, -34, 15, 4.6, '#a9dca8'], [31, -33, 16, 4.2, '#9ad3a2']].map(([x, z, r, h, colour]) => ball(stuff(colour, { roughness: 1 }), x, -0.6, z, r, h, 6)),
  );
  pen.drawImage(photograph(scene, view(width, height, tall), width, height), 0, 0);

  const eileen = traveller(300 * unit);
  const [x, foot] = [width / 2 - 200 * unit, height / 2 + 456 * unit];
  pen.save();
  pen.filter = `blur(${7 * unit}px)`;
  pen.fillStyle = '#4c7a3a66';
  pen.beginPath();
  pen.ellipse(x + 24 * unit, foot - 6 * unit, 92 * unit, 17 * unit, 0, 0, 7);
  pen.fill();
  pen.restore();
  pen.drawImage(eileen.canvas, x - eileen.middle, foot - eileen.canvas.height);
  return { 'arrival.webp': canvas };
}

/** Behind the workbench: a sky, and over it hills that are clear where the sky is. Soft, so that the goods stand out. */
export function workbench({ width, height, tall, soft }) {
  const above = sky(width, height, [[0, '#7fcbe6'], [0.16, '#bfe8ea'], [0.3, '#eef7e4']]);
  const clouds = outdoors(cloud(-4.6, 6.4, -24, 1.1, 1), cloud(5.4, 7.4, -26, 1.2, 2), cloud(0.8, 8.6, -34, 0.9, 3));
  const camera = view(width, height, tall, 0.4);
  above.pen.globalAlpha = 0.8;
  above.pen.filter = `blur(${soft}px)`;
  above.pen.drawImage(photograph(clouds, camera, width, height), 0, 0);
  const meadow = outdoors(grass(), ...hills(), ...flowers(260, 5, 14.5),
    ...trees([[-4.7, -10, 1.5, 1], [5, -10.5, 1.6, 2], [-6.5, -14, 2.2, 5], [6.8, -15, 2.3, 6], [-4.3, -3.5, 1.1, 3], [4.4, -3, 1.15, 4]]));
  const below = new OffscreenCanvas(width, height), pen = below.getContext('2d');
  pen.filter = `blur(${soft}px)`;
  pen.drawImage(photograph(meadow, camera, width, height), 0, 0);
  return { 'sky.webp': above.canvas, 'meadow.webp': below };
}
