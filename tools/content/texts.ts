import { join, relative } from 'node:path';
import { Problem, projectFolder, throwProblems, viewsFolder, writeIfChanged, writeResource } from './step';
import { type Language, languages, readTexts, type Text, width } from './text_files';

const folder = 'content/texts';

/** Tables that a text can belong to. Texts that are `built in` are shown before any table is loaded. */
type Target = 'language' | 'configure' | 'script' | 'built in';

/** Keys whose prefix suggests another table than the one in which the game looks them up. */
const exceptions: Record<string, Target> = {
  remaining: 'language',
  subsidiary_explain_2: 'language',
  lang_freegift1: 'configure',
  lang_freegift2: 'configure',
  lang_freegift3: 'configure',
  lang_freegift4: 'configure',
  lang_freegift5: 'configure',
  lang_pool1: 'configure',
  lang_notice_1: 'configure',
};

const families: [prefix: string, Target][] = [
  ['loading.', 'built in'],
  ['tips_', 'built in'],
  ['lang_', 'language'],
  ['script_', 'script'],
];

function targetOf(key: string): Target {
  return exceptions[key] ?? families.find(([prefix]) => key.startsWith(prefix))?.[1] ?? 'configure';
}

export function run(): void {
  const texts = readTexts(join(projectFolder, folder));
  reportLongTexts(texts);
  for (const table of ['language', 'configure', 'script'] as const) writeTable(table, texts);
  writeLocalFiles(texts);
  writeBuiltIn(texts);
  // Fails only after writing, so that texts without a translation can be seen in English.
  throwProblems(folder, texts.flatMap(gapsOf));
}

/** Returns the text in a language, or the English one if the translation is missing. */
function say(text: Text, language: Language): string {
  return text.says[language] ?? text.says.en_US;
}

/** Writes one table with all languages, and the same table for each single language. */
function writeTable(table: Target, texts: readonly Text[]): void {
  const chosen = texts.filter((text) => targetOf(text.key) === table);
  const rowsIn = (columns: readonly Language[]) =>
    Object.fromEntries(
      chosen.map((text) => [text.key, { id: text.key, ...Object.fromEntries(columns.map((language) => [language, say(text, language)])) }]),
    );
  writeResource(`res/config/${table}.json`, JSON.stringify(rowsIn(languages)));
  for (const language of languages) writeResource(`res/config/${language}/${table}.json`, JSON.stringify(rowsIn([language])));
}

/** Writes the interface texts of the two languages that the game loads at its start from `local/lang`. */
function writeLocalFiles(texts: readonly Text[]): void {
  const chosen = texts.filter((text) => text.key.startsWith('lang_') && targetOf(text.key) === 'language');
  for (const language of ['zh_CN', 'th_TH'] as const) {
    const entries = chosen.map((text) => [text.key, say(text, language)]);
    writeResource(`local/lang/lang_${language}.json`, JSON.stringify(Object.fromEntries(entries)));
  }
}

function writeBuiltIn(texts: readonly Text[]): void {
  const steps = texts.filter((text) => text.key.startsWith('loading.'));
  const hints = texts.filter((text) => text.key.startsWith('tips_'));
  const inAll = (text: Text) => Object.fromEntries(languages.map((language) => [language, say(text, language)]));
  writeModule('loading_texts', 'loadingTexts', Object.fromEntries(steps.map((text) => [text.key.slice('loading.'.length), inAll(text)])));
  writeModule(
    'loading_hints',
    'loadingHints',
    Object.fromEntries(languages.map((language) => [language, hints.map((text) => say(text, language))])),
  );
}

function writeModule(file: string, name: string, value: unknown): void {
  writeIfChanged(join(viewsFolder, `${file}.ts`), `export const ${name} = ${JSON.stringify(value, null, 2)};\n`);
}

function gapsOf({ says, file, key }: Text): Problem[] {
  const missing = languages.filter((language) => says[language] === undefined);
  return missing.length ? [new Problem(relative(projectFolder, file), key, `has no translation for ${missing.join(', ')}`)] : [];
}

/** Warns translators of texts that are too long for their place. This doesn't fail the build. */
function reportLongTexts(texts: readonly Text[]): void {
  for (const text of texts) {
    for (const [language, words] of Object.entries(text.says)) {
      if (text.fits && width(words) > text.fits) {
        console.warn(
          `Warning: ${relative(projectFolder, text.file)}, ${text.key}: the text for ${language} is ${width(words)} letters wide, but only ${text.fits} fit`,
        );
      }
    }
  }
}
