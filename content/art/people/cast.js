// The recipes of all people in Brellomar.
import { wardrobe } from './clothes.js';

/**
 * `build`: measures that differ from the usual ones (make/body.js). `face`: looks (make/face.js). `wears`: hair, clothes and everything
 * that the person carries. `pose`: turns of the joints, in degrees. `floats`: height above the ground, in metres.
 */
export const PEOPLE = {
  eileen: {
    skin: '#ffdcc4', slip: '#fff8ee',
    face: { ears: 0.85, eyes: { colour: '#8a4f2a', lashes: 2 }, brow: { colour: '#6b3520', thick: 0.03 } },
    pose: { head: 2 },
    wears: wardrobe(),
  },
  john: {
    build: {
      height: 1.89, head: [0.225, 0.25], neck: 0.07, leg: 0.86, shoulders: 0.145, waist: 0.11, hips: 0.118, stance: 0.058,
      thigh: 0.05, calf: 0.04, arm: 0.47, limb: 0.038, arms: { L: [16, -22], R: [9, 4] },
    },
    skin: '#f6cfae', gloves: '#ffffff',
    face: { age: 1, nose: 'long', jaw: 2.4, eyes: { colour: '#4f6b5a', size: 0.86 }, brow: { colour: '#2b2b33' } },
    pose: { head: 1 },
    wears: {
      hair: { style: 'neat', colour: '#2e2c36', streak: '#ffffff', gloss: 0.15 },
      trousers: { colour: '#26443c', wide: 0.008 },
      shoes: { colour: '#26262e', kind: 'brogue' },
      top: { colour: '#FFF3DC', collar: 'shirt', tie: '#26262e', length: 0.06, buttons: { count: 4, colour: '#e0b04a' } },
      coat: { colour: '#2F6B57', gap: 0.42, length: 0.06, flare: 0, tails: 0.5, lapels: '#245545' },
      ledger: { side: 'L', colour: '#8a4b32' },
    },
  },
  mike: {
    build: {
      height: 1.78, head: [0.265, 0.262], leg: 0.7, shoulders: 0.185, waist: 0.16, hips: 0.165, stance: 0.092,
      thigh: 0.082, calf: 0.062, arm: 0.39, limb: 0.05, arms: { L: [20, 20], R: [26, 130] },
    },
    skin: '#d99a6c',
    face: { nose: 'round', jaw: 2.4, smile: 'grin', eyes: { colour: '#5a3420' }, brow: { colour: '#3A2A22', thick: 0.05 } },
    pose: { head: -5 },
    wears: {
      hair: { style: 'curls', colour: '#3A2A22', strands: 0, gloss: 0.15 },
      hat: { kind: 'cap', colour: '#F39A2E', band: '#d97a1c' },
      trousers: { colour: '#6b4a36', wide: 0.016 },
      shoes: { colour: '#8a5a34', kind: 'boot' },
      top: { colour: '#fff3dc' },
      coat: { colour: '#F39A2E', gap: 0.3, length: 0.09, flare: 0.012, trim: '#d97a1c', collar: 'shirt' },
      backpack: { colour: '#D9C7A0' },
    },
  },
  mary: {
    build: {
      height: 1.46, head: [0.25, 0.235], leg: 0.38, shoulders: 0.18, waist: 0.265, hips: 0.28, depth: 0.8, stance: 0.09,
      arm: 0.31, limb: 0.05, arms: { L: [34, 10], R: [34, 10] },
    },
    skin: '#ffd9bd',
    face: { eyes: { colour: '#4a3a5a', lashes: 1 }, brow: { colour: '#2B2B33' } },
    pose: { head: 4 },
    wears: {
      hair: { style: 'bun', colour: '#34313d', gloss: 0.1 },
      sticks: {
        where: 'hairBack',
        list: [[0.2, 1.6, 0.75, 2.3, '#c9ced6', '#e0503f'], [0, 1.7, 0.1, 2.5, '#c9ced6', '#ffd15c'], [-0.2, 1.6, -0.62, 2.36, '#c9ced6', '#6fa8d6']],
      },
      dress: { colour: '#B79BE0', sleeve: 'rolled', skirt: { length: 0.43, flare: 0.05, shape: 'ball' } },
      apron: { length: 0.34, over: 0.09, width: 0.62, pocket: '#f3e9ff' },
      shoes: { colour: '#5b4a78' },
      tape: {},
      pincushion: { side: 'L' },
    },
  },
  helena: {
    build: {
      scale: 0.55, height: 1.42, head: [0.29, 0.275], leg: 0.5, shoulders: 0.12, waist: 0.085, hips: 0.12, stance: 0.05,
      thigh: 0.045, calf: 0.034, arm: 0.3, limb: 0.034, hand: 0.042, arms: { L: [40, 20], R: [50, 120] },
    },
    floats: 0.62, skin: '#ffe6d6',
    face: { pointed: true, blush: '#ff9fb0', eyes: { colour: '#2fa3a0', lashes: 3, size: 1.05 }, brow: { colour: '#cfe3e6', thick: 0.03 } },
    pose: { head: 5 },
    wears: {
      hair: { style: 'flame', colour: '#eefcfb' },
      dress: {
        colour: '#5FD3D0', neck: 0.05, skirt: { length: 0.36, flare: 0.14, shape: 'tulip', petals: 7, folds: 7, fold: 0.05 },
        belt: { colour: '#d9fff6' },
      },
      shoes: { colour: '#38b5b3', kind: 'pump' },
      cork: { y: -0.2 },
      aura: { colour: '#bffcf2', size: 1.4 },
    },
  },
  lily: {
    build: {
      height: 1.24, head: [0.255, 0.245], neck: 0.04, leg: 0.4, shoulders: 0.125, waist: 0.125, hips: 0.13,
      thigh: 0.052, calf: 0.046, arm: 0.27, limb: 0.04, hand: 0.044, arms: { L: [24, 14], R: [24, 14] },
    },
    skin: '#ffdcc2',
    face: { freckles: true, eyes: { colour: '#3f7fae', lashes: 1, size: 1.06 }, brow: { colour: '#c98a3a' } },
    pose: { head: -5 },
    wears: {
      hair: { style: 'pigtails', colour: '#F7C66B', ties: '#E0503F' },
      socks: { colour: '#ffffff', trim: '#6fa8d6', low: { L: 1.02, R: 0.8 } },
      shoes: { colour: '#E0503F', kind: 'wellington' },
      coat: {
        colour: '#FFD23F', length: 0.27, flare: 0.14, ease: 0.02, trim: '#eeb51f', pockets: 0.09, collar: 'round',
        buttons: { count: 4, colour: '#fff7d6', step: 0.065, size: 0.013 },
      },
    },
  },
  duke: {
    build: {
      height: 1.72, head: [0.25, 0.24], neck: 0.03, leg: 0.42, shoulders: 0.21, waist: 0.33, hips: 0.36, depth: 0.8, stance: 0.085,
      thigh: 0.06, calf: 0.042, arm: 0.38, limb: 0.055, arms: { L: [44, 20], R: [52, 70] },
    },
    skin: '#f9cdb0', gloves: '#ffffff',
    face: {
      age: 2, nose: 'round', jaw: 2.5, mouthY: -0.62, blush: '#ff6f6a', eyes: { colour: '#4a6a9a', size: 0.84 },
      brow: { colour: '#f4f1ec', thick: 0.06 },
    },
    pose: { head: -3 },
    wears: {
      hair: { style: 'short', colour: '#f4f1ec' },
      beard: { style: 'curled', colour: '#ffffff' },
      hat: { kind: 'top', colour: '#2f2c38', band: '#8E2F45' },
      trousers: { colour: '#2B2B33' },
      shoes: { colour: '#26262e', kind: 'pump' },
      coat: {
        colour: '#8E2F45', length: 0.44, flare: 0.07, shape: 0.8, trim: '#E0B04A', collar: 'ruffle', collarColour: '#ffffff',
        buttons: { count: 4, colour: '#E0B04A', x: 0.07, from: 0.2, step: 0.085, size: 0.016 },
      },
    },
  },
  joe: {
    build: {
      height: 1.45, head: [0.265, 0.24], neck: 0.02, leg: 0.4, shoulders: 0.25, waist: 0.262, hips: 0.265, depth: 0.66, stance: 0.135,
      thigh: 0.095, calf: 0.072, arm: 0.36, limb: 0.06, hand: 0.066, arms: { L: [16, 12], R: [16, 12] },
    },
    skin: '#e3aa7e',
    face: { age: 2, nose: 'broad', jaw: 2.4, eyes: { colour: '#5a4326', size: 0.82 }, brow: { colour: '#6a4529', thick: 0.06 } },
    pose: { head: 2 },
    wears: {
      hair: { style: 'short', colour: '#7A5233' },
      beard: { style: 'belt', colour: '#93633c' },
      hat: { kind: 'straw', colour: ['straw', '#f3d890', '#d9ae5c', 0.16], band: '#b5603a' },
      top: { colour: '#fff0d2', sleeve: 'rolled' },
      trousers: { colour: '#6DB36A', wide: 0.02, length: 0.86, hem: 0.01, trim: '#569a55', bib: { drop: 0.13 } },
    },
  },
  william: {
    build: {
      height: 1.9, head: [0.22, 0.25], neck: 0.03, leg: 0.88, shoulders: 0.135, waist: 0.105, hips: 0.112, stance: 0.055,
      thigh: 0.048, calf: 0.038, arm: 0.47, limb: 0.036, arms: { L: [8, -6], R: [16, 10] },
    },
    skin: '#fbe0cf',
    face: { age: 1, nose: 'long', jaw: 2.1, eyes: { colour: '#6f7fa6', size: 0.86 }, brow: { colour: '#A9AEB8', thick: 0.03 } },
    pose: { hips: 3, body: -13, head: -17, upperArmL: 8, upperArmR: 16 },
    wears: {
      hair: { style: 'wings', colour: '#A9AEB8' },
      trousers: { colour: '#262f58', wide: 0.008 },
      shoes: { colour: '#1f2233', kind: 'brogue' },
      top: { colour: '#ffffff', collar: 'shirt' },
      coat: { colour: '#2E3A6B', length: 0.07, flare: 0, gap: 0.22, tails: 0.52, lapels: '#222b52' },
      scarf: { colour: '#ffffff', ends: [0.86, 0.74] },
    },
  },
  george: {
    build: {
      height: 1.88, head: [0.25, 0.25], neck: 0.04, leg: 0.74, shoulders: 0.235, waist: 0.2, hips: 0.175, stance: 0.1,
      thigh: 0.076, calf: 0.056, arm: 0.42, limb: 0.058, hand: 0.062, arms: { L: [20, -6], R: [20, -6] },
    },
    skin: '#efb48d',
    face: {
      age: 2, nose: 'round', jaw: 2.5, blush: '#ff6a5a', eyes: { colour: '#3f6fa6', size: 0.84 },
      brow: { colour: '#ffffff', thick: 0.06 },
    },
    pose: { head: -2 },
    wears: {
      hair: { style: 'short', colour: '#f7f5f0' },
      beard: { style: 'sailor', colour: '#ffffff' },
      hat: { kind: 'captain', colour: '#ffffff', band: '#2F4F7F', badge: '#E0B04A' },
      trousers: { colour: '#f7f4ec', wide: 0.022, hem: 0.016 },
      shoes: { colour: '#2F4F7F', kind: 'sneaker', sole: '#ffffff' },
      top: {
        colour: ['stripes', '#ffffff', '#2F4F7F', 0.095], length: 0.14, sleeve: 'long', trim: '#2F4F7F', collar: 'roll',
        collarColour: '#2F4F7F',
      },
      tap: {},
    },
  },
  dog: {
    dog: true, skin: '#fdeccb',
    face: {
      fur: '#fdeccb', ear: '#A8713F', scarf: '#F39A2E', lip: '#7a4a3a', blush: '#ffb09a',
      eyes: { colour: '#5a3420', size: 0.95 }, brow: { colour: '#c9a878', thick: 0.05 },
    },
    pose: { head: 5 },
  },
  bob: {
    build: {
      height: 1.9, head: [0.235, 0.235], neck: 0.03, leg: 0.7, shoulders: 0.285, waist: 0.265, hips: 0.26, depth: 0.62, stance: 0.135,
      thigh: 0.105, calf: 0.078, arm: 0.46, limb: 0.072, hand: 0.078, arms: { L: [15, 8], R: [15, 8] },
    },
    skin: '#f2b993',
    face: {
      age: 2, nose: 'broad', jaw: 2.8, mouthY: -0.74, eyes: { colour: '#6a4a2a', size: 0.84 },
      brow: { colour: '#6a4529', thick: 0.06 },
    },
    pose: { head: 3 },
    wears: {
      hair: { style: 'short', colour: '#7A5233' },
      beard: { style: 'broom', colour: '#7A5233' },
      hat: { kind: 'hard', colour: '#F7C531' },
      sticks: {
        where: 'earrings', thick: 0.05,
        list: [[-0.98, -0.22, -1.24, 0.34, '#f5a623', '#ff8f8f'], [0.98, -0.22, 1.24, 0.34, '#e0503f', '#ff8f8f']],
      },
      top: { colour: '#ffffff', neck: 0.11, straps: 0.03 },
      trousers: { colour: '#5B8FC9', wide: 0.022, trim: '#4677ae', bib: { drop: 0.14 } },
      shoes: { colour: '#a5713f', kind: 'boot' },
    },
  },
  servant1: {
    build: {
      height: 1.68, head: [0.235, 0.25], neck: 0.06, leg: 0.7, shoulders: 0.128, waist: 0.105, hips: 0.11, stance: 0.05,
      arm: 0.38, limb: 0.036, arms: { L: [10, 4], R: [22, 112] }, fists: 'R',
    },
    skin: '#fbdcc8',
    face: { age: 1, nose: 'long', jaw: 2.1, eyes: { colour: '#6a7480', size: 0.88, lashes: 1 }, brow: { colour: '#8d929c', thick: 0.028 } },
    pose: { head: -3 },
    wears: {
      hair: { style: 'flat', colour: '#A9AEB8' },
      hat: { kind: 'frill', colour: '#ffffff', band: '#2B2B33' },
      dress: {
        colour: '#34323e', sleeve: 'long', trim: '#ffffff', collar: 'round',
        skirt: { length: 0.66, flare: 0.09, shape: 'pencil', folds: 7 },
      },
      apron: { length: 0.5, over: 0.08, width: 0.85 },
      shoes: { colour: '#26262e' },
      keys: { side: 'L' },
      cup: { side: 'R' },
    },
  },
  servant2: {
    build: {
      height: 1.68, head: [0.24, 0.245], leg: 0.68, shoulders: 0.185, waist: 0.118, hips: 0.125, stance: 0.062,
      arm: 0.4, limb: 0.044, arms: { L: [34, -62], R: [38, 142] },
    },
    skin: '#e9b88d',
    face: { nose: 'long', jaw: 2.2, eyes: { colour: '#3a2a22', size: 0.9 }, brow: { colour: '#23212b' } },
    pose: { body: -2, head: -5 },
    wears: {
      hair: { style: 'flat', colour: '#26242e', gloss: 0.5 },
      beard: { style: 'commas', colour: '#26242e' },
      trousers: { colour: '#2f2d38', wide: 0.008 },
      shoes: { colour: '#1f1e26', kind: 'pump' },
      top: { colour: '#ffffff', sleeve: 'long', collar: 'shirt', tie: '#26242e' },
      vest: { colour: ['upright', '#ffffff', '#7FCDB0', 0.05], length: 0.07, vee: 0.2, buttons: { count: 3, colour: '#c9ced6' } },
      tray: { side: 'R' },
    },
  },
  servant3: {
    build: { head: [0.265, 0.26], arms: { L: [48, 30], R: [60, 150] }, fists: 'R', legs: { L: [10, -30], R: [6, 2] } },
    floats: 0.06, skin: '#ffe0cc',
    face: { freckles: true, eyes: { colour: '#4f9a6a', lashes: 2 }, brow: { colour: '#c05a2c', thick: 0.032 } },
    pose: { body: 3, head: 7 },
    wears: {
      hair: { style: 'bob', colour: '#E8703A' },
      dress: {
        colour: '#9AD3F0', sleeve: 'puff', trim: '#ffffff', collar: 'round',
        skirt: { length: 0.34, flare: 0.16, trim: '#ffffff' }, belt: { colour: '#ffffff', bow: true },
      },
      socks: { colour: '#ffffff', height: 0.4 },
      shoes: { colour: '#4a6f9a' },
      duster: { side: 'R', turn: -20, colours: ['#ff9db4', '#ffc2cf', '#ff85a1'] },
    },
  },
  vivian: {
    build: {
      height: 1.68, head: [0.245, 0.25], neck: 0.06, leg: 0.7, shoulders: 0.135, waist: 0.105, hips: 0.115, stance: 0.055,
      arm: 0.39, limb: 0.036, arms: { L: [30, 58], R: [10, 4] }, fists: 'L',
    },
    skin: '#b07a56',
    face: {
      age: 1, lip: '#8a3035', blush: '#d9483b', eyes: { colour: '#5a3a2a', lashes: 1, size: 0.92 },
      brow: { colour: '#b9c0c8', thick: 0.03 },
    },
    pose: { head: 3 },
    wears: {
      hair: { style: 'page', colour: '#D6DCE2' },
      glasses: { colour: '#D9483B' },
      trousers: { colour: '#45525f', wide: 0.006 },
      shoes: { colour: '#333c47', kind: 'tall' },
      top: { colour: '#45525f', collar: 'roll', collarColour: '#D9483B', sleeve: 'long' },
      cape: { colour: '#6F8598', length: 0.82, flare: 0.16, gap: 0.32, hood: true, clasp: '#d6dce2' },
      lantern: { side: 'L' },
    },
  },
  pite: {
    build: {
      height: 1.9, head: [0.23, 0.235], neck: 0.045, leg: 1.06, waist: 0.125, hips: 0.13, stance: 0.07,
      thigh: 0.055, calf: 0.045, arm: 0.38, arms: { L: [14, 8], R: [22, 6] },
    },
    skin: '#f8cfae',
    face: { age: 1, nose: 'long', jaw: 2.2, eyes: { colour: '#7a8f4a', size: 0.86 }, brow: { colour: '#b98a50', thick: 0.04 } },
    pose: { head: 4 },
    wears: {
      hair: { style: 'straw', colour: '#D9B27A' },
      hat: { kind: 'cap', colour: '#D92B2B', band: '#a81f24', badge: '#E0B04A' },
      trousers: { colour: '#3d4f74', length: 0.34, wide: 0.024 },
      socks: { colour: '#fff3dc', trim: '#D92B2B', height: 0.92 },
      shoes: { colour: '#5a3a2a', kind: 'boot' },
      coat: {
        colour: '#D92B2B', length: 0.07, flare: 0.01, trim: '#a81f24', collar: 'shirt',
        buttons: { count: 3, colour: '#E0B04A', step: 0.07 },
      },
      satchel: { side: 'R', colour: '#7DB8E8', flap: '#5b93c4', low: 0.42, width: 0.225, height: 0.25 },
    },
  },
  james: {
    build: {
      height: 1.24, head: [0.25, 0.235], neck: 0.025, leg: 0.36, shoulders: 0.13, waist: 0.14, hips: 0.14, stance: 0.07,
      thigh: 0.056, calf: 0.046, arm: 0.29, hand: 0.052, arms: { L: [18, -40], R: [24, 20] },
    },
    skin: '#fbd3b6',
    face: {
      age: 2, ears: 1.7, nose: 'round', jaw: 2.2, blush: '#ff7a70', eyes: { colour: '#4B7FB5', size: 0.9 },
      brow: { colour: '#ffffff', thick: 0.05 },
    },
    pose: { head: -5 },
    wears: {
      hair: { style: 'tufts', colour: '#ffffff' },
      trousers: { colour: ['tweed', '#c6954a', '#9b6f32', 0.03], wide: 0.014 },
      shoes: { colour: '#6b4430', kind: 'brogue' },
      top: { colour: '#fff3dc', collar: 'shirt', tie: '#D9483B' },
      coat: { colour: ['tweed', '#d6a458', '#a97b38', 0.03], length: 0.13, flare: 0.02, gap: 0.16, lapels: '#a87a38' },
      patches: [
        ['coat', 'body', -0.08, -0.075, 0.08, '#4B7FB5', 0.1], ['coat', 'body', 0.085, 0.045, 0.075, '#D9483B', -0.15],
        ['coat', 'body', 0.095, -0.08, 0.07, '#FFD15C', 0.2], ['legR', 'thighR', 0.01, -0.07, 0.075, '#8d6bb0', 0.15],
        ['sleeveL', 'upperArmL', -0.005, -0.05, 0.062, '#F28C7A', -0.2], ['cuffR', 'foreArmR', 0, -0.02, 0.06, '#5E9C66', 0.3],
        ['calfL', 'shinL', 0, 0.02, 0.075, '#5E9C66', -0.1],
      ],
      umbrella: { colours: ['#D9483B', '#FFD15C', '#4B7FB5', '#5E9C66', '#F28C7A', '#8d6bb0'], lift: 0.5, wide: 0.62 },
    },
  },
};

/** The Duke in his costume as a king. */
PEOPLE.duke1 = {
  ...PEOPLE.duke,
  build: { ...PEOPLE.duke.build, arms: { L: [40, 12], R: [46, 60] }, fists: 'R' },
  wears: {
    hair: PEOPLE.duke.wears.hair,
    beard: PEOPLE.duke.wears.beard,
    hat: { kind: 'crown', colour: '#F5C542', jewels: ['#C8202F', '#4B7FB5', '#5E9C66'] },
    trousers: { colour: '#ffffff' },
    shoes: { colour: '#C8202F', kind: 'pump' },
    coat: { colour: '#e8b93e', length: 0.44, flare: 0.04, trim: '#ffffff' },
    cape: { colour: '#C8202F', lining: '#8f1622', flare: 0.2, over: 0.12, length: 1.13, gap: 0.26, woolly: '#ffffff', clasp: '#F5C542' },
    sceptre: { side: 'R', colour: '#C8202F', handle: '#f5c542' },
  },
};
