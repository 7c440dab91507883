/*
 * Movements that all people can make. The keys of each channel are [milliseconds, value]. A channel without keys rests, and the value
 * `null` is the person's own resting value.
 *
 * Arms and legs have absolute directions: degrees outwards from straight down. So people with different stances make the same gesture.
 * Lengths are in metres, x to the right and y up.
 */
export type Keys = [time: number, value: number | null][];

export interface Move {
  duration: number;
  /** Movement of the whole figure. `squash` is the share by which it gets lower, and also wider. */
  x?: Keys;
  y?: Keys;
  lean?: Keys;
  squash?: Keys;
  /** Movement of the hips, while the feet stay in place. */
  hipsX?: Keys;
  hipsY?: Keys;
  hips?: Keys;
  /** Degrees to the right. */
  body?: Keys;
  head?: Keys;
  headY?: Keys;
  /** Direction of the face: right and up, in shares of half the head's width. */
  lookX?: Keys;
  lookY?: Keys;
  /** Directions of the gesturing arm, and then of the other one. */
  upper?: Keys;
  fore?: Keys;
  hand?: Keys;
  otherUpper?: Keys;
  otherFore?: Keys;
  otherHand?: Keys;
  /** Heights of the lifted feet. */
  footL?: Keys;
  footR?: Keys;
  /** Strength of the breathing, 1 by default. */
  breath?: number;
  face?: [time: number, face: string][];
  /** Times at which the eyes shut for a moment. */
  blinks?: number[];
  labels?: [number, string][];
  /** Opacity of the figure. */
  alpha?: Keys;
}

/** Returns keys that end with their first value, so that the movement can repeat. */
const round = (duration: number, ...keys: Keys): Keys => [[0, keys[0]![1]], ...keys.slice(1), [duration, keys[0]![1]]];

const IDLE: Move = {
  duration: 4000,
  hipsX: round(4000, [0, 0], [1000, 0.006], [2600, -0.007]),
  hips: round(4000, [0, 0], [1200, 0.5], [2800, -0.6]),
  body: round(4000, [0, 0], [1400, -0.6], [3000, 0.7]),
  head: round(4000, [0, 0], [900, 1.2], [1700, 0.8], [3000, -1.6]),
  lookX: round(4000, [0, 0], [1900, 0], [2250, -0.05], [3000, -0.05], [3400, 0]),
  upper: round(4000, [0, null], [4000, null]),
  blinks: [900, 3250],
};

/** Sits with the hands in the lap. */
export const SITTING: Move = {
  duration: 4400,
  body: round(4400, [0, 0], [1500, -0.6], [3200, 0.7]),
  head: round(4400, [0, 0], [1000, 2], [2400, 1], [3400, -2.5]),
  lookX: round(4400, [0, 0], [1900, 0], [2250, -0.05], [3200, -0.05], [3700, 0]),
  upper: [[0, 14]],
  fore: [[0, -44]],
  otherUpper: [[0, 14]],
  otherFore: [[0, -44]],
  blinks: [1200, 3500],
};

/** The customer looks out for the ordered items. */
const WAIT: Move = {
  duration: 4400,
  hipsX: round(4400, [0, 0], [1100, 0.01], [3000, -0.012]),
  hips: round(4400, [0, 0], [1100, 1], [3000, -1.2]),
  body: round(4400, [0, 0], [1300, -1], [3200, 1.2]),
  head: round(4400, [0, 0], [700, 3.5], [1700, 3], [2300, -3], [3400, -3.5]),
  lookX: round(4400, [0, 0], [500, 0.09], [1700, 0.09], [2100, -0.09], [3500, -0.09], [3900, 0]),
  lookY: round(4400, [0, 0], [900, -0.05], [1700, -0.03], [2600, 0.04]),
  blinks: [450, 2050, 3850],
};

/** The first of the ordered items is on the board. */
const NOTICE: Move = {
  duration: 1000,
  squash: [[0, 0], [140, 0.05], [330, -0.05], [560, 0.02], [1000, 0]],
  y: [[0, 0], [150, 0], [340, 0.035], [540, 0], [1000, 0]],
  head: [[0, 0], [320, -5], [700, 3], [1000, 3]],
  lookY: [[0, 0], [300, 0.07], [1000, 0.02]],
  upper: [[0, null], [340, 42], [720, 26], [1000, 26]],
  fore: [[0, null], [340, 150], [720, 138], [1000, 138]],
  face: [[0, 'surprise'], [520, 'expect']],
};

