/** Not the one that never breaks. */
const BLANK = ' \\t\\n\\r\\u3000';
const THAI = '\\u0e00-\\u0e7f';
const WIDE = '\\u2e80-\\u9fff\\uf900-\\ufaff\\uff00-\\uffef';
/** Up to a hyphen between letters, or up to the end of the word. */
const WORD = `[^${BLANK}${THAI}${WIDE}]+?(?:(?<=\\p{L})-(?=\\p{L})|(?=[${BLANK}${THAI}${WIDE}]|$))`;
const PIECES = new RegExp(`[${BLANK}]+|[${THAI}]+|[${WIDE}]|${WORD}`, 'gu');
const IS_THAI = new RegExp(`^[${THAI}]`);
/** Never begin a line. */
const CLOSING = /^[\s、。，．！？；：）」』】》〉”’…—～·!?.,;:)\]}%]/u;
/** Never end a line. */
const OPENING = /[（「『【《〈“‘([{\u00a0]$/u;

/** Thai: belongs to the letter before it. */
const DEPENDENT = /^[\u0e30-\u0e3a\u0e45-\u0e4e]/;
/** Thai: a vowel that waits for its consonant. The word \u0e01\u0e47 is whole. */
const UNFINISHED = /[\u0e31\u0e40-\u0e44]$|(?<!^\u0e01)\u0e47$/;
/** Thai: a consonant alone, or silent ones, are no word. */
const LONE = /^[\u0e01-\u0e2e]$|^[\u0e01-\u0e2e]{1,2}\u0e4c$/;

let thai: Intl.Segmenter | undefined;

/** The pieces of a text between which a line may end: words, with the blanks behind them, and single wide letters. */
export function breakable(text: string): string[] {
  const pieces: string[] = [];
  for (const piece of text.match(PIECES) ?? []) {
    for (const part of IS_THAI.test(piece) ? thaiWords(piece) : [piece]) {
      const last = pieces.at(-1);
      if (last !== undefined && (CLOSING.test(part) || OPENING.test(last))) pieces[pieces.length - 1] = last + part;
      else pieces.push(part);
    }
  }
  return pieces;
}

/** Thai is written without blanks between its words. Foreign words, which no dictionary has, stay whole. */
function thaiWords(text: string): string[] {
  if (typeof Intl.Segmenter !== 'function') return [...text];
  thai ??= new Intl.Segmenter('th', { granularity: 'word' });
  const words: string[] = [];
  let last = '';
  for (const { segment } of thai.segment(text)) {
    const goesOn = last && (DEPENDENT.test(segment) || UNFINISHED.test(last) || LONE.test(last) || LONE.test(segment));
    if (goesOn) words[words.length - 1] += segment;
    else words.push(segment);
    last = segment;
  }
  return words;
}
