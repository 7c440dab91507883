import { expect, it } from 'vitest';
import { allPieces } from './pieces';
import { isDrawn } from './stamps';

it('all pictures show their models as they are now; else "npm run art" draws them again', async () => {
  const outdated = (await allPieces()).filter((piece) => !isDrawn(piece));
  expect(outdated.map(({ name }) => name)).toEqual([]);
});
