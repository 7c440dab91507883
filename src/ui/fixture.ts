/** Small panels for tests. They record the calls of their hooks. */
import '../engine/node';
import { vi } from 'vitest';
import type { PanelId, PanelLayer } from '../core/ids';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { factory, packages, type UIObject } from '../toolkit';
import { MPanel } from './panel';
import { PanelInfo } from './panel_info';
import { PanelManager } from './panel_manager';
import { PanelPackage } from './panel_package';

/** Recorded calls of hooks, in order. */
export const told: string[] = [];

export class ToldPanel extends MPanel {
  override init = (): void => this.tell('init');
  override onOpen = (): void => this.tell('onOpen');
  override onClose = (): void => this.tell('onClose');
  override setData = (...data: unknown[]): void => this.tell('setData', ...data);
  override onUpdateData = (...data: unknown[]): void => this.tell('onUpdateData', ...data);

  private tell(hook: string, ...data: unknown[]): void {
    told.push([this.panelInfo.id, hook, ...data.map(String)].join(' '));
  }
}

/** Registers panels of a test package. The package loads when the test calls `load`. `load(false)` lets it fail. */
export function register(name: string, ids: readonly PanelId[]): { load(good?: boolean): Promise<void> } {
  const url = `test/${name}`;
  const components = Object.fromEntries(
    ids.map((id) => [id, { id, kind: 'panel' as const, size: [100, 100] as [number, number], children: [] }]),
  );
  let waiting: ((good: boolean) => void)[] = [];
  const real = packages.load.bind(packages);
  vi.spyOn(packages, 'load').mockImplementation((path) => (path === url ? new Promise((resolve) => waiting.push(resolve)) : real(path)));
  const bindAll = (): void => {
    for (const id of ids) factory.setExtension(`ui://${name}/${id}`, ToldPanel);
  };
  const pkg = new PanelPackage(url, name, async () => ({ bindAll }));
  for (const id of ids) PanelManager.ins.setPanelInfoByInfo(new PanelInfo(pkg, id));
  return {
    async load(good = true) {
      if (good) packages.add({ id: name.padEnd(8, '0'), name, components, pictures: {}, atlases: [] });
      for (const answer of waiting) answer(good);
      waiting = [];
      await settle();
    },
  };
}

/** Waits for pending promises, runs the clock, and waits for the promises that follow. */
export async function settle(milliseconds = 17): Promise<void> {
  for (let round = 0; round < 5; round++) await new Promise((resolve) => setImmediate(resolve));
  clock.run(milliseconds);
  for (let round = 0; round < 5; round++) await new Promise((resolve) => setImmediate(resolve));
}

/** Taps the middle of an object. */
export function touch(object: UIObject): void {
  const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
  input.press(x, y);
  input.release();
}

/** Taps the middle of an object, and waits for the effects. */
export async function tap(object: UIObject): Promise<void> {
  touch(object);
  await settle(1500);
}

/** Opens a panel of the game, whose package must be loaded, and waits until it is open. */
export async function open<Panel extends MPanel>(layer: PanelLayer, id: PanelId, ...panelData: readonly unknown[]): Promise<Panel> {
  PanelManager.ins.openPanel(layer, id, { panelData });
  await settle(1500);
  return PanelManager.ins.getPanelById<Panel>(id)!;
}
