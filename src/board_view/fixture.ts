import '../engine/node';

import { CommonBinder } from '@views/binders/Common';
import { ComposeBinder } from '@views/binders/Compose';
import { at, begin } from '../board/fixture';
import { subResUrls } from '../core/config_base';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { loader } from '../engine/loader';
import { packages, root, type UIObject } from '../toolkit';
import type { ComposePanel } from './compose_panel';
import { gridViews } from './grid_views';

export { at, draw, drawing } from '../board/fixture';

await loader.load(subResUrls);
CommonBinder.bindAll();
ComposeBinder.bindAll();
await packages.load('ui/Common');
await packages.load('ui/Compose');

begin();
const panel = packages.create('Compose', 'ComposePanel') as ComposePanel;
panel.init();
root.addChild(panel);

/** Opens the board's screen with the current items. */
export function openBoard(): ComposePanel {
  panel.onResize();
  panel.addEvents();
  panel.setData();
  panel.onOpen();
  pass(100);
  return panel;
}

export function closeBoard(): void {
  input.cancelAll();
  panel.onClose();
  panel.removeEvents();
}

export function pass(milliseconds: number): void {
  clock.run(milliseconds);
}

type Place = readonly [row: number, column: number];

/** Returns the middle of a field on the stage, even if its item is somewhere else. */
function middleOf([row, column]: Place): [x: number, y: number] {
  const { x, y } = panel.m_comp_board.localToGlobal((column + 0.5) * 108, (row + 0.5) * 108);
  return [x, y];
}

/** Distance from the middle of a field down to the place of its button. */
export const lowerHalf = 25;

export function tapLow(place: Place, pause?: number): void {
  tap(place, pause, lowerHalf);
}

export function tap(place: Place | UIObject, pause = 600, down = 0): void {
  const [x, y] = 'localToGlobal' in place ? middleOfObject(place) : middleOf(place);
  input.press(x, y + down);
  pass(50);
  input.release();
  pass(pause);
}

/** Drags an item in small steps from a point beside the middle, like a real finger. Doesn't release it. */
export function drag(from: Place, to: Place | readonly [x: number, y: number, onStage: true], finger = 0, down = 12): void {
  const [x, y] = middleOf(from);
  const [startX, startY] = [x + 12, y + down];
  const [endX, endY] = to.length === 3 ? to : middleOf(to);
  input.press(startX, startY, finger);
  for (let step = 1; step <= 8; step++) {
    pass(16);
    input.move(startX + ((endX - startX) * step) / 8, startY + ((endY - startY) * step) / 8, finger);
  }
}

export function drop(finger = 0): void {
  input.release(undefined, undefined, finger);
  pass(600);
}

/** Describes the cells whose views don't show the right item at the right place and in full size. */
export function misplaced(): string[] {
  return gridViews.gridItem.flatMap((view, index) => {
    const cell = at(Math.floor(index / 7), index % 7);
    const { x, y } = view.home;
    const url = view.itemUrl;
    const right = view.gridData === cell && view.x === x && view.y === y && view.scaleX === 1 && view.touchable && view.alpha === 1;
    const shown = cell.itemID === undefined ? url === '' : url.includes(String(cell.itemID));
    return right && shown ? [] : [`${cell.row},${cell.val}: ${cell.itemID} shows as ${url} at ${view.x},${view.y}`];
  });
}

function middleOfObject(object: UIObject): [x: number, y: number] {
  const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
  return [x, y];
}
