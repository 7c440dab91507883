import { breakable } from './text_break';
import type { Run } from './text_markup';
import { bodyOf, widthOf } from './text_measure';

/** Between parts of a word, where it may be divided. Nobody sees it elsewhere. */
const JOINT = '\u00ad';

/** A run, or what fits of it, at its place in a line. */
export interface Piece {
  run: Run;
  text: string;
  x: number;
  width: number;
}

export interface Line {
  pieces: Piece[];
  width: number;
  height: number;
  /** From the line's top to the foot of its letters. */
  baseline: number;
}

export interface TextLayout {
  lines: Line[];
  width: number;
  height: number;
  /** A word was longer than a line. */
  cutsWords: boolean;
  /** How often a word goes on in the next line. */
  dividedWords: number;
}

export interface LayoutRules {
  /** Letters wrap at this width; Infinity for as long as they like. */
  width: number;
  lineHeight: number;
  letterSpacing: number;
  /** How wide a picture is that stands in the text with a height. */
  imageWidth: (address: string, height: number) => number;
}

/** Sets runs in lines. */
export function layoutText(runs: readonly Run[], rules: LayoutRules): TextLayout {
  const lines: Line[] = [];
  let line = newLine();
  let cutsWords = false;
  let dividedWords = 0;
  const end = (run: Run) => {
    lines.push(closeLine(line, run, rules.lineHeight));
    line = newLine();
  };
  for (const run of runs) {
    if (run.image !== undefined) {
      const width = rules.imageWidth(run.image, run.size);
      if (line.width + width > rules.width && line.pieces.length) end(run);
      put(line, { run, text: '', x: line.width, width });
      continue;
    }
    run.text.split('\n').forEach((paragraph, index) => {
      if (index) end(run);
      addWords(paragraph, run);
    });
  }
  const last = runs.at(-1);
  if (last) end(last);
  if (lines.length > 1) for (const it of lines) giveRoom(it);
  return {
    lines,
    width: lines.reduce((width, it) => Math.max(width, it.width), 0),
    height: lines.reduce((height, it) => height + it.height, 0),
    cutsWords,
    dividedWords,
  };

  function addWords(words: string, run: Run): void {
    const measure = (it: string) => widthOf(it, run, rules.letterSpacing);
    const text = words.replaceAll(JOINT, '');
    const whole = measure(text);
    if (line.width + whole <= rules.width) {
      if (text) put(line, { run, text, x: line.width, width: whole });
      return;
    }
    for (const parts of breakable(words).map((it) => it.split(JOINT))) {
      if (line.width + measure(parts.join('').trimEnd()) > rules.width && line.pieces.length) {
        if (line.pieces.at(-1)!.text.endsWith('-')) dividedWords++;
        end(run);
      }
      // A word longer than a line is divided at its joints.
      while (parts.length > 1 && measure(parts.join('').trimEnd()) > rules.width) {
        let fitting = parts.length - 1;
        while (fitting > 1 && measure(`${parts.slice(0, fitting).join('')}-`) > rules.width) fitting--;
        const start = `${parts.splice(0, fitting).join('')}-`;
        if (measure(start) > rules.width) cutsWords = true;
        put(line, { run, text: start, x: line.width, width: measure(start) });
        dividedWords++;
        end(run);
      }
      const word = parts.join('');
      if (measure(word.trimEnd()) <= rules.width) put(line, { run, text: word, x: line.width, width: measure(word) });
      // One without joints is cut where the line ends.
      else {
        cutsWords = true;
        for (const letter of word) {
          if (line.width + measure(letter) > rules.width && line.pieces.length) {
            dividedWords++;
            end(run);
          }
          put(line, { run, text: letter, x: line.width, width: measure(letter) });
        }
      }
    }
  }
}

/** Lines may stand close to each other where letters are low, but not those of Thai and Chinese, which are as high as their line. */
const HIGH = /[\u0e00-\u0e7f\u2e80-\u9fff\uf900-\ufaff]/;

function giveRoom(line: Line): void {
  if (!line.pieces.some((it) => HIGH.test(it.text))) return;
  const missing = Math.max(...line.pieces.map((it) => it.run.size - line.height), 0);
  line.height += missing;
  line.baseline += missing / 2;
}

function newLine(): Line {
  return { pieces: [], width: 0, height: 0, baseline: 0 };
}

/** Joins what has the same look. */
function put(line: Line, piece: Piece): void {
  const last = line.pieces.at(-1);
  if (last && last.run === piece.run && last.run.image === undefined) {
    last.text += piece.text;
    last.width += piece.width;
  } else line.pieces.push(piece);
  line.width += piece.width;
}

function closeLine(line: Line, run: Run, lineHeight: number): Line {
  const last = line.pieces.at(-1);
  if (last?.text.endsWith(' ')) {
    const text = last.text.trimEnd();
    const blank = widthOf(last.text, last.run) - widthOf(text, last.run);
    last.text = text;
    last.width -= blank;
    line.width -= blank;
  }
  const tallest = line.pieces.reduce((tallest, it) => (it.run.size > tallest.size ? it.run : tallest), line.pieces[0]?.run ?? run);
  const { ascent, descent } = bodyOf(tallest);
  line.height = tallest.size * lineHeight;
  line.baseline = (line.height - ascent - descent) / 2 + ascent;
  return line;
}
