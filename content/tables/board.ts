import type { BoardRow } from '../../src/core/tables/board_config';
import { table } from '../../tools/content/table';
import { boardLayout } from './board_layout';

/**
 * The free bolts and the screwdriver in the middle merge into a hammer, and with the hammer under the cobweb into a toolbox. This works in
 * any order of merges. Around them are items that the first producers give, so that each merge frees more cells. The parts of the garden,
 * the kitchen, the wardrobe and the orchard cart lie side by side, so that the first new part frees one after the other.
 */
export const boardTable = table<BoardRow>(
  'config/board',
  boardLayout(`
  203402.box 200903.box 200902.box 200901.box 201301.box 201302.box 201303.box
  200208.box 200206.box 200205.box 200204.box 200804.box 200805.box 202404.box
  200207.box 200204.box 200203.box 200202.box 200802.box 200803.box 200304.box
  200104.box 200203.box 200201.box 200103.web 200702.box 200703.box 200806.box
  200205.box 200202.box 200102     200101     200101     200201.box 200302.box
  200504.box 200301.box 200401.box 200201.box 202701.web 202702.box 203002.box
  200505.box 200502.box 200402.box 200203.box 200303.box 202703.box 203003.box
  200506.box 200503.box 200403.box 200501.box 200601.box 203004.box 203405.box
  200508.box 200603.box 200602.box 201003.box 201002.box 201703.box 202902.box
`),
);
