import type { Instrument } from './instruments';
import type { Placed } from './sound';

const steps: Record<string, number> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };

/** Returns the frequency in hertz of a tone such as `c#5` or `db5`, which are the same. `a4` has 440 Hz. `raised` is in semitones. */
export function frequencyOf(tone: string, raised = 0): number {
  const [, letter, sign, octave] = tone.match(/^([a-g])([#b]?)(\d)$/) ?? [];
  if (!letter) throw new Error(`"${tone}" is not a tone`);
  const shift = sign === '#' ? 1 : sign === 'b' ? -1 : 0;
  return 440 * 2 ** ((steps[letter]! + shift + 12 * (Number(octave) - 4) - 9 + raised) / 12);
}

export interface Note {
  /** In beats. */
  start: number;
  length: number;
  tones: string[];
}

/** Reads a tune: `c5/2` lasts two beats, `c5` one, `c5+e5` sounds together, `.` is a rest. `|` has no effect. */
export function notesOf(tune: string): Note[] {
  let start = 0;
  return tune
    .split(/[\s|]+/)
    .filter(Boolean)
    .map((text) => {
      const [tones = '', length = '1'] = text.split('/');
      const note = { start, length: Number(length), tones: tones === '.' ? [] : tones.split('+') };
      start += note.length;
      return note;
    });
}

/** Plays a tune on an instrument. `beat` is the length of a beat in seconds. */
export function play(instrument: Instrument, tune: string, beat: number, loudness = 1, start = 0): Placed[] {
  return notesOf(tune).flatMap((note) =>
    note.tones.map((tone) => [start + note.start * beat, instrument(frequencyOf(tone), note.length * beat), loudness] as const),
  );
}
