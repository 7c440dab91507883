import '../fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { ComposeManager } from '../../board';
import { CommonManager, ItemManager } from '../../items';
import { DailyTaskManager } from '..';
import { begin, layOut, noon, setTime } from '../fixture';

const { ins: exchange } = DailyTaskManager;
const board = ComposeManager.inst;
const day = 86_400_000;
const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
const ids = (): string[] => Object.keys(exchange.record.arr_task!);

/** Restarts the game with the current record, at noon `days` days after the first start. */
function restart(days: number): void {
  begin({ local_daily: JSON.parse(JSON.stringify(exchange.record)) }, noon + days * day);
}

beforeEach(() => {
  begin({ local_common: { _coinItemNumById: { 2: 12 } } });
  layOut();
  grant.mockClear();
});

it('takes one item and pays once for each swap, and pays once more for all six', () => {
  const [first] = exchange.sortTask();
  expect(exchange.completeTask(first!), 'nothing to hand in').toBe(false);
  exchange.setSumReward();
  expect(grant).not.toHaveBeenCalled();
  for (const item of [...exchange.getAvailableItems(), exchange.getDemand(first!)]) board.addGridData(item);
  for (const id of exchange.sortTask()) for (let tap = 0; tap < 2; tap++) exchange.completeTask(id);
  expect([grant.mock.calls.length, exchange.getProgress(), board.getAllAvailableItems()]).toEqual([6, 6, [exchange.getDemand(first!)]]);
  for (let tap = 0; tap < 2; tap++) exchange.setSumReward();
  expect([grant.mock.calls.length, grant.mock.lastCall?.[0]]).toEqual([7, [[101001, 1]]]);
});

it('keeps the swaps after a restart and after midnight, and draws new ones at the first start of the next day', () => {
  const before = ids();
  exchange.record.arr_task![before[0]!]!.isComplete = true;
  exchange.record.m_receiveSumReward = true;
  setTime(noon + day);
  expect([ids(), exchange.getProgress()]).toEqual([before, 1]);
  restart(0);
  expect([ids(), exchange.getProgress(), exchange.getSumReward()]).toEqual([before, 1, true]);
  restart(1);
  expect([ids().length, exchange.getProgress(), exchange.getSumReward()]).toEqual([6, 0, false]);
});

it('replaces a swap once for two taps, and refuses without enough gems', async () => {
  const before = ids();
  const taps = [exchange.buyOtherTask(Number(before[0])), exchange.buyOtherTask(Number(before[0]))];
  const [other, second] = await Promise.all(taps);
  expect([before.includes(String(other)), second, CommonManager.ins.diamond, ids().length]).toEqual([false, undefined, 7, 6]);
  await exchange.buyOtherTask(other!);
  const last = ids();
  await exchange.buyOtherTask(Number(last[0]));
  expect([ids(), CommonManager.ins.diamond]).toEqual([last, 2]);
});

it('records the items of the last seven days', () => {
  for (let time = 0; time < 9; time++) {
    setTime(noon + Math.max(time - 1, 0) * day);
    const [id] = exchange.getUncompleteTask();
    exchange.record.arr_task![id!]!.isComplete = false;
    board.addGridData(exchange.getDemand(id!));
    exchange.completeTask(id!);
    exchange.record.arr_task![id!]!.isComplete = false;
  }
  const { succRecord: days } = exchange.record;
  expect([days.length, days[0], days.at(-1)]).toEqual([7, expect.stringMatching(/^21_\d+$/), expect.stringMatching(/^27_\d+$/)]);
});
