import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { madeOnce } from '../core/joined';
import * as boxOpenings from './cells/box_openings';
import * as cellAccessors from './cells/cell_accessors';
import * as chargerLinks from './cells/charger_links';
import * as olderCells from './cells/older_cells';
import * as refilling from './cells/refilling';
import type { GridDataArgs } from './grid_data';
import { managers } from './managers';

const operations = { ...cellAccessors, ...olderCells, ...chargerLinks, ...boxOpenings, ...refilling };

/** Functions that read and change cells, and apply the effects of a change to other cells. */
export type GridItemManager = typeof operations;

const made = madeOnce(
  () => operations,
  (manager) => EventManager.ins.addNotice(EventType.CHECK_CHARGE, manager, checkCharge),
);

export const GridItemManager = {
  get inst(): GridItemManager {
    return made();
  },
};

/** Updates the chargers if one of them is beside this cell, whose need for charging may have changed. */
function checkCharge(cell: GridDataArgs): void {
  if (managers.timers.checkItemInCharging(cell)) chargerLinks.checkCharger();
}
