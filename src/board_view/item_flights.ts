import { ComposeManager, type GridDataArgs, useEndlessEnergy } from '../board';
import type { Point } from '../core/geometry';
import { makeRandom } from '../core/random';
import { SoundManager } from '../core/sound_manager';
import { timers, tweens } from '../engine/clock';
import { CommonManager } from '../items';
import { Loader } from '../toolkit';
import type { composeListComp } from './compose_list_comp';
import { TweenFrame } from './frame_tween';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';
import { EnumItemTween } from './item_tweens';

type Cell = GridDataArgs;

/** Milliseconds until a new item has landed, and milliseconds of each part of its flight. */
const settled = 500;
const legs = [200, 120, 120] as const;
/** How far the path of a flight is bent: the minimum, the increase per unit of distance, and the maximum. */
const [low, rise, highest] = [26, 0.2, 96];
/** Scale of a new item at the start of its flight. It grows on the way. */
const smallest = 0.5;

/** Flights of items onto the board and off it. Except for endless energy, the board has already changed when a flight starts. */
export class ItemFlights {
  /** Whether an item is flying in or has just merged. Currency pieces can't be collected meanwhile. */
  m_inAnimation = false;
  private readonly flying = new Set<GridComp>();
  /** Pictures of the items that fly off the board. */
  private readonly pictures = new Set<Loader>();

  constructor(private readonly layer: composeListComp) {}

  isFlying(view: GridComp): boolean {
    return this.flying.has(view);
  }

  setInAnimation(): void {
    this.m_inAnimation = true;
    timers.once(settled, this, this.resetAnimationFlag);
  }

  /** Shows a new item coming out of another one. */
  addNewItemAnimation(view: GridComp, source: GridComp): void {
    if (view === source) return;
    this.stop(view);
    const { x, y } = source;
    view.setPosition(x, y);
    view.setPivot(0.5, 1);
    this.keepFromTouches(view);
    this.layer.bringToFront(view);
    this.newTween(view, x, y);
    this.layer.bringToFront(source);
  }

  /** Shows a granted item flying from its card above the board to its cell. */
  startItemTweenToBoard(cell: Cell, place: Point): void {
    const view = gridViews.getCompByData(cell);
    if (!view) return;
    this.stop(view);
    const { x, y } = this.layer.globalToLocal(place.x, place.y);
    view.setPosition(x - view.width / 2, y - view.height / 2);
    this.layer.bringToFront(view);
    SoundManager.ins.playSound('click');
    gridViews.resetAllShowTime2(true);
    this.newTween(view, view.x, view.y, () => SoundManager.ins.playSound('create'));
  }

  /** Shows an item flying to its customer. The cell is free from the start. */
  startItemTweenToOrder(cell: Cell, place: Point): void {
    const view = gridViews.getCompByData(cell);
    if (!view?.itemUrl) return;
    const aim = this.layer.globalToLocal(place.x, place.y);
    const picture = this.createPicture(view);
    const way = { x: aim.x - picture.width / 2, y: aim.y - picture.height / 2, scaleX: 0.6, scaleY: 0.6 };
    tweens.to<Loader>(picture, way, ComposeManager.inst.timer_boardToOrder, { onComplete: () => this.remove(picture) });
  }

  /** Shows an endless energy item flying to the energy counter. The item stays in its cell and takes effect when the flight ends. */
  startInfinityTween(view: GridComp): void {
    const { gridData: cell } = view;
    const place = CommonManager.ins.getPowerPosition();
    const picture = this.createPicture(view);
    const aim = place ? this.layer.globalToLocal(place.x, place.y) : picture;
    view.touchable = false;
    view.m_com_item.alpha = 0;
    const arrive = (): void => {
      this.remove(picture);
      this.stop(view);
      useEndlessEnergy(cell);
    };
    const aside = { x: picture.x + makeRandom(-50, 50), y: picture.y + 40 };
    const fly = (): void => void tweens.to<Loader>(picture, { x: aim.x, y: aim.y, scaleX: 0.6, scaleY: 0.6 }, 300, { onComplete: arrive });
    tweens.to<Loader>(picture, aside, 200, { onComplete: fly });
  }

  /** Ends all movements of a view, and puts it at the place of its cell. */
  stop(view: GridComp): void {
    this.land(view);
    view.touchable = true;
    view.setScale(1);
    const { x, y } = view.home;
    view.setPosition(x, y);
  }

  /** Ends the flight of a view at its current position. */
  land(view: GridComp): void {
    tweens.clear(view);
    TweenFrame.inst.clearTween(view);
    view.resetItemScale();
    view.setPivot(0.5, 0.5);
    this.flying.delete(view);
  }

  /** Stops all flights when the board closes. Endless energy that is still flying doesn't start. */
  clear(): void {
    for (const picture of this.pictures) this.remove(picture);
    for (const view of gridViews.gridItem) this.stop(view);
  }

  private newTween(view: GridComp, startX: number, startY: number, landed?: () => void): void {
    this.setInAnimation();
    this.flying.add(view);
    const { home, m_com_item: item } = view;
    const [wayX, wayY] = [home.x - startX, home.y - startY];
    const at = (shareX: number, shareY: number) => ({ x: startX + wayX * shareX, y: startY + wayY * shareY });
    const frames = TweenFrame.inst;
    const land = (): void => {
      this.flying.delete(view);
      view.setPivot(0.5, 0.5);
      item.setPosition(0, 0);
      landed?.();
      view.playAnimations(EnumItemTween.dragTween);
    };
    const comeDown = (): void => {
      frames.tween<GridComp>(view, { scaleY: 1 }, 3);
      frames.tween<GridComp>(view, home, legs[2], land);
    };
    const touchDown = (): void => frames.tween<GridComp>(view, { ...at(0.9, 0.95), scaleY: 0.8 }, legs[1], comeDown);
    frames.tween<GridComp>(view, at(0.8, 0.9), legs[0], touchDown);
    const aside = bendOf(wayX, wayY);
    const swing = (share: number): void => {
      const bend = 4 * share * (1 - share);
      item.setPosition(aside.x * bend, aside.y * bend);
      item.setScale(Math.min(smallest + 1.5 * share, 1));
    };
    tweens.value(item, 0, 1, legs[0] + legs[1], swing, { ease: 'sineOut' });
  }

  /** Ignores touches on a view until its item has landed. */
  private keepFromTouches(view: GridComp): void {
    view.touchable = false;
    timers.once(settled, view, takeTouches, [view]);
  }

  private createPicture(view: GridComp): Loader {
    const picture = new Loader();
    picture.setSize(92, 92);
    picture.setPivot(0.5, 0.5);
    picture.setPosition(view.x + 8, view.y + 6);
    picture.touchable = false;
    picture.url = view.itemUrl;
    this.pictures.add(picture);
    return this.layer.addChild(picture);
  }

  private remove(picture: Loader): void {
    this.pictures.delete(picture);
    picture.dispose();
  }

  private resetAnimationFlag(): void {
    this.m_inAnimation = false;
  }
}

/** Returns the offset by which a path is bent: to its upper side, or to the right if the path is vertical. */
function bendOf(wayX: number, wayY: number): Point {
  const length = Math.hypot(wayX, wayY) || 1;
  const far = Math.min(low + length * rise, highest) / length;
  return wayX < 0 ? { x: -wayY * far, y: wayX * far } : { x: Math.abs(wayY) * far * (wayX ? Math.sign(wayY) : 1), y: -wayX * far };
}

function takeTouches(view: GridComp): void {
  view.touchable = true;
}
