import { breakable } from './text_break';
import { bodyOf, widthOf } from './text_measure';

/** Soft hyphen: marks where a word may be divided. It is invisible elsewhere. */
const SOFT_HYPHEN = '\u00ad';
/** Thai and Chinese letters, which are as high as the font size. Their lines need more distance than those of lower letters. */
const HIGH = /[\u0e00-\u0e7f\u2e80-\u9fff\uf900-\ufaff]/;

/** A text and the look of its letters. */
export interface Lettering {
  text: string;
  size: number;
  weight: number;
  color: string;
}

export interface Line {
  text: string;
  width: number;
  height: number;
  /** Distance from the top of the line to the baseline of its letters. */
  baseline: number;
}

export interface TextLayout {
  lettering: Lettering;
  lines: Line[];
  width: number;
  height: number;
  /** Whether a word was longer than a line and had to be cut. */
  cutsWords: boolean;
  /** Number of line breaks inside words. */
  dividedWords: number;
}

export interface LayoutRules {
  /** Width at which lines wrap; Infinity if they don't. */
  width: number;
  lineHeight: number;
  letterSpacing: number;
}

/** Splits a text into lines and measures them. */
export function layoutText(lettering: Lettering, rules: LayoutRules): TextLayout {
  const { text, size } = lettering;
  const { ascent, descent } = bodyOf(lettering);
  const height = size * rules.lineHeight;
  const baseline = (height - ascent - descent) / 2 + ascent;
  const lines: Line[] = [];
  let line = { text: '', width: 0 };
  let cutsWords = false;
  let dividedWords = 0;
  if (text) {
    for (const paragraph of text.split('\n')) {
      addWords(paragraph);
      end();
    }
  }
  if (lines.length > 1) for (const it of lines) giveRoom(it, size);
  return {
    lettering,
    lines,
    width: lines.reduce((width, it) => Math.max(width, it.width), 0),
    height: lines.reduce((height, it) => height + it.height, 0),
    cutsWords,
    dividedWords,
  };

  function measure(it: string): number {
    return widthOf(it, lettering, rules.letterSpacing);
  }

  function put(it: string): void {
    line.text += it;
    line.width += measure(it);
  }

  function end(): void {
    if (line.text.endsWith(' ')) {
      const shown = line.text.trimEnd();
      line = { text: shown, width: line.width - widthOf(line.text, lettering) + widthOf(shown, lettering) };
    }
    lines.push({ ...line, height, baseline });
    line = { text: '', width: 0 };
  }

  function addWords(words: string): void {
    const whole = words.replaceAll(SOFT_HYPHEN, '');
    if (measure(whole) <= rules.width) {
      put(whole);
      return;
    }
    for (const parts of breakable(words).map((it) => it.split(SOFT_HYPHEN))) {
      if (line.width + measure(parts.join('').trimEnd()) > rules.width && line.text) {
        if (line.text.endsWith('-')) dividedWords++;
        end();
      }
      // A word longer than a line is divided at its soft hyphens.
      while (parts.length > 1 && measure(parts.join('').trimEnd()) > rules.width) {
        let fitting = parts.length - 1;
        while (fitting > 1 && measure(`${parts.slice(0, fitting).join('')}-`) > rules.width) fitting--;
        const start = `${parts.splice(0, fitting).join('')}-`;
        if (measure(start) > rules.width) cutsWords = true;
        put(start);
        dividedWords++;
        end();
      }
      const word = parts.join('');
      if (measure(word.trimEnd()) <= rules.width) put(word);
      // A word without soft hyphens is cut where the line ends.
      else {
        cutsWords = true;
        for (const letter of word) {
          if (line.width + measure(letter) > rules.width && line.text) {
            dividedWords++;
            end();
          }
          put(letter);
        }
      }
    }
  }
}

function giveRoom(line: Line, size: number): void {
  if (!HIGH.test(line.text)) return;
  const missing = Math.max(size - line.height, 0);
  line.height += missing;
  line.baseline += missing / 2;
}
