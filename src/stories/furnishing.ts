import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { type MapBuildingComp, MapManager, memberLook, type ScriptAction, type SlotRow } from '../home';

/** Returns a slot of the map. Throws if there is no such slot. */
export function slotOf(id: string): SlotRow {
  const { inst: map } = MapManager;
  const slot = map.getFurnitureByID(map.curMapID, id);
  if (!slot) throw new Error(`there is no furniture ${id}`);
  return slot;
}

/** Lets the player choose the style of a piece that a scene has changed. */
export function allowStyleChoice(slot: SlotRow): void {
  if (!MapManager.inst.delFurIdArr.includes(slot.id)) return;
  MapManager.inst.checkDelFurId(slot.id, false);
  EventManager.ins.emit(EventType.FURNITURE_ADD_CLICK, [slot.ui_name]);
}

/** Applies all changes of a script to the house at once. */
export function furnish(layer: MapBuildingComp, actions: readonly ScriptAction[]): void {
  for (const { instruction, parameters } of actions) {
    const change = changes[instruction ?? ''];
    if (change) change(layer, slotOf(String(parameters?.[0])));
  }
}

const changes: Readonly<Record<string, (layer: MapBuildingComp, slot: SlotRow) => void>> = {
  map_change: (layer, slot) => {
    const look = slot.itemIDArr?.[0];
    for (const member of MapManager.inst.membersOf(slot)) {
      layer.updateFurniture(memberLook(slot, look, member), member.ui_name, member.grid, member.gridArr);
    }
    allowStyleChoice(slot);
  },
  map_show: (layer, slot) => {
    putUp(layer, slot);
    setAlpha(layer, slot, 1);
  },
  map_hide: (layer, slot) => {
    MapManager.inst.hideFurState(slot.id);
    setAlpha(layer, slot, 0);
  },
};

/** Shows a piece. One that was hidden since the start also needs its picture. */
export function putUp(layer: MapBuildingComp, slot: SlotRow): void {
  const { inst: map } = MapManager;
  map.showFurState(slot.id);
  for (const { ui_name, grid } of map.membersOf(slot)) layer.changeUrl(map.getChangeUI(map.curMapID, ui_name), ui_name, grid);
}

function setAlpha(layer: MapBuildingComp, slot: SlotRow, alpha: 0 | 1): void {
  for (const { ui_name } of MapManager.inst.membersOf(slot)) {
    const piece = layer.pieceOf(ui_name);
    if (piece) Object.assign(piece, { alpha, visible: alpha > 0 });
  }
}
