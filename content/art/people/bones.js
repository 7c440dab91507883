/** Bones of the parts. Most parts hang on the joint that they were modelled for. Cloth and faces have bones of their own. */

const FACE = new Set(['nose', 'beard', 'mouth', 'moustache', 'eyeL', 'eyeR', 'browL', 'browR', 'glasses']);
const CLOTH = { skirt: 'skirt', apron: 'skirt', cape: 'cape', mantle: 'cape', tails: 'tails', hairBack: 'hairBack', scarf: 'scarf', satchel: 'satchel', keys: 'keys' };

export const boneOf = (part) => (FACE.has(part.name) ? 'face' : (CLOTH[part.name] ?? part.userData.joint));

/** Returns all bones of a figure, parents first, in metres from the ground between the feet. */
export function bonesOf({ joints, parents, crown }) {
  const own = { face: ['head', joints.head], hairBack: ['head', crown] };
  if (joints.hips) {
    const neck = [0, joints.head[1] - 0.03], waist = joints.body;
    Object.assign(own, {
      skirt: ['hips', waist], tails: ['hips', waist], cape: ['body', neck], scarf: ['body', neck], satchel: ['hips', waist], keys: ['hips', waist],
    });
  } else own.scarf = ['head', joints.head];
  const bones = [];
  const add = (name) => {
    if (!name || bones.some((it) => it.name === name)) return;
    const [parent, at] = own[name] ?? [parents[name], joints[name]];
    add(parent);
    bones.push({ name, parent: parent ?? null, at });
  };
  for (const name of [...Object.keys(joints), ...Object.keys(own)]) add(name);
  return bones;
}
