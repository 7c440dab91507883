import { expect, test } from 'vitest';
import { references } from '../../content/tables/references';
import { namesIn } from './code_names';
import { boardItem, brokenReferences, keysOf, rowOf } from './references';
import { table } from './table';
import { loadTables } from './tables';

test('finds everything that tables refer to', async () => {
  const { tables, problems } = await loadTables();
  expect(problems).toEqual([]);
  expect(brokenReferences(tables, references)).toEqual([]);
});

test('reports a broken reference with its row', () => {
  const items = {
    file: 'content/tables/a.ts',
    ...table('config/prop', { 200101: { id: 200101, create: { 200101: '1', 200999: '1' } }, 200102: { id: 200102, gone: [] } }),
  };
  const rules = {
    'config/prop': { create: keysOf(boardItem), creat: boardItem, id: rowOf('config/suit') },
    'config/lost': { id: boardItem },
  };
  expect(brokenReferences([items], rules).map(({ message }) => message)).toEqual([
    'content/tables/a.ts, config/prop row 200101, column create: there is no item 200999 in content/items/items.tsv',
    'content/tables/references.ts, config/prop, column creat: no row has this column. Correct its name or remove it.',
    "content/tables/references.ts, config/prop, column id: refers to the table config/suit, which doesn't exist",
    'content/tables/references.ts, config/lost: no module in content/tables exports this table',
  ]);
});

test('reports names in the code that do not exist, with their line', () => {
  const code = `text('lang_go');\nconst [a, b] = ['lang_gone', 'lang_map'];\nfor (const look of ['attic/bed-1', 'attic/bed-9', 'ui/bed-9']) show(look);`;
  expect(namesIn(code, new Set(['lang_go', 'loading.lang_map']), new Set(['attic/bed-1']))).toEqual([
    { line: 2, reason: 'there is no text lang_gone in content/texts' },
    { line: 3, reason: 'there is no picture attic/bed-9 in content/art/rendered/house' },
  ]);
});
