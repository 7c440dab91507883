import { readdirSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { Problem, projectFolder } from './step';

/** All languages of the game, in the order of the tables' columns. */
export const languages = ['zh_CN', 'th_TH', 'zh_TW', 'zh_HK', 'en_US', 'de_De', 'fr_FR', 'it_CH', 'pt_PT', 'es_ES'] as const;
export type Language = (typeof languages)[number];

interface Entry {
  key: string;
  file: string;
  /** Heading of the section that the entry is in: a comment line between two entries. */
  section: string | undefined;
  /** Number of Latin letters that fit in the place where the text is shown. */
  fits?: number;
  says: Partial<Record<Language, string>>;
}

/** A complete entry, which has at least its English text. */
export interface Text extends Entry {
  says: Entry['says'] & { en_US: string };
}

/** Returns all texts of a folder, with the files sorted by name. A key may only be used once. */
export function readTexts(folder: string): Text[] {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.ini'));
  const texts = files.sort().flatMap((file) => parseTexts(readFileSync(join(folder, file), 'utf8'), join(folder, file)));
  const known = new Map<string, Text>();
  for (const text of texts) {
    const first = known.get(text.key);
    if (first) throw problem(text.file, text.key, `this key is already used in ${shortName(first.file)}`);
    known.set(text.key, text);
  }
  return texts;
}

export function parseTexts(source: string, file: string): Text[] {
  const entries: Entry[] = [];
  let section: string | undefined;
  let isBetween = true;
  for (const [index, line] of source.split(/\r?\n/).entries()) {
    const fail = (reason: string) => problem(file, `line ${index + 1}`, reason);
    if (isBetween && line.startsWith('; ')) section = line.slice(2);
    isBetween = !line.trim() || (isBetween && line.startsWith(';'));
    if (!line.trim() || line.startsWith(';')) continue;
    const head = line.match(/^\[(\S+)\]$/);
    if (head) {
      entries.push({ key: head[1]!, file, section, says: {} });
      continue;
    }
    const [, name, value] = line.match(/^(\w+) = (.+)$/) ?? [];
    const entry = entries.at(-1);
    if (!name || !value || !entry) throw fail(`can't read "${line}". Write a [key], or below it a text such as en_US = Gold`);
    if (name === 'fits') entry.fits = Number(value);
    else if (!isLanguage(name)) throw fail(`there is no language ${name}, only ${languages.join(', ')}`);
    else if (entry.says[name] !== undefined) throw fail(`${entry.key} has two texts for ${name}`);
    else entry.says[name] = plain(value);
  }
  return entries.map(checked);
}

function checked({ says, ...entry }: Entry): Text {
  const english = says.en_US;
  const fail = (reason: string) => problem(entry.file, entry.key, reason);
  if (english === undefined) throw fail('has no English text');
  for (const [language, words] of Object.entries(says)) {
    if (placeholders(words) !== placeholders(english))
      throw fail(`the text for ${language} must have the same placeholders as the English one: ${placeholders(english) || 'none'}`);
    if (outerSpaces(words) !== outerSpaces(english))
      throw fail(`the text for ${language} must begin and end with the same spaces (\\s) as the English one`);
  }
  return { ...entry, says: { ...says, en_US: english } };
}

/** Replaces `\n` by a line break, `\s` by a space at the end of a text, `\~` by a non-breaking space and `\-` by a soft hyphen. */
function plain(value: string): string {
  const signs: Record<string, string> = { n: '\n', s: ' ', '~': '\u00a0', '-': '\u00ad' };
  return value.trim().replace(/\\([ns~-])/g, (_, sign: string) => signs[sign]!);
}

/** Returns the width of a text in Latin letters. Chinese characters count as two, combining marks and soft hyphens as none. */
export function width(text: string): number {
  const wide = /[\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\uff00-\uff60]/;
  return [...text].reduce((sum, sign) => sum + (wide.test(sign) ? 2 : /[\p{M}\u00ad]/u.test(sign) ? 0 : 1), 0);
}

const placeholders = (text: string): string => (text.match(/\{\d\}/g) ?? []).sort().join('');
const outerSpaces = (text: string): string => `${/^ /.test(text)} ${/ $/.test(text)}`;
const isLanguage = (name: string): name is Language => (languages as readonly string[]).includes(name);
const shortName = (file: string): string => relative(projectFolder, file);
const problem = (file: string, place: string, reason: string): Problem => new Problem(shortName(file), place, reason);
