/** Maximum number of characters per call: `String.fromCharCode` accepts only a limited number of arguments. */
const stretch = 8192;

function textOf(units: Uint16Array): string {
  let text = '';
  for (let start = 0; start < units.length; start += stretch) {
    text += String.fromCharCode.apply(null, units.subarray(start, start + stretch) as unknown as number[]);
  }
  return text;
}

/**
 * Encodes a text for the local store. The code of the previous character is added to each character, and the text's length to the first
 * one. The result is percent-encoded. Throws a `URIError` if the sums can't be encoded, as with most characters outside the basic plane.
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

/** Decodes a text that `encodeStr` has encoded. Throws a `URIError` if the percent-encoding is invalid. */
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
