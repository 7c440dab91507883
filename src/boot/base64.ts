const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const padding = '='.charCodeAt(0);
const codes = Uint8Array.from(letters, (letter) => letter.charCodeAt(0));
const values = new Uint8Array(128).fill(255);
codes.forEach((code, value) => {
  values[code] = value;
});

/** Encodes bytes. Several times faster than joining characters, which matters for whole saves. */
export function toBase64(bytes: Uint8Array): string {
  const text = new Uint8Array(Math.ceil(bytes.length / 3) * 4);
  for (let from = 0, to = 0; from < bytes.length; from += 3) {
    const [left, group] = [bytes.length - from, (bytes[from]! << 16) | ((bytes[from + 1] ?? 0) << 8) | (bytes[from + 2] ?? 0)];
    text[to++] = codes[group >> 18]!;
    text[to++] = codes[(group >> 12) & 63]!;
    text[to++] = left > 1 ? codes[(group >> 6) & 63]! : padding;
    text[to++] = left > 2 ? codes[group & 63]! : padding;
  }
  return new TextDecoder().decode(text);
}

/** Throws if the text is not valid Base64. */
export function fromBase64(text: string): Uint8Array {
  const length = text.length - (text.endsWith('==') ? 2 : text.endsWith('=') ? 1 : 0);
  const bytes = new Uint8Array(Math.floor((length * 3) / 4));
  let [group, bits, to] = [0, 0, 0];
  for (let from = 0; from < length; from++) {
    const value = values[text.charCodeAt(from)] ?? 255;
    if (value === 255 || text.length % 4) throw new Error('the text is not valid Base64');
    group = ((group << 6) | value) & 0xffffff;
    bits += 6;
    if (bits < 8) continue;
    bits -= 8;
    bytes[to++] = group >> bits;
  }
  return bytes;
}
