import { timers } from '../engine/clock';

/** Checks whether the text has a wide character, which is any beyond the first 256. */
export function isChinese(text: string): boolean {
  for (let i = 0; i < text.length; i++) if (text.charCodeAt(i) > 0xff) return true;
  return false;
}

/** Adds line breaks to the text of a speech bubble: after 7 wide characters in Chinese, after 14 characters in any other language. */
export function strBr(text: string, language = 'zh_CN'): string {
  let [broken, width] = ['', 0];
  for (const character of text) {
    broken += character;
    width += language === 'zh_CN' && isChinese(character) ? 2 : 1;
    if (width < 14) continue;
    broken += '\n';
    width = 0;
  }
  return broken;
}

const largestFont = 100;

/** Returns the largest font size at which the text fits the box. Returns undefined for an empty text or box. */
export function getFontSize(text: string, width: number, height: number): number | undefined {
  if (!text || !width || !height) return undefined;
  let halves = 0;
  for (const character of text) halves += isChinese(character) ? 2 : 1;
  const cells = Math.ceil(halves / 2);
  let size = 1;
  while (size < largestFont && Math.ceil(cells / Math.floor(width / (size + 1))) * (size + 1) <= height) size += 1;
  return size;
}

/** Any object that shows a text. */
export interface TextHolder {
  text: string;
}

interface Typing {
  field: TextHolder;
  text: string;
  shown: number;
  handler: (() => void) | undefined;
}

/** The text that is being typed. There is only one at a time. */
let typing: Typing | undefined;

/** Types out the field's text, one character every 50 ms. `handler` runs once, when the whole text is visible. */
export function TypeTextEffect(field: TextHolder, handler?: () => void): Promise<true> {
  const { text } = field;
  if (typing) StopTypeTextEffect(typing.field);
  typing = { field, text, shown: 0, handler };
  field.text = '';
  timers.loop(50, typing, showText, [typing]);
  return Promise.resolve(true);
}

function showText(it: Typing): void {
  it.shown += 1;
  if (it.shown >= it.text.length) StopTypeTextEffect(it.field);
  else it.field.text = it.text.slice(0, it.shown);
}

/** Stops typing and shows the whole text immediately. */
export function StopTypeTextEffect(field: TextHolder): void {
  if (typing?.field !== field) return;
  const { text, handler } = typing;
  timers.clear(typing, showText);
  typing = undefined;
  field.text = text;
  handler?.();
}
