/**
 * Joins TrueType fonts with the same units per em into one. Layout rules such as kerning come from the first font. Later fonts only add
 * letters that the fonts before them lack. Hints must have been removed.
 */

export interface FontName {
  family: string;
  weight: number;
  /** Height above and depth below the baseline, as shares of the font size. */
  ascent: number;
  descent: number;
}

interface Glyph {
  outline: Buffer;
  advance: number;
  bearing: number;
}

interface Font {
  tables: Map<string, Buffer>;
  glyphs: Glyph[];
  letters: Map<number, number>;
}

/** Tables that the joined font copies from the first font. */
const keptTables = ['GDEF', 'GPOS', 'GSUB', 'OS/2', 'head', 'hhea', 'maxp'];

export function joinFonts(files: readonly Buffer[], name: FontName): Buffer {
  const fonts = files.map(readFont);
  const [first] = fonts as [Font, ...Font[]];
  const glyphs: Glyph[] = [];
  const letters = new Map<number, number>();
  for (const font of fonts) {
    // Glyph 0 is shown for missing letters. Only that of the first font is kept.
    const skipped = glyphs.length ? 1 : 0;
    const offset = glyphs.length - skipped;
    for (const glyph of font.glyphs.slice(skipped)) glyphs.push({ ...glyph, outline: moveComponents(glyph.outline, offset) });
    for (const [letter, index] of font.letters) if (!letters.has(letter)) letters.set(letter, index + offset);
  }

  const tables = new Map<string, Buffer>(
    keptTables.flatMap((tag) => (first.tables.has(tag) ? [[tag, Buffer.from(first.tables.get(tag)!)] as const] : [])),
  );
  const unitsPerEm = tables.get('head')!.readUInt16BE(18);
  const ascent = Math.round(name.ascent * unitsPerEm);
  const descent = Math.round(name.descent * unitsPerEm);
  const outlines = glyphs.map(({ outline }) => Buffer.concat([outline, Buffer.alloc(-outline.length & 3)]));

  const head = tables.get('head')!;
  head.writeInt16BE(1, 50); // long offsets
  const hhea = tables.get('hhea')!;
  hhea.writeInt16BE(ascent, 4);
  hhea.writeInt16BE(-descent, 6);
  hhea.writeInt16BE(0, 8);
  hhea.writeUInt16BE(glyphs.length, 34);
  const os2 = tables.get('OS/2')!;
  os2.writeUInt16BE(name.weight, 4);
  os2.writeInt16BE(ascent, 68);
  os2.writeInt16BE(-descent, 70);
  os2.writeInt16BE(0, 72);
  os2.writeUInt16BE(ascent, 74);
  os2.writeUInt16BE(descent, 76);
  tables.set('maxp', joinLimits(fonts, glyphs.length));
  tables.set('glyf', Buffer.concat(outlines));
  tables.set('loca', offsetsOf(outlines));
  tables.set('hmtx', Buffer.concat(glyphs.map(({ advance, bearing }) => pack(['u16', advance], ['i16', bearing]))));
  tables.set('cmap', letterTable(letters));
  tables.set('name', nameTable(name));
  tables.set(
    'post',
    pack(['u32', 0x30000], ['u32', 0], ['i16', -100], ['i16', 50], ['u32', 0], ['u32', 0], ['u32', 0], ['u32', 0], ['u32', 0]),
  );
  return writeFont(tables);
}

