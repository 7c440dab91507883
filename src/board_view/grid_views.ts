import type { GridDataArgs } from '../board';
import { indexOf, onBoard, type Place } from '../board/grid_data';
import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { ComposeGridCompBg } from './compose_grid_comp_bg';
import type { GridComp } from './grid_comp';

type Cell = GridDataArgs;

/** Which view shows which cell, and which of them the player has chosen. */
class GridViews {
  /** By the number of the cell. */
  readonly gridItem: GridComp[] = [];
  readonly gridItemBg: ComposeGridCompBg[] = [];
  /** Pressed last. */
  private m_chooseItem: GridComp | undefined;
  /** What the buttons of the bar work on. */
  private m_selectedItem: GridComp | undefined;

  /** After its cell has got another place. */
  setGridItem(view: GridComp): void {
    this.gridItem[indexOf(view.gridData)] = view;
  }

  getCompByRowAndVal(row: number, val: number): GridComp | undefined {
    return onBoard(row, val) ? this.gridItem[indexOf({ row, val })] : undefined;
  }

  getCompByData(cell: Place | undefined): GridComp | undefined {
    return cell && this.gridItem[indexOf(cell)];
  }

  getCompBgByData(cell: Place | undefined): ComposeGridCompBg | undefined {
    return cell && this.gridItemBg[indexOf(cell)];
  }

  getBagItem(): GridComp | undefined {
    return this.gridItem.find((view) => view.gridData.itemID === EnumParticularItem.bag);
  }

  // The player's choice

  setChooseComp(view: GridComp | undefined): void {
    this.m_chooseItem = view;
  }

  getChooseComp(): GridComp | undefined {
    return this.m_chooseItem;
  }

  setSelectComp(view: GridComp | undefined): void {
    this.m_selectedItem = view;
    this.m_chooseItem = view;
  }

  getSelectComp(): GridComp | undefined {
    return this.m_selectedItem;
  }

  isSelected(view: GridComp): boolean {
    return view === this.m_selectedItem;
  }

  /** Frames a view, unless the player has pressed another one meanwhile. */
  addSelect(view: GridComp, force = false): void {
    if (!force && view !== this.m_chooseItem) return;
    for (const other of this.gridItem) if (other !== view) other.delSelect();
    view.addSelect();
    this.updatePropDetails(view.gridData);
  }

  removeSelect(): void {
    this.m_selectedItem?.delSelect();
  }

  /** The bar tells of a cell, if that is the chosen one or `force` says so. */
  updatePropDetails(cell: Cell | undefined, force = false): void {
    const chosen = force || !cell || cell === this.m_chooseItem?.gridData;
    if (chosen) EventManager.ins.emit(EventType.UPDATE_PROP_DETAILS, cell);
  }

  /** The selected view may keep its button, unless `force`. */
  resetAllShowTime2(force: boolean, view?: GridComp): void {
    if (!force && view && this.isSelected(view)) return;
    for (const other of this.gridItem) other.resetShowTime2();
  }
}

export const gridViews = new GridViews();
