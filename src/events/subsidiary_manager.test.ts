import '../engine/node';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ComposeManager, EnumSellRecord } from '../board';
import { pretend } from '../core/features_fixture';
import { ItemManager } from '../items';
import { OrderManager } from '../orders';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { begin, closeBoard, layOutFor, noon, openBoard, serveFirstOrder, setTime } from './fixture';
import { SubsidiaryManager } from './index';

const { inst: events } = SubsidiaryManager;
const [party, challenge] = [1, 2];
const hour = 3_600_000;
const opened: unknown[][] = [];

/** Returns the panels that were opened since the last call, with their data. */
const panels = () => opened.splice(0);

beforeEach(() => {
  pretend({ panels: undefined });
  vi.spyOn(TipsManager.ins, 'showBuoyancyTips').mockImplementation(() => {});
  vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation((_layer, id, { panelData = [] } = {}) => void opened.push([id, ...panelData]));
  closeBoard();
  begin({ local_lv: { level: 20, exp: 0 } });
  panels();
});

afterEach(() => vi.restoreAllMocks());

describe('the party', () => {
  it('lasts three days, and ends when its remaining time is requested', () => {
    events.openEvent(party);
    openBoard(2);
    expect(events.updateDeadline(party)).toBe('03d00h');
    events.openEvent(party);
    setTime(noon + 72 * hour - 1);
    expect([events.updateDeadline(party), events.isEventComplete(party)]).toEqual(['01s', false]);
    setTime(noon + 72 * hour);
    expect([events.updateDeadline(party), events.isEventComplete(party)]).toEqual(['00s', true]);
    expect(panels()).toEqual([['SubsidiaryRewardPanel', -1, 3]]);
  });

  it('shows a second order from level 2 on, and a third one from level 3 on', () => {
    events.openEvent(party);
    openBoard(2);
    const shown = new Map<number, Set<number>>();
    while (events.getNowLvl(party) < 5) {
      const count = serveFirstOrder();
      const level = events.getNowLvl(party);
      shown.set(level, (shown.get(level) ?? new Set()).add(count));
    }
    expect([...shown].map(([level, counts]) => [level, ...counts])).toEqual([
      [1, 1],
      [2, 2],
      [3, 3],
      [4, 3],
      [5, 3],
    ]);
  });

  it('pays the rewards of all completed levels once, and leaves the main board unchanged', () => {
    openBoard(1);
    OrderManager.ins.addExtraOrder(200101, false, true);
    const main = () => JSON.stringify([ComposeManager.inst.record.gridData, OrderManager.ins.record.orderMap]);
    const before = main();
    closeBoard();
    events.openEvent(party);
    openBoard(2);
    events.addExp(45);
    expect([events.getNowLvl(party), events.getNowExp(party)]).toEqual([3, 5]);
    closeBoard();
    setTime(noon + 80 * hour);
    events.openFromHome();
    events.updateDeadline(party);
    events.openFromHome();
    expect(panels().at(-1)).toEqual(['SubsidiaryRewardPanel', -1, 3]);

    const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
    events.receivePartyReward();
    events.receivePartyReward();
    expect(grant.mock.calls.map(([items]) => items)).toEqual([
      [
        [205101, 2],
        [205102, 2],
      ],
    ]);
    expect([main(), ComposeManager.inst.record.boardSub, events.eventId]).toEqual([before, undefined, -1]);
    expect(OrderManager.ins.extraOrder).toEqual([205102, 205102, 205101, 205101, 200101]);
    expect(OrderManager.ins.record.extraOrderArr2).toEqual([]);
    events.openFromHome();
    expect(panels().at(-1)).toEqual(['SubsidiaryEventPanel']);
  });

  it.each([
    ['continues', { m_deadline: { 1: noon + hour }, m_nowExp: 7, m_nowLvl: 4, m_subOpenTimes: 3 }, [1, 4, 7, 3, '01h00m']],
    ['is over', { m_deadline: { 1: 0 }, m_nowLvl: 0 }, [-1, 1, 0, 0, '00s']],
  ])('%s in a save of older versions', (_case, record, state) => {
    begin({ local_subsidiary: record });
    const { eventId } = events;
    expect([eventId, events.getNowLvl(party), events.getNowExp(party), events.getOpenTimes(party), events.updateDeadline(party)]).toEqual(
      state,
    );
  });
});

describe('the challenge', () => {
  beforeEach(() => {
    events.prepareEventId = challenge;
    openBoard(2);
  });

  const serve = (times: number) => Array.from({ length: times }, serveFirstOrder);

  it('shows only the king until it starts', () => {
    expect([events.checkPrepare(), OrderManager.ins.getOrder().size, events.updateDeadline(challenge)]).toEqual([true, 1, '00s']);
    events.openEvent(challenge);
    expect([events.checkPrepare(), events.updateDeadline(challenge)]).toEqual([false, '01h00m']);
  });

  it('is won with the fortieth order, even after the hour if that order was ready', () => {
    events.openEvent(challenge);
    const shown = serve(39);
    expect([shown[7], shown[8], shown[17], shown[18], shown[38]]).toEqual([1, 2, 2, 3, 1]);
    layOutFor([...OrderManager.ins.getOrder().keys()].map(Number)[0]!);
    setTime(noon + hour);
    expect([events.getCountDown(challenge), events.checkOrderOnTimeout(), panels()]).toEqual([0, true, []]);
    serve(1);
    events.checkWin();
    expect(panels()).toEqual([['CommonReward2', true, events.getRewardArr(challenge)]]);

    const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
    events.settlement();
    events.settlement();
    events.checkTimeoutOffline(challenge);
    expect([grant.mock.calls.length, grant.mock.calls[0]![0], panels()]).toEqual([
      1,
      [
        [900011, 1],
        [900012, 1],
      ],
      [],
    ]);
  });

  it.each([
    ['with two orders missing', 38],
    ['if the last order is not ready', 39],
  ])('is lost %s, and can then start again', (_case, orders) => {
    events.openEvent(challenge);
    serve(orders);
    setTime(noon + hour);
    events.getCountDown(challenge);
    expect(panels()).toEqual([['CommonReward2', false, undefined]]);
    events.closeEvent(challenge);
    events.resetSubBoard(challenge);
    expect([events.eventId, events.getIntoSubType(), events.getNowExp(challenge)]).toEqual([-1, -1, 0]);
  });

  it('is lost if an item of the last order leaves the board after the hour', () => {
    events.openEvent(challenge);
    serve(39);
    const [last] = [...OrderManager.ins.getOrder().keys()].map(Number);
    layOutFor(last!);
    setTime(noon + hour);
    events.getCountDown(challenge);
    events.checkTimeoutStep(challenge, true);
    expect(panels()).toEqual([]);
    const [wanted] = ComposeManager.inst.findGridDataById(OrderManager.ins.getOrderById(last!)!.goal, true);
    ComposeManager.inst.sellGridData(wanted!, EnumSellRecord.sellItem);
    events.checkTimeoutStep(challenge, true);
    expect(panels()).toEqual([['CommonReward2', false, undefined]]);
  });
});
