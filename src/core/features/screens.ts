/** What lower floors and their features ask of panels and tips. */
import type { PanelId, PanelLayer } from '../ids';

type Action = () => void;
type Point = { readonly x: number; readonly y: number };

export interface PanelOpening {
  panelData?: readonly unknown[];
  onOpenHandler?: Action;
  onCloseHandler?: Action;
}

/** A child of a panel, as far as flights aim at it. */
export interface Target {
  readonly x: number;
  readonly y: number;
  localToGlobal(x?: number, y?: number): Point;
}

export interface PanelsFeature {
  openPanel(layer: PanelLayer, id: PanelId, opening?: PanelOpening): void;
  closePanel(id: PanelId): void;
  isShowing(id: PanelId): boolean;
  getPanelById(id: PanelId): (Target & { getChild(name: string): Target | undefined }) | undefined;
}

export interface TipsFeature {
  showBuoyancyTips(text: string, values?: readonly unknown[]): void;
  showTipsPanel(kind: 0 | 1, title: string, text: string, sure: string, cancel: string, onSure?: Action, onCancel?: Action): void;
  createFlyData(url: Promise<string>, from: Point, id: number, onEnd?: Action | null, icons?: number): unknown;
  showItemFlyTips(flights: Readonly<Record<string, unknown>>): void;
}