function readFont(file: Buffer): Font {
  const tables = new Map<string, Buffer>();
  for (let index = 0; index < file.readUInt16BE(4); index++) {
    const entry = 12 + 16 * index;
    const start = file.readUInt32BE(entry + 8);
    tables.set(file.toString('latin1', entry, entry + 4), file.subarray(start, start + file.readUInt32BE(entry + 12)));
  }
  const [loca, glyf, hmtx] = ['loca', 'glyf', 'hmtx'].map((tag) => tables.get(tag)!) as [Buffer, Buffer, Buffer];
  const long = tables.get('head')!.readInt16BE(50) === 1;
  const offset = (index: number) => (long ? loca.readUInt32BE(4 * index) : 2 * loca.readUInt16BE(2 * index));
  const advances = tables.get('hhea')!.readUInt16BE(34);
  const glyphs = Array.from({ length: tables.get('maxp')!.readUInt16BE(4) }, (_, index) => ({
    outline: glyf.subarray(offset(index), offset(index + 1)),
    advance: hmtx.readUInt16BE(4 * Math.min(index, advances - 1)),
    bearing: hmtx.readInt16BE(index < advances ? 4 * index + 2 : 4 * advances + 2 * (index - advances)),
  }));
  return { tables, glyphs, letters: readLetters(tables.get('cmap')!) };
}

/** Returns the glyph of each letter. Reads the two usual formats: 4 for the basic plane, 12 for all of Unicode. */
function readLetters(cmap: Buffer): Map<number, number> {
  const letters = new Map<number, number>();
  const starts = Array.from({ length: cmap.readUInt16BE(2) }, (_, index) => cmap.readUInt32BE(8 + 8 * index));
  for (const table of new Set(starts)) {
    const format = cmap.readUInt16BE(table);
    if (format === 12) {
      for (let index = 0; index < cmap.readUInt32BE(table + 12); index++) {
        const [start, end, glyph] = [16, 20, 24].map((at) => cmap.readUInt32BE(table + at + 12 * index)) as [number, number, number];
        for (let letter = start; letter <= end; letter++) letters.set(letter, glyph + letter - start);
      }
    } else if (format === 4) {
      const size = cmap.readUInt16BE(table + 6);
      for (let at = 0; at < size; at += 2) {
        const end = cmap.readUInt16BE(table + 14 + at);
        const startAt = table + 16 + size + at;
        const start = cmap.readUInt16BE(startAt);
        const delta = cmap.readUInt16BE(startAt + size);
        const rangeAt = startAt + 2 * size;
        const range = cmap.readUInt16BE(rangeAt);
        for (let letter = start; letter <= end && letter < 0xffff; letter++) {
          const glyph = range ? cmap.readUInt16BE(rangeAt + range + 2 * (letter - start)) : letter;
          if (glyph) letters.set(letter, (glyph + delta) & 0xffff);
        }
      }
    }
  }
  return letters;
}

/** Adjusts the glyph numbers in composite glyphs, such as accented letters, which refer to other glyphs. */
function moveComponents(outline: Buffer, offset: number): Buffer {
  if (!offset || !outline.length || outline.readInt16BE(0) >= 0) return outline;
  const moved = Buffer.from(outline);
  let at = 10;
  let flags: number;
  do {
    flags = moved.readUInt16BE(at);
    moved.writeUInt16BE(moved.readUInt16BE(at + 2) + offset, at + 2);
    const transform = flags & 8 ? 2 : flags & 0x40 ? 4 : flags & 0x80 ? 8 : 0;
    at += 4 + (flags & 1 ? 4 : 2) + transform;
  } while (flags & 0x20);
  return moved;
}

/** Returns a `maxp` table that has the highest limits of all fonts, such as the most points in an outline. */
function joinLimits(fonts: readonly Font[], count: number): Buffer {
  const limits = fonts.map((font) => font.tables.get('maxp')!);
  const joined = Buffer.from(limits[0]!);
  for (let at = 6; at + 2 <= joined.length; at += 2) joined.writeUInt16BE(Math.max(...limits.map((it) => it.readUInt16BE(at))), at);
  joined.writeUInt16BE(count, 4);
  return joined;
}

function offsetsOf(parts: readonly Buffer[]): Buffer {
  const offsets = Buffer.alloc(4 * (parts.length + 1));
  let end = 0;
  for (const [index, part] of parts.entries()) {
    end += part.length;
    offsets.writeUInt32BE(end, 4 * (index + 1));
  }
  return offsets;
}

