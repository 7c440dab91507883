import '../../engine/node';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { pretend } from '../../core/features_fixture';
import { clock } from '../../engine/clock';
import { ItemManager } from '../../items';
import { begin } from '../../items/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { WardrobeManager } from '..';
import type { btn_parts } from './buttons';
import type { WardrobeDetailPanel } from './wardrobe_detail_panel';

const id = 'WardrobeDetailPanel';
const [hair, jewelry, clothes, effects, backgrounds] = [0, 2, 3, 5, 6];
const [curls, coat, earrings, pearls, necklace] = [801_001, 804_002, 803_001, 803_002, 807_002];
const hat = 802_001;
const [snow, pond] = [1_100_001, 1_000_001];
const noPiece = 804_999;

const room = (): WardrobeDetailPanel => PanelManager.ins.getPanelById<WardrobeDetailPanel>(id)!;
const saved = (): number[] => Object.values(WardrobeManager.ins.getCurrentCloth());

async function open(): Promise<void> {
  PanelManager.ins.closePanel(id);
  PanelManager.ins.openPanel('top', id);
  await new Promise((resolve) => setTimeout(resolve));
  clock.step();
}

/** Opens a tab, and taps pieces in it. */
function tap(tab: number, ...pieces: number[]): void {
  room().m_list_btn.getItem(tab)!.fire('click');
  for (const piece of pieces) {
    const index = names().indexOf(piece);
    room().m_list_cloth.getItem(index)!.fire('click');
  }
}

/** Returns the ids of the pieces in the open tab, which are part of their pictures' names. */
function names(): number[] {
  return room().m_list_cloth.children.map((cell) => Number.parseInt(cell.icon.split('/').at(-1)!, 10));
}

function chosen(): number[] {
  return room().m_list_cloth.selectedItems.map((index) => names()[index]!);
}

beforeAll(async () => {
  await registerPanels();
  await PanelManager.ins.getPanelInfoById(id)!.pkg.load();
});

beforeEach(async () => {
  pretend({ clothMall: undefined });
  begin();
  for (const piece of [curls, coat, earrings, pearls, necklace, snow, pond]) ItemManager.inst.addItem(piece, 1);
  await open();
});

test('saves clothes that are tried on only when the player taps the button', async () => {
  tap(clothes, coat);
  await open();
  expect([saved(), WardrobeManager.ins.getTempCloth()]).toEqual([[], {}]);
  tap(clothes, coat);
  tap(hair, curls);
  room().m_btn_save.fire('click');
  expect(saved()).toEqual([curls, coat]);
  tap(hair, curls);
  expect(chosen()).toEqual([]);
  room().m_btn_save.fire('click');
  expect(saved()).toEqual([coat]);
});

test('replaces a jewel by another one of the same kind', () => {
  tap(jewelry, earrings, necklace, pearls);
  expect(new Set(chosen())).toEqual(new Set([pearls, necklace]));
  tap(clothes);
  tap(jewelry, pearls);
  expect(chosen()).toEqual([necklace]);
});

test('lists new pieces when their tab is next opened from another one', () => {
  const hats = 1;
  const dot = (): number => room().m_list_btn.getItem<btn_parts>(hats)!.m_ctrl_new.selectedIndex;
  tap(hats);
  ItemManager.inst.addItem(hat, 1);
  expect(dot()).toBe(1);
  tap(hats);
  expect([dot(), names()]).toEqual([0, []]);
  tap(hair);
  tap(hats);
  expect(names()).toEqual([hat]);
});

test('saves effects and backgrounds with the clothes, and removes them when they are tapped again', () => {
  tap(effects, snow);
  tap(backgrounds, pond);
  room().m_btn_save.fire('click');
  expect([WardrobeManager.ins.curEffect, WardrobeManager.ins.curBg]).toEqual([snow, pond]);
  tap(effects, snow);
  room().m_btn_save.fire('click');
  expect([WardrobeManager.ins.curEffect, WardrobeManager.ins.curBg]).toEqual([undefined, pond]);
});

test('marks owned clothes as seen when their tab opens, and ignores clothes that are no longer in the table', async () => {
  begin({ local_wardrobe: { ownCloth: { 804001: 1, [noPiece]: 1 }, currentCloth: { 4: noPiece } } });
  await open();
  expect(WardrobeManager.ins.checkClothRed()).toBe(true);
  tap(clothes);
  expect([names(), room().m_txt_num.text, WardrobeManager.ins.checkClothRed()]).toEqual([[804_001], '1/55', false]);
  room().m_btn_save.fire('click');
  expect(WardrobeManager.ins.checkClothUnlock(noPiece)).toBe(true);
});
