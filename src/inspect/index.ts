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

/** Something on the screen, in page pixels. */
export interface Found {
  x: number;
  y: number;
  width: number;
  height: number;
  text: string;
  /** It and all that holds it show. */
  visible: boolean;
  /** It and all that holds it take touches, and have stood there long enough. */
  touchable: boolean;
}

/** The door for tests and for looking at screens. A shipped build has none. */
export const inspect = {
  /** A panel id, then children by name; `list:3` is the item 3 of a list. */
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

  /** The panel has opened, nothing covers it, and all that was asked for has loaded. */
  stands(panel: string): boolean {
    const { inst } = PanelManager;
    const isCovered = inst.isShowing('TransitPanel') || inst.isShowing('CommonTransitionPanel');
    return loader.idle && !isCovered && inst.getPanelById(panel as PanelId)?.isOpen === true;
  },

  /** The open panels, lowest first. */
  panels(): { id: string; layer: string }[] {
    return PanelManager.inst.getShowing().map(({ id, layer }) => ({ id, layer: layer ?? '' }));
  },

  /** Opens a panel, with sample data unless other data are given. */
  open(panel: string, data?: unknown[], layer?: string): void {
    const sample = samples[panel];
    const opening = { panelData: data ?? sample?.data?.() ?? [] };
    PanelManager.inst.openPanel((layer ?? sample?.layer ?? 'top') as PanelLayer, panel as PanelId, opening);
  },

  /** What the player has, as it would be saved: 'local_compose' is the board. */
  record(key: string): Record<string, unknown> {
    return JSON.parse(JSON.stringify(DataManager.inst.getDataRecorde(key)));
  },

  /** Prepares a player for a test. Screens that are open may not notice. */
  change(key: string, fields: Record<string, unknown>): void {
    Object.assign(DataManager.inst.getDataRecorde(key), fields);
  },

  /** Makes the player somebody who has been here for a while. The next start is theirs. */
  settle(): void {
    for (const [key, fields] of Object.entries(settledPlayer)) inspect.change(key, fields);
  },

  /** Lets time pass at once. What still loads comes no sooner. */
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
