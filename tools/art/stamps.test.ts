import { expect, it } from 'vitest';
import { allPieces } from './pieces';
import { isDrawn } from './stamps';

it('keeps all pictures up to date with their models', async () => {
  const outdated = (await allPieces()).filter((piece) => !isDrawn(piece));
  expect(
    outdated.map(({ name }) => name),
    'Run "npm run art" and commit content/art/rendered',
  ).toEqual([]);
});
