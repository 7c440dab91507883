import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { parseTexts, readTexts } from './text_files';

const good = '; Screen\n\n[lang_age]\n; Ends with a space.\nfits = 8\nen_US = Age {0}:\\s\nfr_FR = Âge\\~{0}:\\s\n';

it('reads keys, languages and escaped characters', () => {
  expect(parseTexts(good, 'a.ini')).toMatchObject([
    { key: 'lang_age', file: 'a.ini', fits: 8, says: { en_US: 'Age {0}: ', fr_FR: 'Âge\u00a0{0}: ' } },
  ]);
});

it.each([
  ['a text before the first key', 'en_US = Age\n', 'line 1'],
  ['a line that is neither key nor text', '[a]\nen_US = Age\nold text\n', 'line 3'],
  ['an unknown language', '[a]\nen_US = Age\nde_DE = Alter\n', 'de_DE'],
  ['two texts for one language', '[a]\nen_US = Age\nen_US = Ages\n', 'two texts'],
  ['no English text', '[a]\nde_De = Alter\n', 'no English'],
  ['a missing placeholder', '[a]\nen_US = {0} left\nde_De = übrig\n', 'placeholders'],
  ['a missing space at the end', '[a]\nen_US = Age:\\s\nde_De = Alter:\n', 'spaces'],
])('refuses %s', (_, source, reason) => {
  expect(() => parseTexts(source, 'a.ini')).toThrow(reason);
});

const folder = mkdtempSync(join(tmpdir(), 'texts-'));
afterAll(() => rmSync(folder, { recursive: true, force: true }));

it('refuses a key that is also in another file', () => {
  writeFileSync(join(folder, 'a.ini'), '[same]\nen_US = One\n');
  writeFileSync(join(folder, 'b.ini'), '[same]\nen_US = Two\n');
  expect(() => readTexts(folder)).toThrow(/b\.ini, same: this key is already used in .*a\.ini/);
});
