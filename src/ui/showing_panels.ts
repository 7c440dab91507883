import type { PanelId, PanelLayer } from '../core/ids';
import type { PanelInfo } from './panel_info';

/** The panels on the screen and their layers. */
export class ShowingPanels {
  private readonly byId = new Map<PanelId, PanelInfo>();
  private readonly byLayer = new Map<PanelLayer, PanelInfo[]>();

  has(info: PanelInfo): boolean {
    return this.hasId(info.id);
  }

  hasId(id: PanelId): boolean {
    return this.byId.has(id);
  }

  /** Returns the panels of a layer, the oldest first. */
  on(layer: PanelLayer): readonly PanelInfo[] {
    return this.byLayer.get(layer) ?? [];
  }

  last(layer: PanelLayer): PanelInfo | undefined {
    return this.on(layer).at(-1);
  }

  /** Returns all panels, the lowest first. */
  all(): PanelInfo[] {
    return [...this.byId.values()].sort((a, b) => a.order - b.order);
  }

  /** Adds a panel to a layer, or moves it there from another layer. */
  put(info: PanelInfo, layer: PanelLayer, order: number): void {
    this.remove(info);
    Object.assign(info, { layer, order });
    this.byId.set(info.id, info);
    this.byLayer.set(layer, [...this.on(layer), info]);
  }

  remove(info: PanelInfo): void {
    if (!this.byId.delete(info.id) || !info.layer) return;
    this.byLayer.set(
      info.layer,
      this.on(info.layer).filter((it) => it !== info),
    );
  }
}
