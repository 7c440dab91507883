import '../engine/node';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../engine/clock';

vi.mock('./lang_manager', () => ({
  LangManager: { ins: { getTextById: (id: string, ...values: string[]) => [id, ...values].join(' ') } },
}));
const global = vi.hoisted(() => ({ platformInst: undefined as unknown, platformType: 8 }));
vi.mock('./global', () => ({ Global: { ins: global } }));

import { pretend } from './features_fixture';
import { MathUtils, Utils } from './utils';

vi.spyOn(console, 'log').mockImplementation(() => {});
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
afterEach(() => vi.mocked(Math.random).mockRestore?.());

const [second, minute, hour, day] = [1000, 60_000, 3_600_000, 86_400_000];
const draw = (...values: number[]) => {
  const random = vi.spyOn(Math, 'random');
  for (const value of values) random.mockReturnValueOnce(value);
};

describe('texts', () => {
  it.each([
    ['formatMilliseconds1', { 0: '00:00:00', 1: '00:00:01', [3 * hour + 5 * minute + 9 * second]: '03:05:09', [100 * hour]: '100:00:00' }],
    ['formatMilliseconds3', { 0: '00:00', [65 * minute + 3 * second]: '65:03', [2 * hour]: '120:00' }],
    ['formatMilliseconds10', { 0: '0h0min', [hour + 5 * minute]: '1h5min' }],
    [
      'formatMilliseconds11',
      {
        0: '0h00m',
        [day]: '24h00m',
        [day + 1]: '0d23h',
        [25 * hour]: '1d1h',
        [2 * day + hour / 2]: '1d23h',
        [5 * hour + 7 * minute]: '5h07m',
      },
    ],
    ['formatMilliseconds12', { [day - second]: '23:59:59', [day]: '24:00:00', [3 * day + 5 * hour]: '3d5h' }],
    ['formatMilliseconds13', { 0: '0:00', 1: '0:01', [5 * minute + 9 * second]: '5:09', [hour + 5 * minute + 9 * second]: '1:05:09' }],
    ['formatMilliseconds16', { 0: '00s', 1: '01s', [day]: '01d00h', [5 * hour + 9 * minute]: '05h09m', [9 * minute + 3001]: '09m04s' }],
    [
      'formatSeconds',
      {
        0: 'lang_maintime4 00',
        59.5: 'lang_maintime3 01 00',
        [45 * 86_400]: 'lang_maintime5 01 15',
        [29 * 86_400 + 5 * 3600]: 'lang_maintime 29 05',
      },
    ],
    [
      'numToStr1',
      {
        ...{ 0: '0', 0.5: '0.50', 5: '5', 9999: '9999', 10000: '10.00K', 12345: '12.34K', 99999: '99.99K', 999999: '999.9K' },
        ...{ 1234567: '1.234M', 1e9: '1.000B', 1e15: '1.000AA', 1e23: '100.0CC' },
      },
    ],
  ] as const)('formats values with %s', (name, cases) => {
    for (const [value, text] of Object.entries(cases)) expect(Utils[name](Number(value)), value).toBe(text);
  });

  it('formats dates and times in the time zone of the device', () => {
    const date = new Date('2024-01-05T09:05:03');
    expect([Utils.formatDateTime(date), Utils.GetDate2(date.getTime())]).toEqual(['2024-01-05 09:05:03', '09:05:03  5/1/2024']);
  });

  it('breaks lines and chooses font sizes by the number of wide characters', () => {
    expect(Utils.strBr('一二三四五六七八', 'zh_CN')).toBe('一二三四五六七\n八');
    expect(Utils.strBr('一二三四五六七', 'en_US')).toBe('一二三四五六七');
    const sizes = [Utils.getFontSize('一', 300, 20), Utils.getFontSize('a', 1000, 1000), Utils.getFontSize('一二三四', 20, 20)];
    expect([...sizes, Utils.getFontSize('', 9, 9), Utils.getFontSize('一二三', 1, 1)]).toEqual([20, 100, 10, undefined, 1]);
  });

  it('types out a text, and completes it when it is stopped or another text starts', () => {
    const [one, two, done] = [{ text: 'abc' }, { text: 'xy' }, vi.fn()];
    Utils.TypeTextEffect(one, done);
    expect(one.text).toBe('');
    clock.run(110);
    expect([one.text, done.mock.calls.length]).toEqual(['ab', 0]);
    Utils.TypeTextEffect(two, done);
    expect([one.text, done.mock.calls.length]).toEqual(['abc', 1]);
    two.text = 'next';
    Utils.TypeTextEffect(two, done);
    clock.run(200);
    Utils.StopTypeTextEffect(two);
    expect([two.text, done.mock.calls.length]).toEqual(['next', 3]);
  });
});

