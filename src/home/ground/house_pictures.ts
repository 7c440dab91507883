import { MDebug } from '../../core/debug';
import { Global } from '../../core/global';
import { clock, timers } from '../../engine/clock';
import { loader } from '../../engine/loader';
import { stage } from '../../engine/stage';
import type { UIObject } from '../../toolkit';
import type { Area } from '../layers/map_view_area';
import type { Look } from '../map_config';
import { Frame, TiledPicture } from './frame';
import { type TilesByLook, tilesFile } from './look_files';
import type { Tile } from './tile';

/** Map pixels around the view in which tiles are loaded before they can be seen. */
const margin = 80;
/** Map pixels that the view must move before the needed tiles are determined again. */
const step = 40;
/** Bytes of textures near the view. If full-size tiles would need more, some of them are loaded in half size. */
const budget = 85e6;
/** Bytes up to which tiles out of view stay in memory. This is less than the budget, because shared textures have gaps. */
const kept = 60e6;
const atOnce = 8;
/** Frames between two new tiles while the map moves. */
const pace = 2;
/** Milliseconds after the last move until the map counts as still. */
const rest = 150;
/** Milliseconds until a tile that failed to load is requested again. */
const absence = 9000;
/** Number of screen pixels per map pixel from which tiles are needed in full size. */
const sharp = 0.72;

export const mapFolder = (): string => `${Global.ins.basePathDir}map/map1/`;

/** Shows the pictures of the map: ground, empty rooms and furniture. Only tiles near the view are loaded. */
export class HousePictures {
  private readonly frames = new Map<UIObject, Frame>();
  /** Frames that wait for their next picture. */
  private readonly changing = new Set<Frame>();
  /** Tiles of all frames. Undefined after a change, until the next check of the view. */
  private tiles: readonly Tile[] | undefined;
  /** The view for which the needed tiles were last determined. */
  private view: Area | undefined;
  private latest: Area | undefined;
  /** The area that the camera will show next. */
  private ahead: Area | undefined;
  private scale = 1;
  private movedAt = 0;
  private halved: 'none' | 'beneath' | 'all' = 'all';
  /** Tiles to load, the most urgent last. */
  private lacking: Tile[] = [];
  private running = 0;
  private readonly arrived = new Set<Tile>();

  /** Shows a look on a piece, or nothing. The old picture stays until the new one has loaded. */
  show(piece: UIObject, look: Look | null | undefined): void {
    const known = this.frames.get(piece);
    this.tiles = undefined;
    if (!look) known?.clear();
    else if (look === known?.shown?.look) known.stay();
    else this.expect(piece, look);
  }

  /** Starts to load the picture that a piece will show next, without showing it. */
  prepare(piece: UIObject, look: Look): void {
    const frame = this.frames.get(piece);
    if (frame?.shown && look !== frame.shown.look) this.bring(frame, look);
  }

  /** Resolves when a piece shows the look that was last set, or when its picture can't be loaded. */
  ready(piece: UIObject): Promise<void> {
    return this.frames.get(piece)?.ready() ?? Promise.resolve();
  }

  /** Whether all tiles in view have loaded. */
  get isComplete(): boolean {
    return this.running + this.lacking.length + this.arrived.size === 0 && !timers.isArmed(this, this.look);
  }

  /** Loads the tiles that are needed after the map was moved or scaled. */
  follow(view: Area, scale: number): void {
    const { latest } = this;
    if (latest && scale === this.scale && isClose(view, latest, 1)) return;
    this.latest = view;
    this.movedAt = clock.now;
    if (this.view && scale === this.scale && isClose(view, this.view, step)) return;
    this.view = view;
    this.scale = scale;
    this.look();
  }

  /** Sets the area that the camera will show next, so that its tiles load early. Without an area, no move is expected. */
  expectView(ahead?: Area): void {
    this.ahead = ahead;
    timers.callLater(this, this.look);
  }

  clear(): void {
    for (const frame of this.frames.values()) frame.clear();
    this.frames.clear();
    this.changing.clear();
    this.tiles = undefined;
    this.lacking = [];
    this.view = undefined;
    this.latest = undefined;
    this.ahead = undefined;
    timers.clearAll(this);
  }

  private expect(piece: UIObject, look: Look): void {
    const frame = this.frames.get(piece) ?? new Frame(piece);
    this.frames.set(piece, frame);
    if (this.bring(frame, look)) this.changing.add(frame);
  }

  /** Starts to load a look. Returns whether the look exists. */
  private bring(frame: Frame, look: Look): boolean {
    timers.callLater(this, this.look);
    if (look === frame.coming?.look) return true;
    const places = loader.get<TilesByLook>(mapFolder() + tilesFile)?.[look];
    if (!places) {
      MDebug.error(`there is no picture ${look}`);
      return false;
    }
    this.tiles = undefined;
    frame.expect(new TiledPicture(look, mapFolder(), places, frame));
    return true;
  }

