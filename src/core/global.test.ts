/*
 * Checks how platform, resource paths and purchase rules follow from the deployment and the user
 * agent, and how the signing key, the stored login type and the safe area are worked out. The
 * `Global` tests go through `start`, which stubs the globals before it imports the module. A map
 * replaces the host storage; it and the module registry are reset before each test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Deployment } from './deployment';
import { fitSafeArea, safeAreaOfShell } from './safe_area';

/**
 * Vitest moves `vi.mock` above the imports, so the map its factory uses must be hoisted too.
 */
const stored = vi.hoisted(() => new Map<string, string>());
vi.mock('../engine/storage', () => ({
  storage: { get: (key: string) => stored.get(key) ?? null, set: (key: string, value: string) => Boolean(stored.set(key, value)) },
}));

async function start(deployment: Deployment = {}, userAgent = 'Mozilla') {
  vi.stubGlobal('deployment', deployment);
  vi.stubGlobal('navigator', { userAgent });
  const { Global } = await import('./global');
  return Global;
}

// `Global` keeps its instance in a static field. Without fresh modules, the platform detected
// first would stay for all later tests.
beforeEach(() => {
  vi.resetModules();
  stored.clear();
});
afterEach(() => vi.unstubAllGlobals());

describe('platform detection', () => {
  const settings = { wx: { cdn: 'https://files/' } };
  // Columns after the name: deployment, user agent, `cfg.path`, resource folder, foreign market,
  // purchases. The WeChat row overrides only `cdn`, so the version in its path still comes from
  // the built-in settings.
  test.each<[string, Deployment, string, string, string, boolean, boolean]>([
    ['a web page', {}, 'Chrome', 'web', 'res/resource/', false, true],
    ['WeChat', { runtime: 'wx', settings }, 'MiniGame', 'wx', 'https://files/1.1.1/resource/', false, false],
    ['QQ', { runtime: 'qq' }, '', 'qq', 'https://qq-files.brellomar.example/1.1.1/resource/', false, false],
    ['an OPPO phone', {}, 'OPPO MiniGame', 'oppo', 'https://oppo-files.brellomar.example/1.0.1/resource/', false, false],
    [
      'a vivo phone without a user agent',
      { runtime: 'vivo' },
      '',
      'vivo',
      'https://vivo-files.brellomar.example/1.0.0/resource/',
      false,
      false,
    ],
    [
      'a vivo phone whose user agent also matches OPPO',
      {},
      'OPPO MiniGame VVGame',
      'vivo',
      'https://vivo-files.brellomar.example/1.0.0/resource/',
      false,
      false,
    ],
    ['the iOS shell', { runtime: 'ios' }, '', 'ios', '/res/resource/', true, true],
    ['an unknown native shell as a web page', { runtime: 'desktop' }, '', 'web', 'res/resource/', false, true],
  ])('recognizes %s', async (_name, deployment, agent, path, resources, foreign, purchases) => {
    const Global = await start(deployment, agent);
    expect(Global.ins.cfg.path).toBe(path);
    expect(Global.ins.basePathDir).toBe(resources);
    expect(Global.foreignMarket()).toBe(foreign);
    expect(Global.openPurchase()).toBe(purchases);
  });

  test('sells nothing in native builds for the Chinese market', async () => {
    const Global = await start({ runtime: 'android' });
    // The channel is read on each call, so setting it after detection is enough.
    Global.ins.channel = 'china';
    expect([Global.foreignMarket(), Global.openPurchase()]).toEqual([false, false]);
  });
});

test('builds the signing key from the letters of the deployment', async () => {
  // A negative mark counts from "a", a positive one from "A", and 0 adds nothing: 1 gives "a", 7
  // is dropped, 26 gives "Z".
  const Global = await start({
    signingLetters: [
      [-1, 1],
      [0, 7],
      [1, 26],
    ],
  });
  Global.ins.init();
  expect(Global.ins.secret).toBe('aZ');
});

test('keeps the login type across restarts and does not erase it with 0', async () => {
  const { ins } = await start();
  expect(ins.loginType).toBeUndefined();
  ins.loginType = 3;
  // The setter remembers 0 for this run but skips the storage write, so 3 remains stored.
  ins.loginType = 0;
  expect([ins.curLoginType, ins.loginType]).toEqual([0, 3]);
});

describe('safe area', () => {
  const design = { width: 826, height: 1468 };
  const stage = { width: 826, height: 1789 };
  const area = (top: number, left: number, width: number, height: number) => ({
    top,
    left,
    width,
    height,
    right: left + width,
    bottom: top + height,
  });
  // Expected values are the area times the larger of design width / area width and design height /
  // area height. First row: 826 / 375 = 2.203, so top 40 becomes 88.
  test.each([
    ['a screen longer than the design', { width: 375, height: 812 }, area(40, 0, 375, 741.33), [0, 88, 826, 1633]],
    ['a screen wider than the design', { width: 768, height: 1024 }, area(20, 0, 768, 1004), [0, 29, 1123, 1468]],
    ['a shell without a safe area', { width: 0, height: 0 }, safeAreaOfShell(['0', '0', '0', '0', '0', '0']).safeArea, [0, 0, 826, 1789]],
    ['a host without a safe area', { width: 375, height: 812 }, undefined, [0, 0, 826, 1789]],
  ])('returns the stage area for %s', (_name, screen, safeArea, expected) => {
    const { x, y, width, height } = fitSafeArea(design, stage, screen, safeArea);
    expect([x, y, width, height].map(Math.round)).toEqual(expected);
  });

  test('converts the insets of a native shell', () => {
    // Top 40 and bottom 30 are taken off the height: 2340 - 70 = 2270.
    expect(safeAreaOfShell(['40', '30', '0', '0', '1080', '2340']).safeArea).toEqual(area(40, 0, 1080, 2270));
  });
});
