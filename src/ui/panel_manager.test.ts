import '../engine/node';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { PanelId, PanelLayer } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { loader } from '../engine/loader';
import type { CommonAlertPanel } from './dialogs/common_alert_panel';
import { register, settle, type ToldPanel, told } from './fixture';
import { PanelManager } from './panel_manager';
import type { PanelRecord } from './panel_record';
import { registerPanels } from './panel_registry';

const panels = PanelManager.ins;
const showing = (): string[] => panels.getShowing().map(({ id, layer }) => `${layer}/${id}`);
const open = (layer: PanelLayer, id: PanelId, data?: unknown): unknown =>
  panels.openPanel(layer, id, { ...(data !== undefined && { panelData: [data] }), onCloseHandler: () => told.push(`${id} closed`) });
/** Long enough for the cover to come, and then to go. */
async function change(): Promise<void> {
  await settle(600);
  await settle(600);
}

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await loader.load(['res/config/language.json', 'res/config/configure.json', 'res/config/script.json']);
  LangManager.ins.initLanguage();
  await registerPanels();
  await panels.getPanelInfoById('TransitPanel')!.pkg.load();
  const ready = register('Ready', ['MenuPanel', 'ComposePanel', 'WardrobeDetailPanel', 'ShopPanel', 'LevelPanel', 'LvUpPanel']);
  void panels.getPanelInfoById('MenuPanel')!.pkg.load();
  await ready.load();
});

beforeEach(async () => {
  for (const { id } of panels.getShowing()) panels.closePanel(id, false);
  for (const id of ['MenuPanel', 'ComposePanel'] as const) {
    const info = panels.getPanelInfoById(id)!;
    info.lastPanelInfo = undefined;
  }
  await settle();
  told.length = 0;
});

test('a panel gets its data once, further openings reach it as updates, and showings are counted', async () => {
  const count = (): number => DataManager.inst.getDataRecorde<PanelRecord>('local_panel').openPanelTimes.ShopPanel ?? 0;
  const before = count();
  open('mid', 'ShopPanel', 1);
  open('mid', 'ShopPanel', 2);
  expect(panels.isShowing('ShopPanel')).toBe(true);
  await settle();
  expect(told).toEqual(['ShopPanel init', 'ShopPanel setData 1', 'ShopPanel onOpen', 'ShopPanel onUpdateData 2']);
  open('top', 'ShopPanel');
  expect([showing(), count() - before]).toEqual([['top/ShopPanel'], 1]);
  panels.closePanel('ShopPanel');
  open('mid', 'ShopPanel', 3);
  await settle();
  expect(told.slice(4)).toEqual([
    'ShopPanel onUpdateData undefined',
    'ShopPanel closed',
    'ShopPanel onClose',
    'ShopPanel setData 3',
    'ShopPanel onOpen',
  ]);
});

test('panels of a shared layer come and go by themselves, those of a single layer bring back the one before', async () => {
  open('top', 'LevelPanel');
  open('top', 'LvUpPanel');
  open('bottom', 'ShopPanel');
  open('bottom', 'WardrobeDetailPanel');
  await settle();
  expect(showing()).toEqual(['bottom/WardrobeDetailPanel', 'top/LevelPanel', 'top/LvUpPanel']);
  panels.closePanel('LevelPanel');
  panels.getPanelById('WardrobeDetailPanel')!.close();
  await settle();
  expect(showing()).toEqual(['bottom/ShopPanel', 'top/LvUpPanel']);
  expect(told.slice(-3)).toEqual(['WardrobeDetailPanel onClose', 'ShopPanel setData undefined', 'ShopPanel onOpen']);
  panels.closeLayerPanel('bottom');
  panels.closeLayerPanel('top');
  expect([showing(), panels.isShowingLayer('top')]).toEqual([[], false]);
});

