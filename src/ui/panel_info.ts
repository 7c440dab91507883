import type { PanelId, PanelLayer } from '../core/ids';
import type { PanelArgs } from './panel_args';
import type { PanelPackage } from './panel_package';

/** A panel that can be opened, with the state of its latest opening. */
export class PanelInfo {
  layer: PanelLayer | undefined;
  order = 0;
  /** Options of the latest opening. They are kept after the panel has closed. */
  panelArgs: PanelArgs | undefined;
  /** The panel that this one replaced. It is reopened when this one closes. */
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
