import '../engine/node';
import { expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';
import type { Sprite } from '../engine/display';
import { stage } from '../engine/stage';
import type { TextChild } from './definition';
import { box, component, load, show } from './fixture';
import type { TextField } from './index';
import { breakable } from './text_break';
import { layoutText } from './text_layout';
import { TextPainter } from './text_painter';

function showText(more: Partial<TextChild>): TextField {
  const style = { size: 20, color: '#000000' };
  load({ Main: component([{ type: 'text', name: 'text', x: 0, y: 0, width: 100, height: 48, style, ...more }]) });
  return show('Main').getChild<TextField>('text')!;
}

test('updates the size of a text as soon as its words or its font size change', () => {
  const field = showText({ fit: 'both', text: 'Gold' });
  const { width } = field;
  expect(width).toBeGreaterThan(20);
  field.text = 'Gold and gems';
  expect(field.width).toBeGreaterThan(width * 2);
  const wide = field.width;
  field.fontSize = 10;
  expect(field.width).toBeCloseTo(wide / 2, 0);
  field.text = 'one\ntwo';
  expect(field.height).toBeCloseTo(24);
  field.text = '';
  expect([field.width, field.height]).toEqual([0, 0]);
});

test('shows the new words of a text that changed in the frame in which it was hidden', () => {
  const paint = vi.spyOn(TextPainter.prototype, 'paint');
  const field = showText({ text: '9' });
  clock.step();
  field.text = '10';
  field.visible = false;
  clock.step();
  field.visible = true;
  clock.step();
  expect(paint.mock.calls.map(([{ layout }]) => layout.lines[0]!.text)).toEqual(['9', '10']);
});

test('paints texts that appear together on one canvas until one of them changes, and follows the resolution of the screen', () => {
  const words = (name: string, x: number) =>
    ({ type: 'text', name, text: name, ...box, x, style: { size: 20, color: '#000000' } }) as const;
  load({ Main: component([words('gold', 0), words('gems', 100)]) });
  const main = show('Main');
  const sources = () => main.children.map((it) => (it.node.children[0] as Sprite).texture.source);
  clock.step();
  const [shared, same] = sources();
  expect(same).toBe(shared);
  main.getChild('gems')!.text = '7';
  clock.step();
  const [first, own] = sources();
  expect([first === shared, own === shared, shared!.destroyed]).toEqual([true, false, false]);
  main.getChild('gold')!.text = '8';
  stage.fit(1652, 2936);
  clock.step();
  stage.fit(826, 1468);
  expect(sources().map((it) => it.resolution)).toEqual([2, 2]);
  expect(shared!.destroyed).toBe(true);
});

test('shows a longer text whole after the other texts on its canvas have gone', () => {
  const words = (name: string, x: number) =>
    ({ type: 'text', name, text: name, ...box, x, style: { size: 20, color: '#000000' } }) as const;
  load({ Main: component([words('gold', 0), words('gems', 100)]) });
  const main = show('Main');
  clock.step();
  const field = main.getChild<TextField>('gold')!;
  const shownWidth = () => (field.node.children[0] as Sprite).texture.frame.width;
  const canvasWidth = (field.node.children[0] as Sprite).texture.source.width;
  main.getChild('gems')!.text = '';
  clock.step();
  while (field.textWidth < canvasWidth - 16) field.text += 'i';
  clock.step();
  expect(shownWidth()).toBeGreaterThanOrEqual(field.textWidth);
});

test('fits texts by growing the field or shrinking the letters', () => {
  const long = 'A rather long text that needs more than one line';
  const grows = showText({ fit: 'height', text: long });
  expect(grows.width).toBe(100);
  expect(grows.height).toBeGreaterThan(96);
  const shrinks = showText({ fit: 'shrink', text: long });
  expect(shrinks.height).toBe(48);
  expect(shrinks.textHeight).toBeLessThanOrEqual(48.5);
  expect(shrinks.textHeight).toBeGreaterThan(24);
  const word = showText({ fit: 'shrink', text: 'Regentagszopf' });
  expect([word.textHeight < 24, word.textWidth > 90]).toEqual([true, true]);
  const single = showText({ fit: 'shrink', singleLine: true, text: 'One line, whatever comes' });
  expect(single.textWidth).toBeLessThanOrEqual(100.5);
  clock.step();
});

test.each([
  ['words with the spaces after them', 'Tap to play!', ['Tap ', 'to ', 'play!']],
  ['Chinese letters, but not before a full stop or after an opening mark', '点击「开始」。好', ['点', '击', '「开', '始」。', '好']],
  ['Thai words, which have no spaces between them', 'แตะเพื่อเล่น', ['แตะ', 'เพื่อ', 'เล่น']],
  ['Thai words, including foreign ones that are in no dictionary', 'เทียร่าร่มกันแดด', ['เทียร่า', 'ร่ม', 'กันแดด']],
  ['the parts of hyphenated words, but not before a number', 'Tropfen-Ohrring -5', ['Tropfen-', 'Ohrring ', '-5']],
  [
    'words, but not at a non-breaking space',
    'for 2\u00a0×\u00a0Star, and ดาว\u00a0×\u00a02',
    ['for ', '2\u00a0×\u00a0Star, ', 'and ', 'ดาว\u00a0×\u00a02'],
  ],
  ['words and letters of a mixed text', '升到Lv.3 吧', ['升', '到', 'Lv.3 ', '吧']],
])('splits a text into %s', (_what, text, pieces) => {
  expect(breakable(text)).toEqual(pieces);
});

test('no line is wider than its field, not even with a word that is too long', () => {
  const run = { text: 'Donaudampfschifffahrt nach Wien', size: 20, weight: 400, color: '#000' };
  const rules = { width: 90, lineHeight: 1.2, letterSpacing: 0 };
  const { lines } = layoutText(run, rules);
  expect(
    lines
      .map((line) => line.text)
      .join('')
      .replaceAll(' ', ''),
  ).toBe('DonaudampfschifffahrtnachWien');
  for (const line of lines) expect(line.width).toBeLessThanOrEqual(90);
});

test('divides a word at a soft hyphen if needed, and hides soft hyphens elsewhere', () => {
  const run = { text: 'Ein Regen\u00adtags\u00adzopf', size: 20, weight: 400, color: '#000' };
  const linesOf = (width: number) => layoutText(run, { width, lineHeight: 1.2, letterSpacing: 0 }).lines.map((it) => it.text);
  expect(linesOf(200)).toEqual(['Ein Regentagszopf']);
  expect(linesOf(110)).toEqual(['Ein', 'Regentags-', 'zopf']);
});

test('balances centred lines without adding lines or cutting more words', () => {
  const style = { size: 20, color: '#000000', align: 'center' } as const;
  const lines = (text: string) => {
    const { textWidth, textHeight } = showText({ width: 200, style, text });
    return [Math.round(textHeight / 24), textWidth];
  };
  const [two, wide] = lines('Sell this old lamp for gold now?');
  expect(two).toBe(2);
  expect(wide).toBeLessThan(175);
  expect(lines('Extraordinarily-Everlasting')[1]).toBeCloseTo(lines('Extraordinarily-\nEverlasting')[1]!);
  expect(lines('Everlasting-Days Braid')[1]).toBeCloseTo(lines('Everlasting-Days\nBraid')[1]!);
  expect(lines('A Regentags\u00adzopf or Regentags\u00adzopf')[1]).toBeCloseTo(lines('Regentagszopf or\nRegentagszopf')[1]!);
});

test('keeps lines of Thai and Chinese letters apart, even if the style sets a smaller line height', () => {
  const rules = { width: 60, lineHeight: 0.85, letterSpacing: 0 };
  const heightOf = (text: string) => layoutText({ text, size: 20, weight: 400, color: '#000' }, rules).lines[0]!.height;
  expect(['Top hat with a feather', '没署名的花束', 'กล่องเครื่องมือ', '花'].map(heightOf)).toEqual([17, 20, 20, 17]);
});
