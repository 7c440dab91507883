import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { LangManager } from '../core/lang_manager';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { UserManager } from '../items';
// Must be imported before the test replaces the map, because it registers the real one.
import '../game';
import { GameInit } from './game_init';
import { retryNotice } from './retry_notice';
import { Server } from './server';

const readFile = loader.files.json;
/** Files that can't be read until the player tries again. */
let broken: string[] = [];
const reports: number[] = [];

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  loader.files.json = (path) => (broken.includes(path) ? Promise.reject(new Error('offline')) : readFile(path));
  EventManager.ins.addNotice(EventType.LOADING_PROGRESS_UPDATE, reports, (_stage: number, whole: number) => reports.push(whole));
});

afterEach(() => {
  Server.stopLoops();
  vi.restoreAllMocks();
});

it('shows a notice for every step that fails, and continues when the step succeeds', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const steps = ['local/ui/Loading.bin', 'res/tables.bundle.json', 'res/texts/en_US.bundle.json', 'ui/Common.bin'];
  broken = [...steps];
  const told = vi.spyOn(retryNotice, 'show').mockImplementation(async () => void broken.shift());
  pretend({ map: { loadMap: vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true) } });
  await new GameInit().start();
  clock.run(500);
  expect(told).toHaveBeenCalledTimes(steps.length + 1);
  expect(reports).toEqual([...reports].sort((a, b) => a - b));
  expect(reports.at(-1)).toBe(1);
  const { record } = UserManager.ins;
  expect(record).toMatchObject({ gameTimes: 1, daily_login_times: 1, new_user: 1, user_register_time: expect.any(Number) });
  expect(LangManager.ins.getTextById('lang_yes')).toBe('Confirm');
});
