import { joined, madeOnce } from '../core/joined';
import { onRenewal } from '../items/record_renewal';
import * as autoStock from './model/auto_stock';
import * as building from './model/board_building';
import { fill, resume } from './model/board_loading';
import * as logs from './model/board_logs';
import * as opening from './model/board_opening';
import * as queries from './model/board_queries';
import { board } from './model/board_state';
import * as cellStates from './model/cell_states';
import * as cells from './model/cells';
import * as clouds from './model/clouds';
import * as dropRules from './model/drop_rules';
import * as guideTargets from './model/guide_targets';
import * as mergeHints from './model/merge_hints';
import * as ownedItems from './model/owned_items';
import * as placing from './model/placing';
import * as removing from './model/removing';
import * as specialTargets from './model/special_targets';

const build = () =>
  joined(
    board,
    building,
    opening,
    clouds,
    cells,
    cellStates,
    placing,
    removing,
    ownedItems,
    logs,
    dropRules,
    specialTargets,
    autoStock,
    queries,
    mergeHints,
    guideTargets,
  );

/** Rules and state of the merge boards: the main board and the event's board. */
export type ComposeManager = ReturnType<typeof build>;

const made = madeOnce(build, () => {
  fill();
  onRenewal('local_compose', board, fill, resume);
  resume();
});

export const ComposeManager = {
  get inst(): ComposeManager {
    return made();
  },
};
