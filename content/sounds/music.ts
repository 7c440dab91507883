import { bass, brush, celesta, drop, type Instrument, kalimba, marimba, pad, string, wood } from './instruments';
import { add, RATE, randoms, room, type Samples, silence } from './sound';
import { frequencyOf, notesOf } from './tune';

interface Line {
  instrument: Instrument;
  tune: string;
  loudness: number;
  /** From 0, left, to 1, right. */
  place: number;
}

interface Piece {
  beatsPerMinute: number;
  /** How late a tone between two beats comes, in beats; what makes a tune stroll. */
  swing: number;
  lines: Line[];
  /** Adds the unsteady turning of an old record player. */
  worn?: boolean;
}

/** The lowest tone, the one it takes turns with, and what lies above. */
const chords: Record<string, [root: string, fifth: string, above: string]> = {
  C: ['c3', 'g2', 'e4+g4+a4'],
  C7: ['c3', 'g2', 'e4+g4+bb4'],
  'C/G': ['g2', 'c3', 'e4+g4+c5'],
  Dm: ['d3', 'a2', 'f4+a4+c5'],
  D7: ['d3', 'a2', 'f#4+a4+c5'],
  E7: ['e2', 'b2', 'd4+g#4+b4'],
  F: ['f2', 'c3', 'f4+a4+c5'],
  'F/C': ['c3', 'f2', 'f4+a4+c5'],
  'F#o': ['f#2', 'c3', 'eb4+a4+c5'],
  G: ['g2', 'd3', 'd4+g4+b4'],
  G7: ['g2', 'd3', 'f4+g4+b4'],
  Gm: ['g2', 'd3', 'd4+g4+bb4'],
  Am: ['a2', 'e3', 'e4+g4+c5'],
  A7: ['a2', 'e3', 'e4+g4+c#5'],
  Bb: ['bb2', 'f2', 'd4+f4+bb4'],
  Bo: ['b2', 'f2', 'd4+f4+g#4'],
  B7: ['b2', 'f#2', 'd#4+a4+b4'],
};

/** Plays a pattern of a bar over every chord: `R` is its lowest tone, `F` the other one, `A` what lies above. */
function over(bars: string, pattern: string): string {
  return bars
    .split(' ')
    .map((bar) => {
      const [root, fifth, above] = chords[bar]!;
      return pattern.replaceAll('R', root).replaceAll('F', fifth).replaceAll('A', above);
    })
    .join(' ');
}

const repeat = (bar: string, times: number): string => Array(times).fill(bar).join(' ');
const rest = (beats: number): string => `./${beats}`;

/** Drops fall now and then, each into the bucket of a tone that fits. */
function rain(bars: string, beats: number, seed: number): string {
  const random = randoms(seed);
  return bars
    .split(' ')
    .map((bar) => {
      const tones = chords[bar]![2].split('+');
      const at = Math.floor((random() + 1) * beats) / 2;
      return random() < -0.2 ? rest(beats) : `${rest(at)} ${tones[Math.floor((random() + 1) * 1.5)]}/${beats - at}`;
    })
    .join(' ');
}

// The stroll through the house: somebody is careful not to wake anyone, and trips over the same stair every time.
const strollBars = 'C Am Dm G7 C E7 D7 G7';
const stroll = `
  g4/.5 c5/.5 e5 d#5/.5 e5/1.5 | c5/.5 e5/.5 g5 f#5/.5 g5/1.5 | a5 f5/.5 d5 f5/.5 a5 | g5/.5 f5/.5 d5/.5 b4/1.5 .
  g4/.5 c5/.5 e5 d#5/.5 e5/1.5 | b4/.5 e5/.5 g#5 g5/.5 g#5/1.5 | a5/.5 c6/.5 a5/.5 f#5/1.5 d5 | f5/.5 e5/.5 d5/.5 b4/.5 g4 .`;
const gardenBars = 'F F#o C/G A7 D7 G7 C G7';
const garden = `
  a5/1.5 g5/.5 f5 a5 | a5 f#5/.5 d#5/1 ./.5 c5 | e5/1.5 f5/.5 g5 e5 | c#5/.5 e5/.5 g5 a5/.5 g5/1.5
  f#5 a5/.5 f#5 d5/.5 c5 | b4/.5 d5/.5 f5/.5 g5/1.5 . | e5/.5 ./.5 e5/.5 ./.5 d#5/.5 e5/1.5 | d5/.5 b4/.5 g4 ./2`;
const strollEndBars = 'C Am G7 C';
const strollEnd = `
  g4/.5 c5/.5 e5 d#5/.5 e5/1.5 | c5/.5 e5/.5 g5 f#5/.5 g5/1.5 | f5/.5 a5/.5 g5/.5 f5/.5 d5 b4 | c5/.5 ./.5 g4/.5 ./.5 c5/.5 ./1.5`;

