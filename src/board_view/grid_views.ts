import type { GridDataArgs } from '../board';
import { indexOf, onBoard, type Place } from '../board/grid_data';
import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { ComposeGridCompBg } from './compose_grid_comp_bg';
import type { GridComp } from './grid_comp';

type Cell = GridDataArgs;

/** Views of the cells, and the player's selection. */
class GridViews {
  /** Views by the index of their cell. */
  readonly gridItem: GridComp[] = [];
  readonly gridItemBg: ComposeGridCompBg[] = [];
  /** View that was pressed last. */
  private m_chooseItem: GridComp | undefined;
  /** View to which the buttons of the details bar apply. */
  private m_selectedItem: GridComp | undefined;

  /** Stores a view by the position of its cell. Must be called again after the cell has moved. */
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

  // The player's selection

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

  /** Marks a view as selected, unless the player has pressed another one meanwhile. With `force`, marks it anyway. */
  addSelect(view: GridComp, force = false): void {
    if (!force && view !== this.m_chooseItem) return;
    for (const other of this.gridItem) if (other !== view) other.delSelect();
    view.addSelect();
    this.updatePropDetails(view.gridData);
  }

  removeSelect(): void {
    this.m_selectedItem?.delSelect();
  }

  /** Updates the details bar if the cell is the one that was pressed last. With `force`, shows any cell. */
  updatePropDetails(cell: Cell | undefined, force = false): void {
    const chosen = force || !cell || cell === this.m_chooseItem?.gridData;
    if (chosen) EventManager.ins.emit(EventType.UPDATE_PROP_DETAILS, cell);
  }

  /** Hides the buttons on all fields. Does nothing if `view` is the selected one, unless `force` is set. */
  resetAllShowTime2(force: boolean, view?: GridComp): void {
    if (!force && view && this.isSelected(view)) return;
    for (const other of this.gridItem) other.resetShowTime2();
  }
}

export const gridViews = new GridViews();
