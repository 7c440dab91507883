import type { UI_com_item } from '@views/Compose';
import { ComposeManager, type GridDataArgs, LockType, UnlockState } from '../board';
import { EnumParticularItem } from '../core/enums';
import { features } from '../core/features';
import type { PropRow } from '../core/tables/item_config';
import type { Controller } from '../toolkit';
import { NubManager } from './nub_manager';

type Cell = Readonly<GridDataArgs>;
type ControllerName = { [Key in keyof UI_com_item]: UI_com_item[Key] extends Controller ? Key : never }[keyof UI_com_item];
type Mark = (cell: Cell, row: PropRow) => unknown;

const [plain, box, cobweb, cloud] = [0, 1, 2, 3];
const states: Readonly<Record<number, number>> = {
  [LockType.crate]: box,
  [LockType.box]: box,
  [LockType.cobweb]: cobweb,
  [LockType.cloud]: cloud,
};
/** Range of the ids of gems, gold and energy, which a tap collects. */
const currencies = { after: 100_100, before: 100_400 };

const isFree: Mark = ({ lockType }) => lockType === LockType.free;
const isTop: Mark = (cell, row) => row.full && !ComposeManager.inst.isBox(cell);

/** Marks of an item: the controller that shows each one, and the condition for showing it. */
const marks: readonly (readonly [ControllerName, Mark])[] = [
  ['m_ctrl_showBox', (cell) => ComposeManager.inst.isBox(cell)],
  ['m_ctrl_bubble', ({ lockType }) => lockType === LockType.bubble],
  ['m_ctrl_lock', (cell, row) => isFree(cell, row) && cell.unlockExtraData?.unlockState === UnlockState.locked],
  ['m_ctrl_showFull', isTop],
  ['m_ctrl_showClaim', (cell, row) => isTop(cell, row) && row.id > currencies.after && row.id < currencies.before],
  ['m_ctrl_isBag', (cell, row) => row.id === EnumParticularItem.bag || waitsForFillers(cell)],
  ['m_ctrl_showLimitDiscount', (_cell, row) => row.id === EnumParticularItem.limitStore],
  [
    'm_ctrl_showRemainCount',
    ({ unlockExtraData: held }, row) => held?.unlockState === UnlockState.open && NubManager.inst.checkNub(row.id),
  ],
  ['m_ctrl_inOrderComplete', (cell, row) => isFree(cell, row) && features.orders?.set_complete.has(row.id)],
  ['m_ctrl_dailyComplete', (cell, row) => isFree(cell, row) && isWantedToday(row.id)],
];

/** Shows the cover and the marks of a cell. */
export function showMarks(item: UI_com_item, cell: Cell): void {
  const row = ComposeManager.inst.getBean(cell);
  const state = states[cell.lockType] ?? plain;
  item.m_ctrl_state.selectedIndex = state;
  item.m_loader_item.m_ctrl_state.selectedIndex = state;
  for (const [controller, shows] of marks) item[controller].selectedIndex = row && shows(cell, row) ? 1 : 0;
}

function waitsForFillers({ recoverExtraData: store, subExtraData: fillers }: Cell): boolean {
  return fillers?._fillData !== undefined && store?.capacity === 0;
}

/** Checks whether a daily task needs the item. Items on an event's board don't count. */
function isWantedToday(item: number): boolean {
  const { dailyTasks } = features;
  const open = ComposeManager.inst.inMainBoard() && dailyTasks?.checkDailyFuncOpen();
  return Boolean(open && dailyTasks!.getAvailableItems().includes(item));
}
