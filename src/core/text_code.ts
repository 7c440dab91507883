/** `String.fromCharCode` takes only so many arguments. */
const stretch = 8192;

function textOf(units: Uint16Array): string {
  let text = '';
  for (let start = 0; start < units.length; start += stretch) {
    text += String.fromCharCode.apply(null, units.subarray(start, start + stretch) as unknown as number[]);
  }
  return text;
}

/**
 * The form in which the store keeps texts: every character added to the one before it, the first to the length, then
 * percent-encoded. Throws a `URIError` where the sums have no such form, as with most characters outside the basic plane.
 */
export function encodeStr(text: string): string {
  const units = new Uint16Array(text.length);
  let before = text.length;
  for (let i = 0; i < units.length; i++) {
    const unit = text.charCodeAt(i);
    units[i] = unit + before;
    before = unit;
  }
  return encodeURIComponent(textOf(units));
}

/** The text back. Throws a `URIError` for what is no percent-encoding. */
export function decodeStr(stored: string): string {
  const sums = decodeURIComponent(stored);
  const units = new Uint16Array(sums.length);
  let before = sums.length;
  for (let i = 0; i < units.length; i++) {
    units[i] = sums.charCodeAt(i) - before;
    before = units[i]!;
  }
  return textOf(units);
}
