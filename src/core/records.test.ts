import { beforeEach, describe, expect, it, vi } from 'vitest';
import { dice } from './seeded';
import { decodeStr, encodeStr } from './text_code';

/** A host storage that persists across restarts within a test. Texts longer than `room` are refused. */
class Host {
  texts = new Map<string, string>();
  writes: string[] = [];
  room = Number.POSITIVE_INFINITY;

  getItem = (key: string) => this.texts.get(key) ?? null;
  removeItem = (key: string) => void this.texts.delete(key);
  clear = () => this.texts.clear();
  key = (index: number) => [...this.texts.keys()][index] ?? null;
  get length() {
    return this.texts.size;
  }
  setItem = (key: string, value: string) => {
    if (value.length > this.room) throw new Error('full');
    this.writes.push(key);
    this.texts.set(key, value);
  };
  /** Returns the stored value, decoded. */
  value(key: string) {
    const text = this.texts.get(key)!;
    return JSON.parse(text.startsWith('{') ? text : decodeStr(text));
  }
}

let host: Host;
const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
vi.spyOn(console, 'log').mockImplementation(() => {});

beforeEach(() => {
  host = new Host();
  errors.mockClear();
});

// biome-ignore lint/suspicious/noExplicitAny: tests look into records of every shape
type AnyRecord = Record<string, any>;

/** Restarts the game on the same host storage. */
async function start(defaults: () => object = () => ({})) {
  vi.resetModules();
  (await import('../engine/storage')).storage.host = host;
  const { clock } = await import('../engine/clock');
  const { LocalStorage } = await import('./local_storage');
  const { DataManager, DataProxy } = await import('./records');
  for (const key of ['local_a', 'local_b']) {
    DataManager.registerCtor(
      key,
      class extends DataProxy {
        constructor() {
          super();
          Object.assign(this, defaults());
        }
      },
    );
  }
  const record = (key = 'local_a') => DataManager.inst.getDataRecorde(key) as AnyRecord;
  return { clock, LocalStorage, data: DataManager.inst, record };
}

const logged = () => errors.mock.calls.map((call) => call.join(' ')).join('\n');

function randomValue(draw: (below: number) => number, depth = 0): unknown {
  const texts = ['', '"quoted" \\ \n', 'ünï', '一退休的园丁', '🎁 gift', '\ud83d'];
  const kind = draw(depth > 3 ? 3 : 6);
  if (kind === 0) return draw(1e9) / (draw(2) ? 1 : 7);
  if (kind === 1) return texts[draw(texts.length)];
  if (kind === 2) return draw(2) === 1;
  const values = Array.from({ length: draw(5) }, () => randomValue(draw, depth + 1));
  return kind === 3 ? values : Object.fromEntries(values.map((value) => [draw(2) ? `${draw(50)}` : `k${draw(50)}`, value]));
}

/** Makes one random change. Equal seeds make the same change to a watched record and to a plain object. */
function change(target: AnyRecord, draw: (below: number) => number): void {
  const containers = [target];
  for (const container of containers) for (const value of Object.values(container)) if (typeof value === 'object') containers.push(value);
  const container = containers[draw(containers.length)]!;
  const value = randomValue(draw);
  if (!Array.isArray(container)) {
    const key = Object.keys(container)[draw(4)] ?? `new${draw(9)}`;
    if (draw(4)) container[key] = value;
    else delete container[key];
    return;
  }
  const texts = (a: unknown, b: unknown) => (JSON.stringify(a) < JSON.stringify(b) ? -1 : 1);
  [
    () => container.push(value),
    () => container.splice(draw(3), draw(3), value),
    () => container.unshift(value),
    () => container.shift(),
    () => container.pop(),
    () => container.sort(texts),
    () => container.reverse(),
    () => container.length && container.fill(draw(9), 1),
  ][draw(8)]!();
}

