import type { UI_CompTime } from '@views/Compose';
import { ComposeManager, type GridDataArgs, LockType } from '../board';
import type { GridComp } from '../board_view/grid_comp';
import { gridViews } from '../board_view/grid_views';
import { EnumParticularItem } from '../core/enums';
import type { GuideStepRow } from '../core/tables/guide_config';
import { stage } from '../engine/stage';
import { MapClickComp } from '../home';
import { ItemManager } from '../items';
import { OrderComp } from '../orders/cards/order_comp';
import { Button, type UIObject } from '../toolkit';
import { UINodeManager } from './ui_node_manager';

type Cell = GridDataArgs;

export interface Target {
  object: UIObject;
  /** Cell of the target, if it is on the board. The board handles the tap on it. */
  cell?: Cell;
}

export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Splits "type:argument". The argument may be missing. */
export function readFunction(text: string): [type: string, argument: string] {
  const colon = text.indexOf(':');
  return colon < 0 ? [text, ''] : [text.slice(0, colon), text.slice(colon + 1)];
}

const cells = (): Cell[] => (ComposeManager.inst.gridData ?? []).flat();

/** Functions that find a cell on the board, by the names that steps use. */
const finders: Readonly<Record<string, (item: string) => Cell | undefined>> = {
  composeProp: (item) => ComposeManager.inst.findCanComposeGridDataById(item, true)[0],
  bubbleProp: (item) => cells().find((cell) => cell.bubbleExtraData && cell.itemID === Number(item)),
  motherPropCD: () => ComposeManager.inst.findCDMotherProp(),
  FristFunProp: () => ComposeManager.inst.findFunProp(),
};

/** Returns the target of a step, or undefined if it is missing or out of view. With `scrolls`, first scrolls to its card. */
export function findTarget({ ui = '', startfunction = [] }: GuideStepRow, scrolls = false): Target | undefined {
  const target = chosenTarget(UINodeManager.ins.getUINodeById(ui), startfunction.map(readFunction));
  if (!target?.object.showing) return undefined;
  const { object } = target;
  if (scrolls) scrollToCard(object);
  return isDrawn(object) && !isComing(object) && isOnStage(areaOf(object)) ? target : undefined;
}

function scrollToCard(object: UIObject): void {
  for (let card: UIObject | undefined = object; card; card = card.parent) {
    const row: UIObject | undefined = card.parent?.parent;
    if (row instanceof OrderComp && card.parent === row.m_list_task) row.showCard(card);
  }
}

/** Checks whether an object is drawn. Cards that are scrolled out of view are not. */
function isDrawn({ node }: UIObject): boolean {
  for (let it: typeof node.parent = node; it; it = it.parent) if (!it.renderable) return false;
  return true;
}

/** Checks whether a button is still fading in with its screen. */
function isComing(object: UIObject): boolean {
  return object instanceof Button && object.alpha < 0.9;
}

function chosenTarget(node: UIObject | undefined, functions: readonly (readonly [string, string])[]): Target | undefined {
  for (const [type, argument] of functions) {
    if (type === 'menuTask') {
      const marker = node instanceof MapClickComp ? node.getTaskPopObj(Number(argument)) : undefined;
      return marker && { object: marker };
    }
    const find = finders[type];
    if (!find) continue;
    const cell = find(argument);
    const view = gridViews.getCompByData(cell);
    if (!cell || !view) return undefined;
    if (!functions.some(([it]) => it === 'addSpeedWindow')) return { object: view.m_btn_click, cell };
    const { m_comp_addSpeed, m_ctrl_showTime2 } = view.m_com_item;
    // Only the selected cell shows this window.
    if (m_ctrl_showTime2.selectedIndex === 0) {
      chooseCell(view);
      view.checkTime2();
    }
    const { component } = m_comp_addSpeed;
    return component && { object: (component as UI_CompTime).m_btn_addSpeed };
  }
  return node && { object: node };
}

/** Selects a cell, as a tap on it would. */
export function chooseCell(view: GridComp): void {
  gridViews.setSelectComp(view);
  gridViews.addSelect(view, true);
}

/** Returns the area that contains these objects, in stage coordinates. */
export function areaOf(...objects: readonly UIObject[]): Area {
  const corners = objects.flatMap((it) => [it.localToGlobal(0, 0), it.localToGlobal(it.width, it.height)]);
  const [left, right] = [Math.min(...corners.map(({ x }) => x)), Math.max(...corners.map(({ x }) => x))];
  const [top, bottom] = [Math.min(...corners.map(({ y }) => y)), Math.max(...corners.map(({ y }) => y))];
  return { x: left, y: top, width: right - left, height: bottom - top };
}

function isOnStage({ x, y, width, height }: Area): boolean {
  const [middle, level] = [x + width / 2, y + height / 2];
  return middle > 0 && level > 0 && middle < stage.width && level < stage.height;
}

export interface Merge {
  from: Cell;
  onto: Cell;
  /** Item that results from the merge. Undefined if the item goes into the bag. */
  result: number | undefined;
}

/** Checks for a free item that has no function of its own. */
function isPlain({ itemID, lockType, ...cell }: Cell): boolean {
  const works = cell.recoverExtraData ?? cell.autoExtraData ?? cell.unlockExtraData ?? cell.specialExtraData;
  return itemID !== undefined && itemID !== EnumParticularItem.bag && lockType === LockType.free && !works;
}

/** Returns the two cells to merge for "200101_200101", or "done" if their result is already on the board. */
export function findMerge(items: string): Merge | 'done' | undefined {
  const [item = 0, other = 0] = items.split('_').map(Number);
  const { inst: board } = ComposeManager;
  if (item === EnumParticularItem.bag || other === EnumParticularItem.bag) {
    const stored = item === EnumParticularItem.bag ? other : item;
    const chain = (ItemManager.inst.getChainById(stored) ?? []).map(({ id }) => id).filter((id) => id > stored);
    const from = [stored, ...chain].flatMap((id) => board.findCanComposeGridDataById(id))[0] ?? cells().find(isPlain);
    const onto = board.findCanComposeGridDataById(EnumParticularItem.bag)[0];
    return from && onto && { from, onto, result: undefined };
  }
  const [from, onto] = board.findCanComposeGridDataById(item, true);
  const result = ItemManager.inst.getItemByID(item)?.nextID;
  if (from && onto) return { from, onto, result };
  return result !== undefined && board.findCanComposeGridDataById(result).length ? 'done' : undefined;
}