const HOPE: Move = {
  duration: 2400,
  hipsX: round(2400, [0, 0], [600, 0.014], [1800, -0.014]),
  hips: round(2400, [0, 0], [600, 1.6], [1800, -1.6]),
  body: round(2400, [0, 0], [700, -1.4], [1900, 1.4]),
  head: round(2400, [0, 3], [600, 5], [1800, -2]),
  lookY: round(2400, [0, 0.02], [1200, -0.04]),
  upper: round(2400, [0, 26], [1200, 28]),
  fore: round(2400, [0, 138], [600, 146], [1200, 136], [1800, 146]),
  face: [[0, 'expect']],
  blinks: [1500],
};

/** All ordered items are on the board. */
const JOY: Move = {
  duration: 1200,
  squash: [[0, 0], [170, 0.09], [380, -0.07], [620, 0.08], [800, -0.04], [1200, 0]],
  y: [[0, 0], [180, 0], [400, 0.13], [610, 0], [650, 0], [820, 0.05], [980, 0], [1200, 0]],
  head: [[0, 0], [180, 4], [420, -5], [800, 4], [1200, 0]],
  upper: [[0, null], [170, 30], [400, 122], [800, 112], [1200, 62]],
  fore: [[0, null], [170, 60], [400, 152], [800, 148], [1200, 152]],
  otherUpper: [[0, null], [170, 30], [400, 122], [800, 112], [1200, 62]],
  otherFore: [[0, null], [170, 60], [400, 152], [800, 148], [1200, 152]],
  face: [[0, 'surprise'], [300, 'happy']],
};

const GLAD: Move = {
  duration: 1600,
  squash: round(1600, [0, 0], [200, 0.04], [400, -0.02], [800, 0], [1000, 0.04], [1200, -0.02]),
  y: round(1600, [0, 0], [210, 0], [410, 0.035], [610, 0], [1010, 0], [1210, 0.035], [1410, 0]),
  hips: round(1600, [0, 0], [400, 2], [1200, -2]),
  body: round(1600, [0, 0], [400, -2], [1200, 2]),
  head: round(1600, [0, 0], [400, 5], [1200, -5]),
  upper: round(1600, [0, 62], [400, 74], [800, 62], [1200, 74]),
  fore: round(1600, [0, 152], [400, 166], [800, 152], [1200, 166]),
  otherUpper: round(1600, [0, 62], [400, 74], [800, 62], [1200, 74]),
  otherFore: round(1600, [0, 152], [400, 166], [800, 152], [1200, 166]),
  face: [[0, 'happy']],
  blinks: [760],
};

/** The customer comes up from below and greets. */
const ENTER: Move = {
  duration: 1500,
  y: [[0, -1.5], [60, -1.4], [380, 0.07], [560, -0.012], [720, 0], [1500, 0]],
  squash: [[0, -0.04], [300, -0.07], [430, 0.02], [580, 0.05], [760, 0], [1500, 0]],
  head: [[0, 0], [380, -5], [700, 5], [1200, 4], [1500, 0]],
  upper: [[0, null], [360, null], [600, 86], [1180, 86], [1500, null]],
  fore: [[0, null], [360, null], [580, 172], [720, 142], [860, 174], [1000, 142], [1140, 170], [1500, null]],
  face: [[0, 'happy'], [1420, 'normal']],
  blinks: [640],
};

/**
 * The customer takes the items, says thank you and ducks away, at the time of the label. From 2000 ms on, the movement is another farewell,
 * which can be played by itself.
 */
