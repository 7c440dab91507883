import { loadTexts } from '../boot/texts';
import type { PanelId, PanelLayer } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { stage } from '../engine/stage';
import { root, type UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { samples } from './samples';
import { settledPlayer } from './settled_player';

/** Position and state of an object on the screen, in page pixels. */
export interface Found {
  x: number;
  y: number;
  width: number;
  height: number;
  text: string;
  /** Whether the object and all its parents are visible. */
  visible: boolean;
  /** Whether the object and all its parents accept touches, and the player has had time to notice it. */
  touchable: boolean;
}

/** Access to the game for tests and for viewing screens. Shipped builds don't have it. */
export const inspect = {
  /** Finds an object by the id of its panel and the names of its parents, separated by slashes. `list:3` is item 3 of a list. */
  find(path: string): Found | null {
    const [panel = '', ...names] = path.split('/');
    const opened = PanelManager.inst.getPanelById(panel as PanelId);
    const item = names.length ? opened?.getChildByPath(names.join('/')) : opened;
    if (!item || item.disposed || !PanelManager.inst.isShowing(panel as PanelId)) return null;
    const corner = item.localToGlobal(0, 0);
    const opposite = item.localToGlobal(item.width, item.height);
    const page = document.querySelector('canvas')?.getBoundingClientRect();
    const [left, top] = [page?.left ?? 0, page?.top ?? 0];
    return {
      x: left + Math.min(corner.x, opposite.x) * stage.scale,
      y: top + Math.min(corner.y, opposite.y) * stage.scale,
      width: Math.abs(opposite.x - corner.x) * stage.scale,
      height: Math.abs(opposite.y - corner.y) * stage.scale,
      text: item.text,
      visible: item.showing,
      touchable: takesTouches(item),
    };
  },

  /** Checks whether the panel has opened, no transition covers it, and nothing is loading. */
  isReady(panel: string): boolean {
    const { inst } = PanelManager;
    const isCovered = inst.isShowing('TransitPanel') || inst.isShowing('CommonTransitionPanel');
    return loader.idle && !isCovered && inst.getPanelById(panel as PanelId)?.isOpen === true;
  },

  /** Returns the open panels, lowest first. */
  panels(): { id: string; layer: string }[] {
    return PanelManager.inst.getShowing().map(({ id, layer }) => ({ id, layer: layer ?? '' }));
  },

  /** Opens a panel, with sample data unless other data are given. */
  open(panel: string, data?: unknown[], layer?: string): void {
    const sample = samples[panel];
    const opening = { panelData: data ?? sample?.data?.() ?? [] };
    PanelManager.inst.openPanel((layer ?? sample?.layer ?? 'top') as PanelLayer, panel as PanelId, opening);
  },

  /** Returns a copy of a record, as it would be saved. `local_compose` is the board. */
  record(key: string): Record<string, unknown> {
    return JSON.parse(JSON.stringify(DataManager.inst.getDataRecorde(key)));
  },

  /** Changes fields of a record, to prepare a player for a test. Open screens may not update. */
  change(key: string, fields: Record<string, unknown>): void {
    Object.assign(DataManager.inst.getDataRecorde(key), fields);
  },

  /** Changes the records to those of a player who has finished the beginning of the game. Takes effect at the next start. */
  settle(): void {
    for (const [key, fields] of Object.entries(settledPlayer)) inspect.change(key, fields);
  },

  /** Advances the game by this time immediately. Files don't load any faster. */
  pass(milliseconds: number): void {
    clock.run(milliseconds);
  },

  async speak(language: string): Promise<void> {
    LangManager.ins.chooseLanguage(language);
    await loadTexts();
  },
};

export type Inspect = typeof inspect;

function takesTouches(item: UIObject): boolean {
  for (let it: UIObject | undefined = item; it; it = it.parent) if (!it.touchable) return false;
  return root.touches.isSeen(item);
}

Object.assign(globalThis, { inspect });
