import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { languageNames } from '../../src/core/language';
import { codeOf, makeResource, projectFolder, writeResource } from './step';
import { readTexts } from './text_files';
import { joinFonts } from './true_type';

/** The game's only font family: Baloo 2, with rounded Thai and Chinese letters that match. */
const family = 'quenzo';
/** Vertical metrics of all fonts, so that the letters of all languages sit on the same line. */
const metrics = { ascent: 0.89, descent: 0.3 };

const weights = [400, 500, 600, 700, 800];
const latinFile = (weight: number): string => `@fontsource/baloo-2/files/baloo-2-latin-${weight}-normal.woff2`;
const thaiFile = '@fontsource/mitr/files/mitr-thai-500-normal.woff2';

/** A font whose letters are spread over many files. */
interface SlicedFace {
  package: string;
  /** End of the file names, after the number of the slice. */
  cut: string;
  variationAxes?: Record<string, number>;
}

const roundedChinese: SlicedFace = { package: '@fontsource-variable/chiron-goround-tc', cut: 'wght', variationAxes: { wght: 700 } };
/** Has the characters that the rounded font lacks, and the punctuation of simplified Chinese. */
const plainChinese: SlicedFace = { package: '@fontsource/noto-sans-sc', cut: '700' };
const punctuation = '，。、；：！？';
/** Signs of currencies. Prices come from a table, not from the texts. */
const currencies = '￥';

/** Font files of the page. The browser loads each only when a text needs letters of its range. */
const scripts = [
  { file: (weight: number) => `latin-${weight}`, range: 'U+0000-02FF,U+2000-22FF' },
  { file: () => 'thai', range: 'U+0E00-0E7F' },
  { file: () => 'chinese', range: 'U+2E80-9FFF,U+F900-FAFF,U+FF00-FFEF' },
];

export async function run(): Promise<void> {
  for (const weight of weights) writeResource(`fonts/latin-${weight}.woff2`, read(latinFile(weight)));
  writeResource('fonts/thai.woff2', read(thaiFile));
  writeResource('fonts/fonts.css', weights.map(rules).join(''));

  // The fonts' licences must be shipped with the fonts.
  writeResource('notices.txt', readFileSync(join(projectFolder, 'NOTICES.md')));

  const signs = chineseSigns();
  const madeOf = [signs, codeOf('tools/content/fonts.ts', 'tools/content/true_type.ts')];
  let cut: Promise<Buffer> | undefined;
  const chinese = (): Promise<Buffer> => {
    cut ??= chineseFont(signs);
    return cut;
  };
  await makeResource('fonts/chinese.woff2', madeOf, async () => subsetFont(await chinese(), signs, { targetFormat: 'woff2' }));

  // For hosts that can't combine several fonts. The first font sets the layout rules, which Thai needs most.
  await makeResource(`${family}.ttf`, madeOf, async () => {
    const thai = await letters(thaiFile, 0x0e01, 0x0e5b);
    const latin = await letters(latinFile(800), 0x20, 0x22ff);
    return joinFonts([thai, latin, await chinese()], { family, weight: 800, ...metrics });
  });
}

/** Returns the CSS for a weight. All scripts are declared for it, because a browser only combines fonts of exactly the same weight. */
function rules(weight: number): string {
  const lines = `ascent-override:${metrics.ascent * 100}%;descent-override:${metrics.descent * 100}%;line-gap-override:0%`;
  return scripts
    .map(({ file, range }) => `src:url(${file(weight)}.woff2) format('woff2');unicode-range:${range}`)
    .map((source) => `@font-face{font-family:${family};font-weight:${weight};${source};${lines}}\n`)
    .join('');
}

const read = (file: string): Buffer => readFileSync(join(projectFolder, 'node_modules', file));

function letters(file: string, from: number, to: number): Promise<Buffer> {
  const text = String.fromCodePoint(...Array.from({ length: to - from + 1 }, (_, index) => from + index));
  return subsetFont(read(file), text, { targetFormat: 'truetype', noHinting: true });
}

/**
 * Returns all Chinese characters in the game's texts, prices and names of languages. Others, as in players' names, are shown in the
 * device's own font.
 */
function chineseSigns(): string {
  const said = readTexts(join(projectFolder, 'content/texts')).flatMap(({ says }) => [says.zh_CN, says.zh_TW, says.zh_HK]);
  return [...new Set([...said, ...Object.values(languageNames), currencies].join(''))]
    .filter((sign) => sign >= '\u2e80')
    .sort()
    .join('');
}

async function chineseFont(signs: string): Promise<Buffer> {
  const rounded = await take(
    roundedChinese,
    [...signs].filter((sign) => !punctuation.includes(sign)),
  );
  const plain = await take(plainChinese, [...rounded.missing, ...punctuation]);
  return joinFonts([...rounded.fonts, ...plain.fonts], { family, weight: 700, ...metrics });
}

/** Takes the wanted characters from all slices that have them. Returns those that no slice has as `missing`. */
async function take(face: SlicedFace, signs: readonly string[]): Promise<{ fonts: Buffer[]; missing: string[] }> {
  const slices: Record<string, string> = JSON.parse(read(`${face.package}/unicode.json`).toString());
  const fonts: Buffer[] = [];
  let missing = [...signs];
  for (const [name, range] of Object.entries(slices)) {
    if (!name.startsWith('[')) continue;
    const has = inRange(range);
    const wanted = missing.filter(has);
    if (!wanted.length) continue;
    missing = missing.filter((sign) => !has(sign));
    const file = `${face.package}/files/${face.package.split('/')[1]}-${name.slice(1, -1)}-${face.cut}-normal.woff2`;
    const options = { targetFormat: 'truetype' as const, noHinting: true, dropTables: ['GPOS', 'GSUB', 'GDEF'] };
    fonts.push(await subsetFont(read(file), wanted.join(''), { ...options, variationAxes: face.variationAxes }));
  }
  return { fonts, missing };
}

/** Reads a list of ranges such as `U+4e00,U+4e03-4e09`, and returns a function that checks if a character is in one. */
function inRange(list: string): (sign: string) => boolean {
  const ranges = list.split(',').map((range) =>
    range
      .replace('U+', '')
      .split('-')
      .map((code) => Number.parseInt(code, 16)),
  );
  return (sign) => ranges.some(([from, to = from]) => sign.codePointAt(0)! >= from! && sign.codePointAt(0)! <= to!);
}
