/** Spaces at which a line may break, which excludes the non-breaking space. */
const BLANK = ' \\t\\n\\r\\u3000';
const THAI = '\\u0e00-\\u0e7f';
const WIDE = '\\u2e80-\\u9fff\\uf900-\\ufaff\\uff00-\\uffef';
/** Matches a word, or a part of it up to a hyphen between letters. */
const WORD = `[^${BLANK}${THAI}${WIDE}]+?(?:(?<=\\p{L})-(?=\\p{L})|(?=[${BLANK}${THAI}${WIDE}]|$))`;
const PIECES = new RegExp(`[${BLANK}]+|[${THAI}]+|[${WIDE}]|${WORD}`, 'gu');
const IS_THAI = new RegExp(`^[${THAI}]`);
/** Characters that must not begin a line. */
const CLOSING = /^[\s、。，．！？；：）」』】》〉”’…—～·!?.,;:)\]}%]/u;
/** Characters that must not end a line. */
const OPENING = /[（「『【《〈“‘([{\u00a0]$/u;

/** Thai: characters that belong to the letter before them. */
const DEPENDENT = /^[\u0e30-\u0e3a\u0e45-\u0e4e]/;
/** Thai: ends with a vowel that needs a consonant after it. The word \u0e01\u0e47 is complete. */
const UNFINISHED = /[\u0e31\u0e40-\u0e44]$|(?<!^\u0e01)\u0e47$/;
/** Thai: a single consonant, or only silent ones, which are no word. */
const LONE = /^[\u0e01-\u0e2e]$|^[\u0e01-\u0e2e]{1,2}\u0e4c$/;

let thai: Intl.Segmenter | undefined;

/** Splits a text into pieces between which a line may break: words with the spaces after them, and single wide letters. */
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

/** Splits Thai text, which has no spaces between words, with a dictionary. Joins the pieces of foreign words that it doesn't know. */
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