const LEAVE: Move = {
  duration: 3150,
  squash: [[0, 0], [130, 0.07], [320, -0.06], [520, 0.05], [680, 0], [900, 0.06], [1010, 0.04], [1250, -0.05], [1990, 0], [2000, 0], [2180, 0.06],
    [2360, -0.04], [2560, 0.02], [2780, 0.08], [3150, -0.05]],
  y: [[0, 0], [140, 0], [330, 0.11], [510, 0], [900, 0], [980, 0.03], [1250, -1.6], [1980, -1.6], [2000, 0], [2180, 0], [2360, 0.06], [2520, 0],
    [2780, 0], [2860, 0.03], [3150, -1.6]],
  head: [[0, 0], [320, -5], [640, 6], [900, 8], [1250, 0], [1990, 0], [2000, 0], [2360, -4], [2700, 6], [3150, 0]],
  upper: [[0, null], [320, 116], [620, 80], [1000, 80], [1250, null], [1990, null], [2000, null], [2360, 95], [2800, 95], [3150, null]],
  fore: [[0, null], [320, 150], [560, 142], [680, 174], [800, 142], [920, 174], [1250, null], [1990, null], [2000, null], [2340, 170],
    [2460, 142], [2580, 174], [2700, 142], [2820, 170], [3150, null]],
  otherUpper: [[0, null], [320, 110], [640, 40], [1250, null]],
  otherFore: [[0, null], [320, 148], [640, 126], [1250, null]],
  face: [[0, 'happy'], [1990, 'normal'], [2160, 'happy']],
  labels: [[1250, 'tuichang']],
};

const MAGIC: Move = {
  duration: 2200,
  squash: [[0, 0], [350, 0.05], [700, -0.05], [1300, -0.02], [2200, 0]],
  hips: [[0, 0], [350, -3], [800, 4], [1300, -3], [2200, 0]],
  body: [[0, 0], [350, 3], [800, -4], [1300, 3], [2200, 0]],
  head: [[0, 0], [350, -6], [800, 6], [1300, -4], [2200, 0]],
  upper: [[0, null], [350, 30], [700, 116], [950, 92], [1200, 122], [1500, 90], [1850, 60], [2200, null]],
  fore: [[0, null], [350, 60], [700, 168], [950, 112], [1200, 172], [1500, 95], [1850, 80], [2200, null]],
  otherUpper: [[0, null], [700, 50], [1500, 58], [2200, null]],
  otherFore: [[0, null], [700, 80], [1500, 95], [2200, null]],
  face: [[0, 'proud'], [1150, 'happy'], [2050, 'normal']],
};

/** Cheers after a great success. */
const TRIUMPH: Move = {
  duration: 2000,
  squash: [[0, 0], [200, 0.09], [430, -0.08], [660, 0.07], [900, -0.04], [1120, 0.05], [1400, 0], [2000, 0]],
  y: [[0, 0], [210, 0], [450, 0.17], [650, 0], [700, 0], [910, 0.09], [1110, 0], [2000, 0]],
  body: [[0, 0], [450, -4], [900, 4], [1300, 0], [2000, 0]],
  head: [[0, 0], [200, 5], [450, -7], [900, 6], [1300, -3], [2000, 0]],
  upper: [[0, null], [200, 25], [450, 126], [900, 112], [1300, 124], [1600, 116], [2000, null]],
  fore: [[0, null], [200, 50], [450, 154], [900, 146], [1300, 156], [1600, 146], [2000, null]],
  otherUpper: [[0, null], [200, 25], [450, 124], [900, 112], [1300, 48], [1600, 46], [2000, null]],
  otherFore: [[0, null], [200, 50], [450, 152], [900, 146], [1300, -60], [1600, -58], [2000, null]],
  face: [[0, 'surprise'], [260, 'happy'], [1850, 'normal']],
};

/** An expression with a small movement of its own, which returns to rest. */
const express = (face: string, duration: number, more: Partial<Move>): Move => ({
  duration,
  face: [[0, face]],
  blinks: [duration * 0.62],
  ...more,
});