const calmBars = `${strollBars} ${gardenBars} ${strollEndBars}`;
const calm: Piece = {
  beatsPerMinute: 96,
  swing: 0.12,
  lines: [
    { instrument: marimba, tune: `${stroll} ${rest(32)} ${strollEnd}`, loudness: 0.62, place: 0.42 },
    { instrument: kalimba, tune: `${rest(32)} ${garden}`, loudness: 0.6, place: 0.6 },
    { instrument: bass, tune: `${over(calmBars.slice(0, -2), 'R/2 F/2')} c3/2 .`, loudness: 0.6, place: 0.5 },
    { instrument: string, tune: `${over(calmBars.slice(0, -2), '. A/1 ./.5 A/.5 .')} . e4+g4+c5 .`, loudness: 0.3, place: 0.7 },
    { instrument: pad, tune: `${rest(32)} ${over(gardenBars, 'A/4')}`, loudness: 0.1, place: 0.4 },
    { instrument: (frequency) => brush(0.09, frequency), tune: repeat('. g#8/.5 ./1.5 g#8', 19), loudness: 0.2, place: 0.3 },
    { instrument: drop, tune: rain(calmBars.slice(0, -2), 4, 11), loudness: 0.36, place: 0.8 },
  ],
};

const busyBars = `${strollBars} ${gardenBars} ${strollBars} ${strollEndBars}`;
const busy: Piece = {
  beatsPerMinute: 132,
  swing: 0.08,
  lines: [
    { instrument: marimba, tune: `${stroll} ${rest(32)} ${stroll} ${strollEnd}`, loudness: 0.6, place: 0.42 },
    { instrument: celesta, tune: `${rest(64)} ${over(strollBars, './3.5 A/.5')}`, loudness: 0.2, place: 0.65 },
    { instrument: kalimba, tune: `${rest(32)} ${garden}`, loudness: 0.62, place: 0.6 },
    { instrument: bass, tune: `${over(busyBars.slice(0, -2), 'R F R/1.5 F/.5')} c3 g2 c3 .`, loudness: 0.58, place: 0.5 },
    { instrument: string, tune: `${over(busyBars.slice(0, -2), './.5 A ./.5 ./.5 A ./.5')} . e4+g4+c5 ./2`, loudness: 0.28, place: 0.72 },
    {
      instrument: (frequency) => brush(0.06, frequency, 3),
      tune: repeat('e8/.5 a8/.5 e8/.5 a8/.5 e8/.5 a8/.5 e8/.5 a8/.5', 27),
      loudness: 0.15,
      place: 0.3,
    },
    { instrument: wood, tune: repeat('./1.5 e5/.5 ./1 a5 ./3.5 e5/.5', 13), loudness: 0.32, place: 0.8 },
    { instrument: drop, tune: rain(busyBars.slice(0, -2), 4, 5), loudness: 0.28, place: 0.2 },
  ],
};

// The wish recorder remembers a birthday waltz, nearly.
const waltzBars = 'F F Gm C7 F A7 Dm G7 Bb Bo F/C D7 Gm C7 F F';
const waltzTune = `
  a5/2 c6 | a5 g#5 a5 | bb5/2 d6 | bb5 a5 g5 | a5/2 f5 | e5 g5 c#6 | d6/2 a5 | b5/1.5 bb5/.5 g5
  d6/2 bb5 | b5 d6 f6 | c6/2 a5 | f#5 a5 c6 | bb5 a5 g5 | e5 g5 bb5 | a5 f5 . | f5 ./2`;
