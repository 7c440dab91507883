import type { TextLayout } from './text_layout';

/** Lays out a text with a font size. Lines are as wide as the field, or narrower if `width` is given. */
type SetLines = (size: number, width?: number) => TextLayout;

const SMALLEST = 8;
/** Share of the font size down to which letters shrink to keep a long word whole. Below that, the word may be cut. */
const LEAST_FOR_WORDS = 0.7;
/** Largest number of lines that are balanced. Longer texts are read like a paragraph, where uneven lines don't matter. */
const MOST_BALANCED = 4;

/** Finds the largest font size at which a text fits an area. Returns its layout and that size. */
export function shrink(setLines: SetLines, largest: number, area: { width: number; height: number }): [layout: TextLayout, size: number] {
  const mayCut = largest * LEAST_FOR_WORDS;
  const fits = (it: TextLayout, size: number) =>
    it.width <= area.width + 0.5 && it.height <= area.height + 0.5 && (!it.cutsWords || size <= mayCut);
  const full = setLines(largest);
  if (fits(full, largest) || !area.width) return [full, largest];
  let [good, bad] = [SMALLEST, largest];
  let layout = setLines(good);
  while (bad - good > 1) {
    const size = Math.floor((good + bad) / 2);
    const tried = setLines(size);
    if (fits(tried, size)) [good, layout] = [size, tried];
    else bad = size;
  }
  return [layout, good];
}

/** Makes the lines equally long without adding any, so that no word stands alone in the last line. */
export function balance(setLines: SetLines, layout: TextLayout, size: number): TextLayout {
  const { length } = layout.lines;
  if (length < 2 || length > MOST_BALANCED) return layout;
  let [good, bad] = [layout.width, layout.width / 2];
  let balanced = layout;
  while (good - bad > size / 4) {
    const width = (good + bad) / 2;
    const tried = setLines(size, width);
    const cutsMore = tried.dividedWords > layout.dividedWords || (tried.cutsWords && !layout.cutsWords);
    const isAsGood = tried.lines.length === length && tried.width <= width && !cutsMore;
    if (isAsGood) [good, balanced] = [width, tried];
    else bad = width;
  }
  return balanced;
}