const FACES: Record<string, Move> = {
  impression_normal: express('normal', 2000, {
    head: [[0, 0], [350, 2], [1200, 1], [2000, 0]],
    lookY: [[0, 0], [260, -0.03], [700, 0], [2000, 0]],
  }),
  impression_happy: express('happy', 2000, {
    squash: [[0, 0], [120, 0.03], [300, -0.03], [500, 0.01], [700, 0], [2000, 0]],
    head: [[0, 0], [300, -4], [620, 5], [1000, 3], [1500, 4], [2000, 0]],
    hips: [[0, 0], [400, 1.5], [1100, -1.5], [2000, 0]],
    upper: [[0, null], [320, 34], [1300, 32], [2000, null]],
    fore: [[0, null], [320, 120], [700, 112], [1100, 122], [1400, 115], [2000, null]],
  }),
  impression_think: express('think', 2400, {
    body: [[0, 0], [500, 2], [1800, 2], [2400, 0]],
    head: [[0, 0], [450, 7], [1700, 8], [2400, 0]],
    lookX: [[0, 0], [420, 0.1], [1800, 0.1], [2400, 0]],
    lookY: [[0, 0], [420, 0.06], [1800, 0.06], [2400, 0]],
    upper: [[0, null], [450, 20], [1900, 20], [2400, null]],
    fore: [[0, null], [450, -158], [900, -152], [1300, -160], [1900, -156], [2400, null]],
  }),
  impression_surprise: express('surprise', 1800, {
    squash: [[0, 0], [110, 0.06], [260, -0.07], [520, 0.01], [800, 0], [1800, 0]],
    y: [[0, 0], [120, 0], [260, 0.045], [420, 0], [1800, 0]],
    head: [[0, 0], [250, -5], [800, -2], [1800, 0]],
    lookY: [[0, 0], [250, 0.07], [1400, 0.04], [1800, 0]],
    upper: [[0, null], [260, 44], [1300, 38], [1800, null]],
    fore: [[0, null], [260, 128], [1300, 122], [1800, null]],
    otherUpper: [[0, null], [260, 44], [1300, 38], [1800, null]],
    otherFore: [[0, null], [260, 128], [1300, 122], [1800, null]],
  }),
  impression_proud: express('proud', 2200, {
    squash: [[0, 0], [400, -0.035], [1700, -0.03], [2200, 0]],
    head: [[0, 0], [450, -6], [1000, -4], [1700, -6], [2200, 0]],
    lookY: [[0, 0], [420, 0.1], [1700, 0.09], [2200, 0]],
    upper: [[0, null], [450, 46], [1700, 46], [2200, null]],
    fore: [[0, null], [450, -58], [1700, -56], [2200, null]],
    otherUpper: [[0, null], [450, 46], [1700, 46], [2200, null]],
    otherFore: [[0, null], [450, -58], [1700, -56], [2200, null]],
  }),
  impression_expect: express('expect', 2000, {
    y: [[0, 0], [300, 0.02], [700, 0.012], [1100, 0.02], [2000, 0]],
    head: [[0, 0], [350, 6], [1500, 5], [2000, 0]],
    lookY: [[0, 0], [350, 0.05], [1500, 0.03], [2000, 0]],
    upper: [[0, null], [400, 16], [1500, 16], [2000, null]],
    fore: [[0, null], [400, -128], [800, -134], [1200, -128], [1500, -133], [2000, null]],
    otherUpper: [[0, null], [400, 16], [1500, 16], [2000, null]],
    otherFore: [[0, null], [400, -128], [800, -134], [1200, -128], [1500, -133], [2000, null]],
  }),
  impression_Blink: { duration: 700, blinks: [60, 380] },
  impression_idle: { ...IDLE, duration: 4000 },
  /** Offers a present. */
  impression_libao: {
    duration: 2400,
    hips: round(2400, [0, -2], [1200, 1.5]),
    body: round(2400, [0, 2], [1200, -1.5]),
    head: round(2400, [0, 5], [1200, -3]),
    upper: round(2400, [0, 62], [600, 68], [1200, 62], [1800, 68]),
    fore: round(2400, [0, 104], [600, 112], [1200, 104], [1800, 112]),
    hand: round(2400, [0, 96], [1200, 104]),
    face: [[0, 'happy']],
    blinks: [1500],
  },
};

export const MOVES: Record<string, Move> = {
  action_idle: IDLE,
  action_dingdan1: WAIT,
  action_dingdan2: NOTICE,
  action_dingdan2_loop: HOPE,
  action_dingdan3: JOY,
  action_dingdan3_loop: GLAD,
  action_chuchang: ENTER,
  action_tuichang: LEAVE,
  action_magic: MAGIC,
  '3_1': TRIUMPH,
  ...FACES,
};