test('main screens change behind a cover', async () => {
  open('stage', 'MenuPanel');
  expect(showing()).toEqual(['top2/TransitPanel']);
  await change();
  open('stage', 'ComposePanel');
  await settle();
  expect(showing()).toEqual(['stage/MenuPanel', 'top2/TransitPanel']);
  await change();
  expect(showing()).toEqual(['stage/ComposePanel']);
  panels.closePanel('ComposePanel');
  expect(panels.getPanelById('ComposePanel')!.parent).toBeDefined();
  await change();
  expect(showing()).toEqual(['stage/MenuPanel']);
  expect(panels.getPanelById('ComposePanel')!.parent).toBeUndefined();
});

test('of several changes of the main screen at once the last one stays, and the cover goes', async () => {
  open('stage', 'MenuPanel');
  open('stage', 'ComposePanel');
  open('stage', 'MenuPanel', 'again');
  await change();
  await change();
  expect(showing()).toEqual(['stage/MenuPanel']);
  expect(told.filter((it) => it.includes('setData'))).toEqual(['MenuPanel setData again']);
});

test('a panel that is opened anew while it closes shows', async () => {
  panels.openPanel('top', 'LevelPanel', { onCloseHandler: () => open('top', 'LevelPanel', 'anew') });
  await settle();
  panels.closePanel('LevelPanel');
  await settle();
  expect([showing(), panels.getPanelById('LevelPanel')!.isOpen]).toEqual([['top/LevelPanel'], true]);
  expect(told.slice(-3)).toEqual(['LevelPanel onClose', 'LevelPanel setData anew', 'LevelPanel onOpen']);
});

test('a panel that closes before it could open is told nothing more', async () => {
  let ready = (_there: boolean): void => {};
  const loading = new Promise<boolean>((resolve) => {
    ready = resolve;
  });
  open('top', 'LevelPanel');
  await settle();
  panels.closePanel('LevelPanel');
  told.length = 0;
  panels.getPanelById<ToldPanel>('LevelPanel')!.loadUrl = () => loading;
  open('top', 'LevelPanel', 'late');
  panels.closePanel('LevelPanel');
  ready(true);
  await settle();
  expect(told).toEqual(['LevelPanel closed', 'LevelPanel onClose']);
});

test('all openings that wait for one package arrive; one that is closed meanwhile does not', async () => {
  const late = register('Late', ['MailPanel', 'MailBoxPanel', 'NoticePanel', 'DailyTaskPanel']);
  open('mid', 'MailPanel', 1);
  open('top', 'MailBoxPanel', 2);
  open('mid', 'MailPanel', 3);
  open('mid', 'NoticePanel');
  open('stage', 'DailyTaskPanel');
  panels.closePanel('NoticePanel');
  await change();
  expect(showing()).toEqual(['top2/TransitPanel']);
  await late.load();
  await change();
  expect(showing()).toEqual(['stage/DailyTaskPanel', 'mid/MailPanel', 'top/MailBoxPanel']);
  expect(told.filter((it) => /Data|closed/.test(it))).toEqual([
    'NoticePanel closed',
    'MailPanel setData 1',
    'MailBoxPanel setData 2',
    'DailyTaskPanel setData undefined',
    'MailPanel onUpdateData 3',
  ]);
});

test('a package that does not load leaves the player where he was, and can be tried again', async () => {
  const weak = register('Weak', ['SignMainPanel', 'GrowMainPanel']);
  open('stage', 'MenuPanel');
  await change();
  open('stage', 'SignMainPanel');
  open('top', 'GrowMainPanel');
  await change();
  await weak.load(false);
  await change();
  expect(showing()).toEqual(['stage/MenuPanel', 'alert/CommonAlertPanel']);
  panels.getPanelById<CommonAlertPanel>('CommonAlertPanel')!.m_btn_sure.fire('click');
  await weak.load();
  await change();
  expect(showing()).toEqual(['stage/SignMainPanel', 'top/GrowMainPanel']);
});

test('whoever opens a panel that does not exist yet goes on in the next frame', async () => {
  const closed = vi.fn();
  panels.openPanel('stage', 'LuckyDrawPanel', { onCloseHandler: closed });
  expect([closed.mock.calls.length, showing()]).toEqual([0, []]);
  await settle();
  expect([closed.mock.calls.length, showing()]).toEqual([1, []]);
});
