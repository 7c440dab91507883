import type { TextLayout } from './text_layout';

/** Sets a text in letters of a size, in lines as wide as its field or narrower. */
type SetLines = (size: number, width?: number) => TextLayout;

const SMALLEST = 8;
/** Letters shrink so far for a long word to stay whole; if that is not enough, it is cut. */
const LEAST_FOR_WORDS = 0.7;
/** Longer texts are read, not looked at. */
const MOST_BALANCED = 4;

/** The largest letters with which a text fits an area, and their size. */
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

/** As many lines, but of one length, so that no word stands alone in the last of them. */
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
