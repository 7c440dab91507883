// Assembles figures from parts: drawing order, joints and poses.
import * as T from 'three';

/** Names of all parts, from the farthest to the nearest. Hands come last, so that they can touch a face. */
export const ORDER = `glow back cape tails hairBack tail farForeleg farHindleg upperArmL upperArmR torso foreleg hindleg
  footL footR shinL shinR thighL thighR sockL sockR shoeL shoeR seat calfL calfR legL legR bootL bootR
  skirt top vest bib apron coat belt keys bag satchel under sleeveL sleeveR mantle scarf necklace
  head nose beard mouth moustache eyeL eyeR browL browR glasses tailL tailR hair bun earrings earringL earringR hat
  foreArmL foreArmR armletL armletR itemL itemR handL handR gloveL gloveR cuffL cuffR braceletL braceletR wingL wingR`.split(/\s+/);

/** Turns joints by degrees, together with everything that hangs on them. */
export function pose(figure, turns) {
  const { joints, parents } = figure.userData, known = {};
  const place = (name) => (known[name] ??= hang(name));
  const hang = (name) => {
    const parent = parents[name], [x, y] = joints[name], [px, py] = parent ? joints[parent] : [0, 0];
    const here = new T.Matrix4().makeRotationZ(T.MathUtils.degToRad(turns[name] ?? 0)).setPosition(x - px, y - py, 0);
    return parent ? here.premultiply(place(parent)) : here;
  };
  for (const part of figure.children) place(part.userData.joint).decompose(part.position, part.quaternion, part.scale);
  return figure;
}

/** Assembles a figure: sorts the parts and places each at its joint. `hat` says whether a brim shades the face. */
export function assemble(b, parts, hat) {
  const stray = parts.find(({ name }) => !ORDER.includes(name));
  if (stray) throw new Error(`${stray.name} has no place in ORDER`);
  const figure = new T.Group(), shade = shadeOf(b, hat), hidden = new Set(parts.flatMap((part) => part.hides ?? []));
  for (const part of parts.sort((p, q) => ORDER.indexOf(p.name) - ORDER.indexOf(q.name))) {
    if (hidden.has(part.name)) continue;
    const drawn = figure.getObjectByName(part.name) ?? emptyPart(b, part);
    drawn.add(...bake(b, part, shade).map((piece) => piece.translateX(-drawn.position.x).translateY(-drawn.position.y)));
    figure.add(drawn);
  }
  figure.userData = { hides: [...hidden], joints: b.joints, parents: b.parents, crown: [b.headX ?? 0, b.headY + b.head[1] * 0.5] };
  return figure;
}

function emptyPart(b, { name, joint, hinge }) {
  if (hinge) {
    b.joints[joint] = [hinge[0] * b.head[0], b.headY + hinge[1] * b.head[1]];
    b.parents[joint] = 'head';
  }
  const drawn = new T.Group(), [x, y] = b.joints[joint];
  drawn.name = name;
  drawn.userData.joint = joint;
  drawn.position.set(x, y, 0);
  return drawn;
}

/** Returns the meshes of a part with all vertices in the space of the whole person, in which the shader computes shadows. */
function bake(b, { meshes, inHead }, shade) {
  const holder = new T.Group().add(...meshes), baked = [];
  if (inHead) {
    holder.position.set(b.headX ?? 0, b.headY, 0);
    holder.scale.set(b.head[0], b.head[1], b.head[0]);
  }
  holder.updateMatrixWorld(true);
  holder.traverse(({ isMesh, geometry, material, matrixWorld }) => {
    if (!isMesh) return;
    const piece = new T.Mesh(geometry.clone().applyMatrix4(matrixWorld), material);
    if (material.uniforms) material.uniforms.shade.value = shade;
    else piece.renderOrder = -1; // draws veils first, so that they hide what is behind them
    baked.push(piece);
  });
  return baked;
}

/** Balls that cast shadows on other parts: the head, the skirt and the brim of a hat. */
const shadeOf = (b, hat) => [
  new T.Vector4(b.headX ?? 0, b.headY, 0.06, b.head[0]),
  new T.Vector4(0, b.leg + 0.02, 0.04, Math.max(b.hips, 0.16) * 1.3),
  hat ? new T.Vector4(0, b.headY + b.head[1], b.head[0] * 0.95, b.head[0] * 0.52) : new T.Vector4(0, -99, 0, 0.01),
];
