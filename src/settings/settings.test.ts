import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { Server } from '../boot/server';
import { subResUrls } from '../core/config_base';
import { pretend } from '../core/features_fixture';
import { Global } from '../core/global';
import { loader } from '../engine/loader';
import { CommonManager } from '../items';
import { begin } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { bind } from './account/binding';
import { RedeemManager } from './redeem_manager';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
const opened = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});

beforeEach(() => {
  begin();
  opened.mockClear();
  Global.ins.loginType = 1;
});

it.each([
  ['stores the type of an account that was bound', 1, 2, 'CommonTipsPanel'],
  ['stores the type of an account that was already bound', -2, 2, 'CommonTipsPanel'],
  ['reports an account that has another save', -3, 1, 'CommonpointPanel'],
  ["ignores an account that can't be bound", -1, 1, undefined],
  ['ignores an account without an answer from the server', null, 1, undefined],
])('%s', async (_case, answer, kind, told) => {
  pretend({ server: { curServerTime: 0, bindUser: async () => answer } });
  await bind('anna', 2);
  const panels = opened.mock.calls.map(([, id]) => id).filter((id) => id !== 'CommonLoadingPanel');
  expect([Global.ins.loginType, panels[0]]).toEqual([kind, told]);
});

it('pays a code once, even if it is confirmed twice before the server answers', async () => {
  const gems = CommonManager.ins.diamond;
  const ask = vi.spyOn(Server, 'getCodeReward').mockResolvedValue('2:30');
  const answers = await Promise.all([RedeemManager.ins.redeem('HOME'), RedeemManager.ins.redeem('HOME')]);
  expect([answers, await RedeemManager.ins.redeem('HOME')]).toEqual([[true, false], false]);
  ask.mockResolvedValue(null);
  expect([await RedeemManager.ins.redeem('home'), RedeemManager.ins.checkUsed('home')]).toEqual([false, false]);
  expect([CommonManager.ins.diamond - gems, ask.mock.calls.length]).toEqual([30, 2]);
});
