import { RandomPlay } from './random_play';
import { managers } from './zz_all';

console.log = () => {};
const p = new RandomPlay(2);
for (let i = 0; i < 20; i++) {
  p.run(1000);
  const cells = managers.compose.cellsWhere((c) => c.itemID !== undefined);
  console.info(
    cells.filter((c) => c.lockType === 1).length,
    cells.filter((c) => c.lockType === -1).length,
    cells.filter((c) => c.lockType === 0).length,
    cells.filter((c) => c.lockType === 2).length,
    JSON.stringify(
      cells
        .filter((c) => c.lockType === 1)
        .map((c) => c.itemID)
        .sort(),
    ),
  );
}
console.info(p.done);
