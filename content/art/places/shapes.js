// Rendering, materials and simple shapes for the views of places.
import * as T from 'three';
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js';
import { RoundedBoxGeometry } from 'three/addons/geometries/RoundedBoxGeometry.js';

const renderer = new T.WebGLRenderer({ antialias: true, alpha: true, preserveDrawingBuffer: true });
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = T.PCFShadowMap;
renderer.toneMapping = T.NeutralToneMapping;
renderer.toneMappingExposure = 1.08;
export const studio = new T.PMREMGenerator(renderer).fromScene(new RoomEnvironment(), 0.04).texture;

/** Renders a scene. It is drawn `sharp` times as large and scaled down, for smooth edges. */
export function photograph(scene, camera, width, height, sharp = 2) {
  renderer.setSize(width * sharp, height * sharp, false);
  renderer.render(scene, camera);
  const canvas = new OffscreenCanvas(width, height), pen = canvas.getContext('2d');
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(renderer.domElement, 0, 0, width, height);
  return canvas;
}

// Materials and simple shapes

export const stuff = (color, more) => new T.MeshStandardMaterial({ color, roughness: 0.72, ...more });
export const cloth = (color, more) => stuff(color, { roughness: 0.9, side: T.DoubleSide, ...more });
export const glossy = (color, more) => stuff(color, { roughness: 0.42, ...more });

export function mesh(geometry, material, x = 0, y = 0, z = 0) {
  const it = new T.Mesh(geometry, material);
  it.position.set(x, y, z);
  it.castShadow = it.receiveShadow = true;
  return it;
}

const sphere = new T.SphereGeometry(1, 48, 32);
export function ball(material, x, y, z, rx, ry = rx, rz = rx, turn = 0) {
  const it = mesh(sphere, material, x, y, z);
  it.scale.set(rx, ry, rz);
  it.rotation.z = turn;
  return it;
}

export const box = (material, x, y, z, w, h, d, r = 0.06) =>
  mesh(new RoundedBoxGeometry(w, h, d, 4, Math.min(r, w / 2, h / 2, d / 2)), material, x, y, z);

export const can = (material, x, y, z, top, bottom, h) => mesh(new T.CylinderGeometry(top, bottom, h, 48), material, x, y, z);

/** Makes a surface from points and triangles. */
export function surface(material, position, index, uv) {
  const geometry = new T.BufferGeometry();
  geometry.setAttribute('position', new T.Float32BufferAttribute(position, 3));
  if (uv) geometry.setAttribute('uv', new T.Float32BufferAttribute(uv, 2));
  geometry.setIndex(index);
  geometry.computeVertexNormals();
  material.side = T.DoubleSide;
  return mesh(geometry, material);
}

/** Makes a strand along points, each with its half width and half depth. The depth points away from `heart`. */
export function strand(material, points, heart = [0, 0, 0], rings = 40, sides = 20) {
  const curve = new T.CatmullRomCurve3(points.map(([x, y, z]) => new T.Vector3(x, y, z)), false, 'centripetal');
  const size = (t, i) => {
    const at = t * (points.length - 1);
    const k = Math.min(Math.floor(at), points.length - 2);
    const f = at - k;
    const ease = f * f * (3 - 2 * f);
    return points[k][i] * (1 - ease) + points[k + 1][i] * ease;
  };
  const middle = new T.Vector3(...heart);
  const position = [];
  const index = [];
  for (let r = 0; r <= rings; r++) {
    const t = r / rings;
    const p = curve.getPoint(t);
    const along = curve.getTangent(t);
    const out = p.clone().sub(middle);
    out.addScaledVector(along, -out.dot(along)).normalize();
    const across = along.clone().cross(out);
    const end = Math.min(1, Math.min(t, 1 - t) * 10);
    const cap = Math.sqrt(1 - (1 - end) ** 2);
    for (let s = 0; s < sides; s++) {
      const a = (s / sides) * Math.PI * 2;
      const q = p.clone().addScaledVector(across, Math.cos(a) * size(t, 3) * cap).addScaledVector(out, Math.sin(a) * size(t, 4) * cap);
      position.push(q.x, q.y, q.z);
      if (r < rings) {
        const [i, j] = [r * sides + s, r * sides + ((s + 1) % sides)];
        index.push(i, j, i + sides, j, j + sides, i + sides);
      }
    }
  }
  return surface(material, position, index);
}

export const limb = (material, points) => strand(material, points.map(([x, y, z, r]) => [x, y, z, r, r]), [0, 2, -50], 32, 20);

/**
 * Makes round cloth from a profile of [radius, height, fold depth]. `flat` is its depth as a share of its width, `folds` the number of
 * folds.
 */
export function skirt(material, profile, { flat = 0.78, folds = 0 } = {}) {
  const spline = new T.CatmullRomCurve3(profile.map(([r, h, f = 0]) => new T.Vector3(r, h, f)), false, 'centripetal');
  const [rings, sides] = [48, 192];
  const position = [];
  const uv = [];
  const index = [];
  for (let r = 0; r <= rings; r++) {
    const p = spline.getPoint(r / rings);
    for (let s = 0; s <= sides; s++) {
      const a = (s / sides) * Math.PI * 2;
      const radius = p.x * (1 + p.z * Math.cos(a * folds));
      position.push(Math.sin(a) * radius, p.y, Math.cos(a) * radius * flat);
      uv.push(s / sides, r / rings);
      if (r < rings && s < sides) {
        const i = r * (sides + 1) + s;
        index.push(i, i + 1, i + sides + 1, i + 1, i + sides + 2, i + sides + 1);
      }
    }
  }
  return surface(material, position, index, uv);
}

/** Makes a texture from a drawing. `repeat` tiles it. */
export function drawn(size, draw, repeat) {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = size;
  draw(canvas.getContext('2d'), size);
  const texture = new T.CanvasTexture(canvas);
  texture.colorSpace = T.SRGBColorSpace;
  texture.anisotropy = 8;
  if (repeat) {
    texture.wrapS = texture.wrapT = T.RepeatWrapping;
    texture.repeat.set(...repeat);
  }
  return texture;
}

export function group(...parts) {
  const it = new T.Group();
  it.add(...parts.flat().filter(Boolean));
  return it;
}

/** Places an object. `turn` is about the vertical axis. */
export function put(it, x, y, z, { turn = 0, scale = 1 } = {}) {
  it.position.set(x, y, z);
  it.rotation.y = turn;
  it.scale.setScalar(scale);
  return it;
}
