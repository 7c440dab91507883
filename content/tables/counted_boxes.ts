import type { NubRow } from '../../src/board_view/nub_manager';
import { table } from '../../tools/content/table';

/** Boxes that show how many items they still contain. */
const boxes = [100501, 100601, 100701, 100702, 100703];

export const countedBoxes = table<NubRow>(
  'config/nub',
  Object.fromEntries(boxes.map((prop, index) => [index + 1, { id: index + 1, prop }])),
);
