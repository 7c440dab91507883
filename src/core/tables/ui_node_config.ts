import { ConfigBase, res_assign } from '../config_base';
import type { PanelLayer } from '../ids';
import type { Rows } from './rows';

export interface UINodeRow {
  id: string;
  panelId: string;
  layer: PanelLayer;
  /**
   * Names of the children that lead from the panel to the element. "list_task:0" is the first item of a list. Absent for the panel itself.
   */
  node?: readonly string[];
}

/** UI elements that the steps of guides can point at. */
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
