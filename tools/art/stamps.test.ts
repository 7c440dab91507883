import { expect, it } from 'vitest';
import { allPieces } from './pieces';
import { isDrawn } from './stamps';

it('keeps all pictures up to date with their models; "npm run art" draws outdated ones again', async () => {
  const outdated = (await allPieces()).filter((piece) => !isDrawn(piece));
  expect(outdated.map(({ name }) => name)).toEqual([]);
});