const lowWaltz = waltzTune.replace(/([a-g][#b]?)([56])/g, (_, tone: string, octave: string) => `${tone}${Number(octave) - 1}`);
const waltz: Piece = {
  beatsPerMinute: 122,
  swing: 0,
  worn: true,
  lines: [
    { instrument: celesta, tune: waltzTune, loudness: 0.55, place: 0.45 },
    { instrument: kalimba, tune: `${rest(48)} ${lowWaltz}`, loudness: 0.62, place: 0.4 },
    { instrument: celesta, tune: `${rest(48)} ${over(waltzBars.slice(0, -4), './1.5 A/.5 .')}`, loudness: 0.2, place: 0.7 },
    { instrument: bass, tune: `${over(waltzBars, 'R/3')} ${over(waltzBars.slice(0, -2), 'R/3')} f2`, loudness: 0.55, place: 0.5 },
    { instrument: string, tune: `${over(waltzBars, '. A A')} ${over(waltzBars.slice(0, -2), '. A A')}`, loudness: 0.26, place: 0.62 },
    { instrument: pad, tune: `${rest(48)} ${over(waltzBars.slice(0, -4), 'A/3')}`, loudness: 0.07, place: 0.35 },
  ],
};

// What did the needle find? Tiptoes first, then the lid comes off.
const tiptoeBars = 'Am E7 Am E7 Dm Am B7 E7';
const lidBars = 'F G C Am F G E7 E7';
const tiptoe = `
  a4/.5 ./.5 c5/.5 ./.5 b4/.5 c5/.5 a4 | g#4/.5 ./.5 b4/.5 ./.5 a4/.5 b4/.5 g#4 | a4/.5 ./.5 c5/.5 ./.5 e5/.5 d#5/.5 e5 | ./.5 e5/.5 d5/.5 b4/.5 g#4 .
  f5/.5 ./.5 d5/.5 ./.5 e5/.5 f5/.5 d5 | e5/.5 ./.5 c5/.5 ./.5 d5/.5 e5/.5 c5 | d#5/.5 f#5/.5 a5/.5 f#5/.5 d#5 b4 | e5 . g#5/.5 ./1.5`;
const lid = `
  a5/1.5 c6/.5 a5 f5 | b5/1.5 d6/.5 b5 g5 | c6 g5/.5 e5/.5 g5/2 | a5/.5 b5/.5 c6 e5/2
  a5/1.5 c6/.5 f6 c6 | d6/1.5 b5/.5 g5 b5 | g#5/.5 b5/.5 e6 d6 b5 | g#5/.5 ./.5 e5/.5 ./2.5`;
const revealEnd =
  'a4/.5 ./.5 c5/.5 ./.5 b4/.5 c5/.5 a4 | g#4/.5 ./.5 b4/.5 ./.5 a4/.5 b4/.5 g#4 | a4/.5 ./.5 e5/.5 ./.5 d#5/.5 e5/.5 c5 | a4/.5 ./.5 e4/.5 ./.5 a4/.5 ./1.5';
const revealBars = `${tiptoeBars} ${lidBars} Am E7 Am`;
const reveal: Piece = {
  beatsPerMinute: 112,
  swing: 0.06,
  lines: [
    { instrument: string, tune: `${tiptoe} ${rest(32)} ${revealEnd}`, loudness: 0.6, place: 0.45 },
    { instrument: marimba, tune: `${tiptoe} ${lid} ${revealEnd}`, loudness: 0.36, place: 0.55 },
    { instrument: celesta, tune: `${rest(32)} ${lid}`, loudness: 0.34, place: 0.65 },
    { instrument: bass, tune: `${over(revealBars, 'R/.5 ./1.5 F/.5 ./1.5')} a2/.5 ./3.5`, loudness: 0.62, place: 0.5 },
    { instrument: string, tune: `${rest(32)} ${over(lidBars, '. A/1 ./.5 A/.5 .')}`, loudness: 0.3, place: 0.75 },
    { instrument: wood, tune: repeat('./3 e5/.5 c5/.5 ./4', 9), loudness: 0.36, place: 0.25 },
    { instrument: drop, tune: rain(revealBars, 4, 8), loudness: 0.36, place: 0.8 },
  ],
};

/** The music of the game, by its file names. */
export const music: Record<string, Piece> = { 'merge BGM': calm, 'merge BGMup': busy, mainbgm: waltz, chanan: reveal };

/** Plays a piece as a loop, left and right: what still sounds at its end goes on at its beginning. */
export function perform({ beatsPerMinute, swing, lines, worn }: Piece): [left: Samples, right: Samples] {
  const beat = 60 / beatsPerMinute;
  const tunes = lines.map((line) => notesOf(line.tune));
  const beats = Math.max(...tunes.flatMap((notes) => notes.map((note) => note.start + note.length)));
  const [left, right, echoed] = [silence(beats * beat), silence(beats * beat), silence(beats * beat)];
  const human = randoms(beatsPerMinute);

  for (const [index, { instrument, loudness, place }] of lines.entries()) {
    const known = new Map<string, Samples>();
    for (const { start, length, tones } of tunes[index]!) {
      const second = (start + (start % 1 === 0.5 ? swing : 0)) * beat + 0.004 * (1 + human());
      for (const tone of tones) {
        const key = `${tone} ${length}`;
        const sound = known.get(key) ?? instrument(frequencyOf(tone), length * beat);
        known.set(key, sound);
        const touch = loudness * (1 + 0.12 * human());
        add(left, [second, sound, touch * Math.cos((place * Math.PI) / 2)]);
        add(right, [second, sound, touch * Math.sin((place * Math.PI) / 2)]);
        add(echoed, [second, sound, touch]);
      }
    }
  }
  return [withRoom(left, echoed, 0), withRoom(right, echoed, 0.0007)].map((side) => (worn ? wavering(side) : side)) as [Samples, Samples];
}

/** The room is heard twice, so that the second time it already answers to the end of the loop. */
function withRoom(dry: Samples, echoed: Samples, spread: number): Samples {
  const twice = new Float32Array(2 * echoed.length);
  twice.set(echoed);
  twice.set(echoed, echoed.length);
  const answer = room(twice, 0.9, spread).subarray(echoed.length);
  return dry.map((value, index) => value + 0.22 * answer[index]!);
}

/** Turns a little faster and slower about once in two seconds. */
function wavering(side: Samples): Samples {
  const turns = Math.round(side.length / RATE / 1.9);
  return side.map((_, index, { length }) => {
    const at = index + 28 * (1 + Math.sin((2 * Math.PI * turns * index) / length));
    const whole = Math.floor(at);
    const [now, next] = [side[whole % length]!, side[(whole + 1) % length]!];
    return now + (next - now) * (at - whole);
  });
}
