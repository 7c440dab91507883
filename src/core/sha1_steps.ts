/** The steps of SHA-1 on 32-bit words, each held as a signed number. */

export function add(x: number, y: number): number {
  return (x + y) | 0;
}

export function rol(x: number, bits: number): number {
  return (x << bits) | (x >>> (32 - bits));
}

/** Applies the logical function of a round: choose, parity, majority and parity again, for 20 rounds each. */
export function ft(round: number, b: number, c: number, d: number): number {
  if (round < 20) return (b & c) | (~b & d);
  if (round >= 40 && round < 60) return (b & c) | (b & d) | (c & d);
  return b ^ c ^ d;
}

const constants = [0x5a827999, 0x6ed9eba1, 0x8f1bbcdc, 0xca62c1d6].map((word) => word | 0);

export function kt(round: number): number {
  return constants[Math.floor(round / 20)]!;
}

/** Formats a word as eight hexadecimal digits, the highest first. */
export function SHA1hex(x: number): string {
  return (x >>> 0).toString(16).padStart(8, '0');
}