describe('records', () => {
  it('applies changes like plain objects do, and restores them after a restart', async () => {
    for (let seed = 1; seed <= 60; seed++) {
      host = new Host();
      const game = await start();
      const plain: AnyRecord = {};
      const record = game.record();
      for (let i = 0; i < 30; i++) {
        change(plain, dice(seed * 1000 + i));
        change(record, dice(seed * 1000 + i));
        if (i % 7 === 0) game.clock.step();
      }
      expect(record, `seed ${seed}`).toEqual(plain);
      game.clock.step();
      expect((await start()).record(), `seed ${seed}`).toEqual(plain);
    }
    expect(logged()).toBe('');
  });

  it('writes a changed record as a whole, once, one frame after the change', async () => {
    const { clock, record } = await start(() => ({ level: 1, list: [1], map: { a: { b: 1 } } }));
    const held = record('local_a').map.a;
    record('local_b');
    expect(host.value('local_a')).toEqual({});
    host.writes = [];

    record('local_b').level = 1;
    record('local_a').list = record('local_a').list;
    held.b = 1;
    clock.step();
    expect(host.writes).toEqual([]);

    record('local_b').list = [];
    held.b = 2;
    record('local_b').list.push(5);
    expect(host.writes).toEqual([]);
    clock.step();
    clock.step();
    expect(host.writes).toEqual(['local_b', 'local_a']);
    expect(host.value('local_a')).toEqual({ level: 1, list: [1], map: { a: { b: 2 } } });
  });

  it('copies assigned values, drops null fields and keeps the identity of moved list elements', async () => {
    const { record } = await start(() => ({ gone: 1 }));
    const source = { list: [{ n: 1 }, null, { n: 3 }, null] };
    const it = record();
    it.data = source;
    source.list.push({ n: 4 });
    it.gone = null;
    it.set = new Set([1]);
    expect(JSON.stringify(it)).toBe('{"data":{"list":[{"n":1},null,{"n":3},null]},"set":{}}');

    const third = it.data.list[2];
    it.data.list.splice(0, 2);
    third.n = 30;
    expect(it.data.list[0]).toBe(third);
    expect(JSON.stringify(it.data)).toBe('{"list":[{"n":30},null]}');
  });

  it.each([
    ['a list instead of a record', encodeStr('[1,2]'), { level: 1, list: [1] }, /"local_a" is not a record/],
    ['an unreadable text', '%E0%A4%A', { level: 1, list: [1] }, /"local_a" can't be read/],
    ['a number in place of a list', encodeStr('{"list":7,"level":5}'), { level: 5, list: [1] }, /"local_a" has an invalid "list"/],
    ['an object in place of a list', '{"list":{"x":1},"level":5}', { level: 5, list: [1] }, /"local_a" has an invalid "list"/],
    ['plain JSON of an older build', '{"level":3,"old":1}', { level: 3, list: [1], old: 1 }, /^$/],
    ['JSON inside a JSON string', encodeStr(JSON.stringify('{"level":3}')), { level: 3, list: [1] }, /^$/],
    ['a removed default', encodeStr('{"level":null}'), { list: [1] }, /^$/],
    ['a field named __proto__', '{"__proto__":{"level":9},"list":[2]}', { level: 1, list: [2] }, /^$/],
  ])('keeps usable fields and defaults when it reads %s', async (_, text, content, message) => {
    host.texts.set('local_a', text);
    const { record } = await start(() => ({ level: 1, list: [1] }));
    expect({ ...record() }).toEqual(content);
    expect(logged()).toMatch(message);
  });

  it('updates live records when the store is replaced, and keeps references to their lists and maps valid', async () => {
    const { clock, data, LocalStorage, record } = await start(() => ({ level: 1 }));
    const [a, b] = [record('local_a'), record('local_b')];
    a.times = { x: 1 };
    a.list = [1];
    b.level = 7;
    const [times, list] = [a.times, a.list];
    const renewed = vi.fn();
    data.renewed.on('local_a', null, renewed);

    LocalStorage.cache = { local_a: { times: { y: 2 } }, language: 'de_De', sound: 0 };
    expect({ ...a }).toEqual({ level: 1, times: { y: 2 }, list: [] });
    expect(b.level).toBe(7);
    expect(renewed).toHaveBeenCalledOnce();
    expect(LocalStorage.getItem('sound')).toBeUndefined();

    times.y = 3;
    list.push(4);
    expect(JSON.parse(JSON.stringify(LocalStorage.cache)).local_a).toEqual({ level: 1, times: { y: 3 }, list: [4] });
    clock.step();
    expect(host.value('local_a')).toEqual({ level: 1, times: { y: 3 }, list: [4] });
    expect(host.value('local_b')).toEqual({ level: 7 });
  });

  it('resets records for a new player on a used device, but keeps plain settings', async () => {
    host.texts.set('local_b', '{"level":50}');
    const { clock, data, LocalStorage, record } = await start(() => ({ level: 1 }));
    LocalStorage.setItem('language', 'fr_FR');
    LocalStorage.getItem('local_b');
    record('local_a').level = 40;

    LocalStorage.clear();
    expect(record('local_a').level).toBe(40);
    record('local_a').level = 400;
    data.renewLocalData();
    clock.step();
    expect([record('local_a').level, record('local_b').level, LocalStorage.getItem('language')]).toEqual([1, 1, 'fr_FR']);
    expect(JSON.stringify([...host.texts])).not.toContain('40');
  });
});

describe('the local store', () => {
  it('writes nothing after it is closed, while records still change in memory', async () => {
    const { clock, LocalStorage, record } = await start();
    record().level = 40;
    LocalStorage.clear();
    LocalStorage.closed = true;
    record().level += 1;
    clock.step();
    expect([record().level, host.texts.size]).toEqual([41, 0]);
  });

  it('retries while the host storage is full, logs this once and loses nothing', async () => {
    const { clock, record } = await start();
    record('local_a').text = 'x'.repeat(100);
    record('local_b').text = 'short';
    host.room = 90;
    clock.run(20_000);
    expect(host.value('local_b')).toEqual({ text: 'short' });
    expect(errors).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('full: "local_a"'));

    // Too little space for the encoded text, but enough for the plain one.
    host.room = 200;
    clock.run(6000);
    expect((await start()).record('local_a').text).toHaveLength(100);
  });

  it('keeps refused values when the store is replaced by one without them', async () => {
    const { clock, LocalStorage, record } = await start();
    record().level = 1;
    clock.step();
    host.room = 0;
    record().level = 2;
    clock.step();
    LocalStorage.cache = { language: 'de_De' };
    expect(record().level).toBe(2);
    host.room = 200;
    clock.run(6000);
    expect(host.value('local_a')).toEqual({ level: 2 });
  });

  it('writes the other records when a value has no JSON form', async () => {
    const { clock, LocalStorage, record } = await start();
    const endless: AnyRecord = {};
    endless.self = endless;
    record('local_a').n = 1;
    LocalStorage.setItem('broken', endless);
    clock.step();
    expect(host.value('local_a')).toEqual({ n: 1 });
    expect(logged()).toMatch(/"broken" can't be written/);
  });

  it('restores plain values unchanged and removes empty ones', async () => {
    const values = { language: 'en_US', name: '阿鬼 🎁', digit: 5, eleven: 11, time: 1_790_000_000_000, yes: true };
    const first = await start();
    for (const [key, value] of Object.entries(values)) first.LocalStorage.setItem(key, value);
    expect(host.texts.get('language')).toBe(encodeStr('"en_US"'));
    const { LocalStorage } = await start();
    for (const [key, value] of Object.entries(values)) expect(LocalStorage.getItem(key)).toBe(value);
    for (const [index, empty] of ['', 0, false, [], null, undefined].entries()) {
      LocalStorage.setItem(Object.keys(values)[index]!, empty);
    }
    expect(host.texts.size).toBe(0);
  });

  it('encodes and decodes texts in the format of stored saves', () => {
    expect(encodeStr('abc')).toBe('d%C3%83%C3%85');
    expect(decodeStr('d%C3%83%C3%85')).toBe('abc');
  });
});
