import { MDebug } from '../core/debug';
import { EnumSpecialOrderType as Card } from '../core/enums';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import { UINodeConfig, type UINodeRow } from '../core/tables/ui_node_config';
import { OrderManager } from '../orders';
import { Component, List, type UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';

/** Buttons in the left column of the main screen, and their kinds there. */
const columnKinds: Readonly<Record<string, string>> = { MenuExclusiveBtn: 'exclusive', MenuParkBtn: 'park', PiggyBtn: 'piggy' };
const specialCards: Readonly<Record<string, Card>> = { ExtraOrder: Card.ExtarItem, PiggyOrderBtn: Card.PiggyItem };

/** Finds the objects on the screens that lessons and hints point at. */
export class UINodeManager {
  static readonly ins = new UINodeManager();

  getUINodeById(id: string): UIObject | undefined {
    const row = UINodeConfig.ins.getUiBeanById(id);
    if (!row) MDebug.log('ui不存在,id:', id);
    return row && this.getUINodeByBean(row);
  }

  getUINodeByBean(row: UINodeRow): UIObject | undefined {
    let found: UIObject | undefined = PanelManager.ins.getPanelById(row.panelId as PanelId);
    for (const step of wayOf(row)) {
      const [name = '', item] = step.split(':');
      const holder: UIObject | undefined = found instanceof Component ? found : found?.inner;
      found = holder instanceof Component ? holder.getChild(name) : undefined;
      if (item !== undefined) found = found instanceof List ? found.getItem(placeOf(row, Number(item))) : undefined;
    }
    return found;
  }
}

function wayOf({ id, node = [] }: UINodeRow): readonly string[] {
  const kind = columnKinds[id];
  if (!kind) return node;
  return [node[0]!, `loader_btn${(features.gifts?.getMenuLeftBtnInfo() ?? []).indexOf(kind) + 1}`];
}

/** Returns the index of an item in its list. Special cards stand before the orders, and their number changes. */
function placeOf({ id, node = [] }: UINodeRow, item: number): number {
  // Without a season there is no such card, and the index is -1.
  if (id === 'ParkBpass') return (features.gifts?.getBundlesAliveBtnID() ?? []).indexOf('bpass');
  if (node[0] !== 'com_order' || !node[1]?.startsWith('list_task:')) return item;
  const specials = OrderManager.ins.getSpecialOrderArr();
  const card = specialCards[id];
  if (!card) return item + specials.length;
  return specials.includes(card) ? specials.indexOf(card) : item;
}