  /** Determines the tiles that are missing near the view, and releases those that are out of view. */
  private look(): void {
    const { view, ahead } = this;
    if (!view) return;
    const near: Tile[] = [];
    const next: Tile[] = [];
    const left: Tile[] = [];
    const x = (view.left + view.right) / 2;
    const y = (view.top + view.bottom) / 2;
    this.tiles ??= [...this.frames.values()].flatMap(({ pictures }) => pictures.flatMap(({ tiles }) => tiles));
    for (const tile of this.tiles) {
      const { area } = tile;
      const isNear = touches(view, area);
      const isNext = !isNear && ahead !== undefined && touches(ahead, area);
      if (!isNear && !isNext && !tile.isHeld) {
        tile.wanted = undefined;
        continue;
      }
      tile.distance = Math.abs((area.left + area.right) / 2 - x) + Math.abs((area.top + area.bottom) / 2 - y);
      (isNear ? near : isNext ? next : left).push(tile);
    }
    this.halved = this.halvedFor(near);
    for (const tile of near) tile.wanted = this.halved === 'all' || (tile.isBeneath && this.halved === 'beneath') ? 'half' : 'whole';
    // Memory is too small for two views in full size. The next view is loaded in full size when the camera arrives.
    for (const tile of next) tile.wanted = 'half';
    const needed = [...near, ...next];
    this.lacking = needed.filter((tile) => tile.lacks).sort((a, b) => turnOf(b) - turnOf(a));
    this.giveBack(left, needed);
    this.settle();
    this.load();
  }

  /** Returns which tiles to load in half size, because the screen shows no more detail or the memory budget is too small. */
  private halvedFor(near: readonly Tile[]): HousePictures['halved'] {
    // The limits favour the current state by 10 %, so that tiles don't switch back and forth.
    const favour = (isSo: boolean): number => (isSo ? 1 : 0.9);
    if (this.scale * stage.sharpness * favour(this.halved !== 'all') < sharp) return 'all';
    const bytesOf = (tiles: readonly Tile[]): number => tiles.reduce((sum, tile) => sum + tile.bytes, 0);
    const all = bytesOf(near);
    if (all < budget * favour(this.halved === 'none')) return 'none';
    const beneath = bytesOf(near.filter((tile) => tile.isBeneath));
    return all - 0.75 * beneath < budget * favour(this.halved !== 'all') ? 'beneath' : 'all';
  }

  /** Releases tiles out of view to make room for the needed ones. The farthest are released first. */
  private giveBack(left: Tile[], needed: readonly Tile[]): void {
    // A tile whose size changes keeps its old texture until the new one has loaded.
    let bytes = needed.reduce((sum, tile) => sum + Math.max(tile.bytesAs(tile.wanted!), tile.heldBytes), 0);
    for (const tile of left.sort((a, b) => a.distance - b.distance)) {
      bytes += tile.heldBytes;
      if (bytes > kept) tile.release();
    }
  }

  private load(): void {
    while (this.running < atOnce && this.lacking.length) {
      const tile = this.lacking.pop()!;
      if (!tile.lacks) continue;
      this.running += 1;
      void tile.load().then((hasCome) => {
        this.running -= 1;
        if (hasCome) this.arrived.add(tile);
        else if (tile.lacks) timers.once(absence, this, this.look);
        if (!timers.isArmed(this, this.admit)) timers.frameLoop(1, this, this.admit);
        this.load();
      });
    }
  }

  /** Shows tiles that have loaded. While the map moves, only one at a time, because the first drawing of a texture takes long. */
  private admit(): void {
    const moves = clock.now - this.movedAt < rest;
    if (moves && clock.frame % pace) return;
    for (const tile of this.arrived) {
      this.arrived.delete(tile);
      tile.admit();
      if (moves) break;
    }
    this.settle();
    if (!this.arrived.size) timers.clear(this, this.admit);
  }

  /** Shows the new looks whose tiles have loaded. */
  private settle(): void {
    for (const frame of this.changing) {
      if (frame.coming?.tiles.some((tile) => tile.wanted && !tile.isSettled)) continue;
      frame.change();
      this.changing.delete(frame);
      this.tiles = undefined;
    }
  }
}

const touches = (view: Area, area: Area): boolean =>
  area.left < view.right + margin && area.right > view.left - margin && area.top < view.bottom + margin && area.bottom > view.top - margin;

const isClose = (one: Area, other: Area, way: number): boolean =>
  Math.abs(one.left - other.left) < way &&
  Math.abs(one.top - other.top) < way &&
  Math.abs(one.right - other.right) < way &&
  Math.abs(one.bottom - other.bottom) < way;

/** Returns a number for the loading order, lowest first: the nearest tiles first, and tiles that only change their size last. */
const turnOf = (tile: Tile): number => tile.distance + (tile.isSettled ? 1e5 : 0);

export const pictures = new HousePictures();
