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

/** Thai is written without blanks between its words. */
function thaiWords(text: string): string[] {
  if (typeof Intl.Segmenter !== 'function') return [...text];
  thai ??= new Intl.Segmenter('th', { granularity: 'word' });
  return Array.from(thai.segment(text), (it) => it.segment);
}