describe('random picks', () => {
  it('reaches both ends of the range and nothing beyond', () => {
    draw(0, 0.9999, 0, 0.9999, 0.9999, 0.5);
    expect([Utils.random(2, 5), Utils.random(2, 5), Utils.random1(30, 40), Utils.random1(30, 40)]).toEqual([2, 4, 30, 40]);
    expect([MathUtils.makeRandom(1, 4), MathUtils.makeRandom(9, 3)]).toEqual([3, 3]);
  });

  it.each([
    [[7], 0, 1],
    [[1, 2, 3], 5, 3],
    [[], 3, 0],
    [[1, 2], 0, 0],
    [[1, 2, 3, 4, 5], 3, 3],
  ])('from %j with count %i takes only different elements', (list, count, expected) => {
    const given = [...list];
    expect(new Set(Utils.randomArr(given, count)).size).toBe(expected);
    expect(given).toEqual(list);
    const taken = Utils.randomArr1(given, count);
    expect([...taken, ...given].sort()).toEqual(list);
    expect(taken).toHaveLength(expected);
  });

  it('chooses by weight', () => {
    draw(0, 0.49, 0.5, 0.99);
    const table = { 1: 0, 2: 5, 3: '5' };
    expect(Array.from({ length: 4 }, () => Utils.randomWeight(table))).toEqual(['2', '2', '3', '3']);
    draw(0.01, 0.4, 1 - 2 ** -53);
    expect(Array.from({ length: 3 }, () => MathUtils.calculateWeight([0, 0.1, 0.2, 0.4]))).toEqual([1, 2, 3]);
    expect([Utils.randomWeight({}), Utils.randomWeight({ 1: 0 }), MathUtils.calculateWeight([])]).toEqual([undefined, '', undefined]);
    expect(errors).toHaveBeenCalledTimes(2);
  });
});

describe('geometry', () => {
  const point = (x: number, y: number) => ({ x, y });

  it('rotates points to whole coordinates', () => {
    const turned = [Utils.rotatePoint(point(10, 0), point(0, 0), 270), Utils.rotatePoint(point(10, 0), point(0, 0), 150)];
    expect([...turned, Utils.rotatePoint(point(3, 0), point(0, 0), 30)]).toEqual([point(0, -10), point(-9, 5), point(2, 1)]);
  });

  it('finds out where a point lies', () => {
    const square = [point(0, 0), point(10, 0), point(10, 10), point(0, 10)];
    const inside = [point(5, 0), point(0, 5), point(5, 10), point(10, 5), point(15, 5)].map((it) => Utils.isInPolygon(it, square));
    expect(inside).toEqual([true, true, false, false, false]);
    const side = (x: number, y: number) => Utils.PointOnMatrix(point(0, 5), point(5, 0), point(5, 10), point(10, 5), point(x, y));
    expect([side(2, 2), side(8, 2), side(5, 5), side(2, 8), side(8, 8)]).toEqual([-1, -1, 0, 1, 1]);
  });

  it('caches one curve of 100 points for each pair of ends', () => {
    const curve = Utils.getBezier([0, 0], [1, 5], [2, 5], [3, 5], [4, 0]);
    expect([curve.length, curve[0], curve[50]![0].toFixed(3)]).toEqual([100, [0, 0], '2.000']);
    expect(Utils.getBezier([0, 0], [9, 9], [9, 9], [9, 9], [4, 0])).toBe(curve);
  });
});

