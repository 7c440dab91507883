/** Encodes UTF-8 on hosts without a `TextEncoder`. */
export class HostTextEncoder {
  encode(text = ''): Uint8Array {
    const escaped = encodeURIComponent(text).replace(/%([0-9A-F]{2})/g, (_all, code: string) =>
      String.fromCharCode(Number.parseInt(code, 16)),
    );
    return Uint8Array.from(escaped, (letter) => letter.charCodeAt(0));
  }
}

export class HostTextDecoder {
  decode(bytes: Uint8Array = new Uint8Array()): string {
    const codes = Array.from(bytes, (byte) => `%${byte.toString(16).padStart(2, '0')}`);
    return decodeURIComponent(codes.join(''));
  }
}
