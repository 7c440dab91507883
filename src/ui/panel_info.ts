import type { PanelId, PanelLayer } from '../core/ids';
import type { PanelArgs } from './panel_args';
import type { PanelPackage } from './panel_package';

/** One panel that can be opened, with what is known of its latest opening. */
export class PanelInfo {
  layer: PanelLayer | undefined;
  order = 0;
  /** Kept after the panel has closed. */
  panelArgs: PanelArgs | undefined;
  /** The panel whose place it took; it comes back when this one closes. */
  lastPanelInfo: PanelInfo | undefined;

  constructor(
    readonly pkg: PanelPackage,
    /** Also the name of its component and of its class. */
    readonly id: PanelId,
  ) {}

  get pkgUrl(): string {
    return this.pkg.url;
  }

  get pkgName(): string {
    return this.pkg.name;
  }

  get resName(): string {
    return this.id;
  }
}
