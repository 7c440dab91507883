/* Plays in the page of the built game, for `long_play.ts`. The game's time passes faster than real time. */

import type { PanelId } from '../../src/core/ids';
import type { MenuPanel } from '../../src/hud/menu_panel';

/** These imports don't add to the measured memory, because the game has always loaded the same modules when it is played. */
const [{ PanelManager }, { EventManager }, { EventType }, { input }, { MapManager }, { pictures }, board, { DisplayNode }, { UIObject }] =
  await Promise.all([
    import('../../src/ui/panel_manager'),
    import('../../src/core/event_manager'),
    import('../../src/core/event_type'),
    import('../../src/engine/input'),
    import('../../src/home'),
    import('../../src/home/ground/house_pictures'),
    import('../../src/board'),
    import('../../src/engine/display'),
    import('../../src/toolkit'),
  ]);
const { inst: panels } = PanelManager;
/** A chain of eight items that can be merged. */
const [chain, members] = [2004, 8];

async function pass(milliseconds: number): Promise<void> {
  for (let left = milliseconds; left > 0; left -= 250) {
    inspect.pass(Math.min(left, 250));
    await null;
  }
  await new Promise(requestAnimationFrame);
}

async function open(id: string): Promise<void> {
  inspect.open(id);
  for (let most = 200; !inspect.isReady(id) && most > 0; most--) await pass(50);
  await pass(1200);
}

async function closeAll(): Promise<void> {
  for (const { id, layer } of inspect.panels()) {
    if (layer !== 'stage' && id !== 'CommonCoinPanel') panels.closePanel(id as PanelId, false);
  }
  await pass(500);
}

/** Merges pairs of items on the board. Returns how many merges succeeded. */
async function merge(times: number): Promise<number> {
  const { inst: compose } = board.ComposeManager;
  const clear = (): void => {
    for (const cell of compose.cellsWhere((it) => it.itemID !== undefined && it.lockType === board.LockType.free))
      compose.sellGridData(cell, board.EnumSellRecord.destoryOrderItem);
  };
  await open('ComposePanel');
  clear();
  let merges = 0;
  for (let time = 0; time < times; time++) {
    const item = chain * 100 + 1 + (time % (members - 1));
    const [one, other] = [compose.addGridData(item), compose.addGridData(item)];
    await pass(500);
    if (one && other && board.dropItem(one, other)) merges++;
    await pass(500);
    clear();
    await closeAll();
  }
  return merges;
}

async function visit(ids: readonly string[]): Promise<void> {
  for (const id of ids) {
    await open(id);
    await closeAll();
  }
  await open('MenuPanel');
}

async function tour(): Promise<void> {
  const view = panels.getPanelById<MenuPanel>('MenuPanel')!.m_comp_map;
  for (const scale of [0.8, 0.5]) {
    for (let place = 0; place < 12; place++) {
      view.m_comp_map.setScale(scale);
      await MapManager.inst.moveCameraToPos(view.m_comp_map, 1000 + 2500 * (place % 4), 1500 + 2500 * Math.floor(place / 4), 0);
      view.updateShowArea();
      for (let most = 300; !pictures.isComplete && most > 0; most--) await pass(20);
    }
  }
}

/** Taps through the first lines of a story, then skips the rest. */
async function hear(chapter: number, story: number): Promise<void> {
  EventManager.ins.emit(EventType.GM_START_ACTION, [chapter, story]);
  for (let line = 0; line < 12; line++) {
    await pass(400);
    input.press(413, 900);
    input.release();
  }
  panels.getPanelById<MenuPanel>('MenuPanel')!.m_comp_map.m_btn_skip.emit('click');
  await pass(3000);
  await closeAll();
}

const player = { merge, visit, tour, hear, DisplayNode, UIObject };
export type Player = typeof player;
Object.assign(globalThis, { player });