function letterTable(letters: ReadonlyMap<number, number>): Buffer {
  const groups: [start: number, end: number, glyph: number][] = [];
  for (const [letter, glyph] of [...letters].sort(([a], [b]) => a - b)) {
    const last = groups.at(-1);
    if (last && letter === last[1] + 1 && glyph === last[2] + letter - last[0]) last[1] = letter;
    else groups.push([letter, letter, glyph]);
  }
  const rows = groups.map((group) => pack(...group.map((value) => ['u32', value] as Field)));
  const head: Field[] = [
    ['u16', 0],
    ['u16', 1],
    ['u16', 3],
    ['u16', 10],
    ['u32', 12],
    ['u16', 12],
    ['u16', 0],
  ];
  return Buffer.concat([pack(...head, ['u32', 16 + 12 * groups.length], ['u32', 0], ['u32', groups.length]), ...rows]);
}

function nameTable({ family, weight }: FontName): Buffer {
  const style = weight === 400 ? 'Regular' : String(weight);
  const texts: [id: number, text: string][] = [
    [1, family],
    [2, style],
    [4, `${family} ${style}`],
    [6, `${family}-${style}`],
  ];
  const encoded = texts.map(([, text]) => Buffer.from(text, 'utf16le').swap16());
  let start = 0;
  const rows = texts.map(([id], index) => {
    const { length } = encoded[index]!;
    const row = pack(['u16', 3], ['u16', 1], ['u16', 0x409], ['u16', id], ['u16', length], ['u16', start]);
    start += length;
    return row;
  });
  return Buffer.concat([pack(['u16', 0], ['u16', texts.length], ['u16', 6 + 12 * texts.length]), ...rows, ...encoded]);
}

function writeFont(tables: ReadonlyMap<string, Buffer>): Buffer {
  const sorted = [...tables].sort(([a], [b]) => (a < b ? -1 : 1));
  const power = 2 ** Math.floor(Math.log2(sorted.length));
  const head = pack(
    ['u32', 0x10000],
    ['u16', sorted.length],
    ['u16', 16 * power],
    ['u16', Math.log2(power)],
    ['u16', 16 * (sorted.length - power)],
  );
  let start = head.length + 16 * sorted.length;
  const entries: Buffer[] = [];
  const bodies: Buffer[] = [];
  tables.get('head')!.writeUInt32BE(0, 8);
  for (const [tag, table] of sorted) {
    const body = Buffer.concat([table, Buffer.alloc(-table.length & 3)]);
    entries.push(Buffer.concat([Buffer.from(tag, 'latin1'), pack(['u32', sumOf(body)], ['u32', start], ['u32', table.length])]));
    bodies.push(body);
    start += body.length;
  }
  const font = Buffer.concat([head, ...entries, ...bodies]);
  const headAt = entries[sorted.findIndex(([tag]) => tag === 'head')]!.readUInt32BE(8);
  font.writeUInt32BE((0xb1b0afba - sumOf(font)) >>> 0, headAt + 8);
  return font;
}

function sumOf(bytes: Buffer): number {
  let sum = 0;
  for (let at = 0; at < bytes.length; at += 4) sum = (sum + bytes.readUInt32BE(at)) >>> 0;
  return sum;
}

type Field = [kind: 'u16' | 'i16' | 'u32', value: number];

function pack(...fields: Field[]): Buffer {
  const bytes = Buffer.alloc(fields.reduce((size, [kind]) => size + (kind === 'u32' ? 4 : 2), 0));
  let at = 0;
  for (const [kind, value] of fields) {
    if (kind === 'u32') at = bytes.writeUInt32BE(value, at);
    else if (kind === 'u16') at = bytes.writeUInt16BE(value, at);
    else at = bytes.writeInt16BE(value, at);
  }
  return bytes;
}
