import '../engine/node';
import { beforeEach, expect, it } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { clock } from '../engine/clock';
import { factory, packages, root } from '../toolkit';
import { LoadingPanel } from './loading_panel';

let panel: LoadingPanel;

const report = (whole: number, seconds?: number): void =>
  EventManager.ins.emit(EventType.LOADING_PROGRESS_UPDATE, 0, whole, 'Reading data...', seconds);

beforeEach(async () => {
  await packages.load('local/ui/Loading');
  factory.setExtension(LoadingPanel.URL, LoadingPanel);
  panel = packages.create<LoadingPanel>('Loading', 'LoadingPanel')!;
  panel.init();
  panel.addEvents();
  root.addChild(panel);
});

it.each([
  ['an intermediate value while the bar moves', 0.45, 5, 1000, '33%'],
  ['the new value when the time is over', 0.45, 5, 5100, '45%'],
  ['the new value immediately if the time is 0', 0.45, 0, 0, '45%'],
  ['100% at the end', 1, undefined, 250, '100%'],
  ['100% for values above 1', 1.2, 5, 0, '100%'],
  ['a lower value immediately', 0.1, 5, 0, '10%'],
])('shows the progress of the start: %s', (_name, whole, seconds, passed, shown) => {
  report(0.3, 0);
  report(whole, seconds);
  clock.run(passed);
  expect(panel.m_lab_progress.text).toBe(`Reading data...(${shown})`);
  panel.removeEvents();
});
