import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { seeded } from '../core/seeded';
import { rowsOf } from '../core/tables/rows';
import { loader } from '../engine/loader';
import { ItemManager } from '../items';
import { begin, play, setTime } from '../items/fixture';
import { cardsOf, drawCard } from './cards';
import { DrawCardConfig } from './draw_card_config';
import { LuckyDrawManager } from './lucky_draw_manager';
import { PoolCalendar } from './pool_calendar';

// Replace the function, because a spy would store millions of calls.
console.log = () => {};
await loader.load(subResUrls);
const draw = LuckyDrawManager.ins;
const at = (text: string): number => new Date(text).getTime();
/** A time at which pool 2 is open. */
const open = at('2026-04-22T12:00');
const pool = (number: number): ReturnType<typeof cardsOf> => cardsOf(DrawCardConfig.ins.drawcardCfg[number]!);

beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(seeded(7));
  begin({}, open);
});
afterEach(() => vi.mocked(Math.random).mockRestore());

it.each([
  ['2023-06-01T12:00', 1, '2023-06-21T00:00'],
  ['2023-06-10T12:00', undefined, '2023-06-21T00:00'],
  ['2023-10-16T00:00', undefined, '2023-10-30T00:00'],
  ['2023-10-30T00:00', 1, '2023-11-20T00:00'],
  ['2023-11-06T00:00', undefined, '2023-11-20T00:00'],
  ['2024-02-12T00:00', 6, '2024-03-04T00:00'],
  ['2024-03-10T23:59', 1, '2024-03-25T00:00'],
  ['2024-03-11T00:00', undefined, '2024-03-25T00:00'],
])('at %s pool %s is open, and the next opens at %s', (now, number, next) => {
  const calendar = new PoolCalendar(rowsOf(DrawCardConfig.ins.drawcardCfg));
  expect([calendar.at(at(now))?.pool, calendar.after(at(now))?.start]).toEqual([number, at(next)]);
});

it('follows the calendar while the game runs, and counts draws from 0 in each pool', () => {
  const end = draw.getCurCardPoolEndTime();
  const first = draw.curCardPoolID!;
  draw.drawCardByTimes(1, false);
  setTime(end - 1000);
  play(1);
  expect([draw.curCardPoolID, draw.record.cardPoolID, draw.record.oneDrawTimes]).toEqual([undefined, undefined, 0]);
  setTime(draw.getNextCardPoolOpenTime() - 1000);
  play(1);
  expect(draw.curCardPoolID).toBe((first % 6) + 1);
});

it.each([
  ['no pool', null, 0],
  ['another pool', 5, 9],
])('with %s at the last start (%s), continues with %i draws', (_case, cardPoolID, count) => {
  begin({ local_luckydraw: { cardPoolID, oneDrawTimes: 9 } }, open);
  expect([draw.record.cardPoolID, draw.record.oneDrawTimes]).toEqual([2, count]);
});

it('gives a better card in every tenth draw, whatever the earlier draws gave', () => {
  const single = (): number => draw.drawCardByTimes(1, false)[0]!.quality;
  const qualities = Array.from({ length: 300 }, single);
  expect(qualities.every((quality, index) => index % 10 !== 9 || quality > 1)).toBe(true);
  for (let round = 0; round < 100; round++) expect(draw.drawCardByTimes(10, false)[0]!.quality).toBeGreaterThan(1);
});

it('never gives clothes or furniture twice, and at most one of each at a time', () => {
  const had = new Set<number>();
  for (let round = 0; round < 400; round++) {
    const own = draw.drawCardByTimes(10, false).filter(({ data }) => data.table === 'cloth' || data.table === 'mapitem');
    expect(new Set(own.map(({ data }) => data.table)).size).toBe(own.length);
    for (const { data } of own) {
      expect(had.has(data.id)).toBe(false);
      had.add(data.id);
      ItemManager.inst.addItem(data.id, 1);
    }
  }
  expect(had.size).toBeGreaterThan(8);
});

// Takes five seconds, and much longer while all cores are busy.
it('draws each card as often as its chance says, over a million draws', () => {
  const cards = pool(1);
  const counts = new Map<number, number>();
  const total = 1_000_000;
  for (let index = 0; index < total; index++) {
    const { ID } = drawCard(cards, {})!;
    counts.set(ID, (counts.get(ID) ?? 0) + 1);
  }
  const shares = { 1: 0.96, 2: 0.0348, 3: 0.0052 } as Readonly<Record<number, number>>;
  for (const { ID, quality, weight } of cards) {
    const wanted = (total * shares[quality]! * weight) / 1000;
    expect(Math.abs((counts.get(ID) ?? 0) - wanted)).toBeLessThan(5 * Math.sqrt(wanted) + 1);
  }
}, 90_000);
