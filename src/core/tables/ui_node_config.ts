import { ConfigBase, res_assign } from '../config_base';
import type { PanelLayer } from '../ids';
import type { Rows } from './rows';

export interface UINodeRow {
  id: string;
  panelId: string;
  layer: PanelLayer;
  /** Child names from the panel down; "list_task:0" is the list's first item. Absent: the panel itself. */
  node?: readonly string[];
}

/** What tutorial steps can point at. */
export class UINodeConfig extends ConfigBase {
  static get ins(): UINodeConfig {
    return this.instance();
  }

  @res_assign('config/ui') declare private readonly config: Rows<UINodeRow>;

  _init_(): void {}

  getUiBeanById(id: string): UINodeRow | undefined {
    return this.config[id];
  }
}