describe('waiting', () => {
  it('runs steps in turn and stops at the first that fails', async () => {
    const third = vi.fn();
    const queue = Utils.PromiseQueue(
      1,
      (value: number) => Promise.resolve(value + 1),
      (value: number) => Promise.reject(new Error(`failed at ${value}`)),
      third,
    );
    await expect(queue).rejects.toThrow('failed at 2');
    expect(third).not.toHaveBeenCalled();
    await expect(Utils.PromiseQueue('start')).resolves.toBe('start');
  });

  it('resolves when the condition holds or the time has passed', async () => {
    const ended: string[] = [];
    let stop = false;
    void Utils.WaitTimeWithBlock(1000, () => stop).then(() => ended.push('stopped'));
    void Utils.WaitTimeWithBlock(100, () => false).then(() => ended.push('time'));
    void Utils.WaitFrame(2).then(() => ended.push('frames'));
    const settled = async (milliseconds: number) => {
      clock.run(milliseconds);
      await new Promise(setImmediate);
      return [...ended];
    };
    expect(await settled(10)).toEqual([]);
    expect(await settled(10)).toEqual(['frames']);
    expect(await settled(100)).toEqual(['frames', 'time']);
    stop = true;
    expect(await settled(20)).toEqual(['frames', 'time', 'stopped']);
  });
});

describe('host', () => {
  it('loads subpackages with progress, and rejects with the answer of the host', async () => {
    await Utils.loadSubPKG('ui');
    global.platformInst = {
      loadSubpackage: ({ name, success, fail }: { name: string; success(): void; fail(it: unknown): void }) => {
        queueMicrotask(() => (name === 'ui' ? success() : fail({ errMsg: 'gone' })));
        return { onProgressUpdate: (it: (progress: object) => void) => it({ totalBytesWritten: 1, totalBytesExpectedToWrite: 4 }) };
      },
    };
    const progress = vi.fn();
    await Utils.loadSubPKG('ui', progress);
    expect(progress).toHaveBeenCalledWith(0.25);
    await expect(Utils.loadSubPKG('map1')).rejects.toEqual({ errMsg: 'gone' });
  });

  it('vibrates only on WeChat, and only if the player has enabled it', () => {
    const vibrateShort = vi.fn();
    global.platformInst = { vibrateShort };
    const record = { _vibrate: false };
    pretend({ setting: { record } });
    for (const [type, wanted] of [
      [0, false],
      [8, true],
      [0, true],
    ] as const) {
      global.platformType = type;
      record._vibrate = wanted;
      Utils.vibrateShort();
    }
    expect(vibrateShort).toHaveBeenCalledOnce();
  });
});

it('computes the steps of a SHA-1 digest', () => {
  expect([Utils.SHA1hex(-1), Utils.SHA1hex(255), Utils.add(2 ** 31 - 1, 1), Utils.add(-1, 1)]).toEqual([
    'ffffffff',
    '000000ff',
    -(2 ** 31),
    0,
  ]);
  expect([0, 20, 40, 79].map((round) => Utils.SHA1hex(Utils.kt(round)))).toEqual(['5a827999', '6ed9eba1', '8f1bbcdc', 'ca62c1d6']);
  expect([0, 20, 40, 60].map((round) => Utils.ft(round, 0b1100, 0b1010, 0b0110))).toEqual([0b1010, 0b0000, 0b1110, 0b0000]);
});

it('counts days by the device calendar', () => {
  const at = (text: string) => new Date(text).getTime();
  const [noon, first] = [at('2024-05-06T12:00'), at('2024-05-06T00:00')];
  expect([Utils.getEndingOfTheDay(noon), Utils.getBeginningOfTheNextMoreDay(noon, 3)]).toEqual([first + day - 1, first + 3 * day]);
  expect(Utils.daysDifference(at('2024-05-06T00:01'), at('2024-05-05T23:59'))).toBe(1);
  expect(Utils.daysDifference(at('2024-05-05T23:59'), at('2024-05-06T00:01'))).toBe(-1);
});

it('creates ids, finds letters and recognizes save formats', () => {
  expect(Utils.createUUID(1000)).toMatch(/^1000(-\d{1,4}){3}$/);
  expect([1, 26, 0, 27].map(Utils.numToCapitalLetter)).toEqual(['A', 'Z', undefined, undefined]);
  expect([Utils.isZip('ezip1'), Utils.isEZip('ezip1'), Utils.isZip('zip1'), Utils.isZip({})]).toEqual([false, true, true, false]);
});