/** Movements that only the player's character makes, in the dressing room. */
export const MIRROR_MOVES: Record<string, Move> = {
  action_idle_huanzhuang: {
    duration: 4800,
    hipsX: round(4800, [0, 0], [1200, 0.014], [2400, 0.008], [3700, -0.014]),
    hips: round(4800, [0, 0], [1200, 1.6], [3700, -1.8]),
    body: round(4800, [0, 0], [1300, -1.6], [3800, 1.8]),
    head: round(4800, [0, 0], [1100, 4], [2200, 2], [3400, -4]),
    lookX: round(4800, [0, 0], [900, 0.07], [2000, 0.07], [2500, -0.07], [3900, -0.07], [4300, 0]),
    lookY: round(4800, [0, 0], [1000, -0.07], [1900, -0.06], [2600, 0.02]),
    upper: round(4800, [0, null], [1000, 22], [2000, 22], [2600, null]),
    otherUpper: round(4800, [0, null], [2800, null], [3300, 22], [4200, 22]),
    face: [[0, 'normal'], [2700, 'happy'], [3900, 'normal']],
    blinks: [800, 2400, 4300],
  },
  action_cheerup_huanzhuang: { ...TRIUMPH, duration: 2000 },
  action_happy_huangzhuang: {
    duration: 2600,
    squash: [[0, 0], [200, 0.05], [450, -0.04], [800, 0.04], [1050, -0.03], [1500, 0.04], [1750, -0.03], [2200, 0], [2600, 0]],
    y: [[0, 0], [210, 0], [460, 0.05], [700, 0], [820, 0], [1060, 0.05], [1300, 0], [1510, 0], [1760, 0.05], [2000, 0], [2600, 0]],
    hips: [[0, 0], [460, 5], [1060, -5], [1760, 5], [2600, 0]],
    body: [[0, 0], [460, -6], [1060, 6], [1760, -6], [2600, 0]],
    head: [[0, 0], [460, 8], [1060, -8], [1760, 8], [2600, 0]],
    upper: [[0, null], [460, 70], [1060, 48], [1760, 70], [2600, null]],
    fore: [[0, null], [460, 120], [1060, 88], [1760, 120], [2600, null]],
    otherUpper: [[0, null], [460, 48], [1060, 70], [1760, 48], [2600, null]],
    otherFore: [[0, null], [460, 88], [1060, 120], [1760, 88], [2600, null]],
    face: [[0, 'happy'], [2450, 'normal']],
    blinks: [1250],
  },
  /** A curtsy, with the skirt held aside and the knees bent. */
  action_bow_huanzhuang: {
    duration: 2400,
    hipsY: [[0, 0], [700, -0.075], [1300, -0.08], [2000, 0], [2400, 0]],
    body: [[0, 0], [700, 3], [1300, 3], [2000, 0], [2400, 0]],
    head: [[0, 0], [350, -2], [750, 9], [1350, 10], [2000, 0], [2400, 0]],
    headY: [[0, 0], [750, -0.035], [1350, -0.035], [2000, 0], [2400, 0]],
    lookY: [[0, 0], [750, -0.16], [1350, -0.16], [1900, 0.02], [2400, 0]],
    upper: [[0, null], [600, 46], [1400, 48], [2100, null], [2400, null]],
    fore: [[0, null], [600, 22], [1400, 22], [2100, null], [2400, null]],
    otherUpper: [[0, null], [600, 46], [1400, 48], [2100, null], [2400, null]],
    otherFore: [[0, null], [600, 22], [1400, 22], [2100, null], [2400, null]],
    face: [[0, 'normal'], [640, 'shut'], [1420, 'happy'], [2250, 'normal']],
  },
  action_clap_huanzhuang: clapping(),
};

function clapping(): Move {
  const beats = [500, 800, 1100, 1400, 1700];
  const hands = (open: number, shut: number): Keys => [[0, null], ...beats.flatMap((at): Keys => [[at - 130, open], [at, shut]]), [2300, null]];
  return {
    duration: 2300,
    squash: [[0, 0], ...beats.flatMap((at): Keys => [[at - 130, -0.012], [at, 0.014]]), [2300, 0]],
    head: [[0, 0], [500, 5], [1100, -4], [1700, 5], [2300, 0]],
    hips: [[0, 0], [500, 1.5], [1100, -1.5], [1700, 1.5], [2300, 0]],
    upper: hands(36, 26),
    fore: hands(-118, -142),
    otherUpper: hands(36, 26),
    otherFore: hands(-118, -142),
    face: [[0, 'happy'], [2150, 'normal']],
    blinks: [1250],
  };
}
