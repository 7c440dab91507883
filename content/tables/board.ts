import type { BoardRow } from '../../src/core/tables/board_config';
import { table } from '../../tools/content/table';
import { boardLayout } from './board_layout';

/**
 * The free bolts and the screwdriver in the middle become a hammer, and with the one under the cobweb a toolbox: whatever is merged
 * first, the player gets there. Around them lies what the toolbox and the first parcels give, so that merges free field after field
 * even for somebody who never sells; what takes days waits at the edges.
 */
export const boardTable = table<BoardRow>(
  'config/board',
  boardLayout(`
  203402.box 201406.box 200808.box 200704.box 200508.box 202907.box 201305.box
  200208.box 201303.box 201302.box 200206.box 201703.box 202905.box 200904.box
  200506.box 200205.box 200703.box 200202.box 200702.box 203003.box 201004.box
  200104.box 200203.box 200201.box 200103.web 200301.box 203002.box 202904.box
  200207.box 200202.box 200102     200101     200101     200201.box 200304.box
  200505.box 200203.box 200101.box 200201.box 202701.web 202702.box 203004.box
  200603.box 200402.box 200701.box 200204.box 203001.box 202703.box 200805.box
  200604.box 200302.box 200403.box 203405.box 200205.box 203005.box 202804.box
  200404.box 200504.box 203604.box 202404.box 201505.box 201304.box 200105.box
`),
);
