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

/** What lies so near to the view is loaded before it is seen. In pixels of the map. */
const margin = 80;
/** The view has to move so far until that is looked at again. */
const step = 40;
/** Bytes of textures. */
const budget = 85e6;
/** What has left the view stays as long as all is no more than this: the textures that pictures share have gaps. */
const kept = 60e6;
const atOnce = 8;
/** While the map moves, a tile comes in every so many frames. */
const pace = 2;
/** Milliseconds after the last move. */
const rest = 150;
/** Milliseconds until a tile is asked for again that the network didn't bring. */
const absence = 9000;
/** From this many pixels of the screen to one of the map on, the half size isn't enough. */
const sharp = 0.72;

export const mapFolder = (): string => `${Global.ins.basePathDir}map/map1/`;

/** All pictures of the map: ground, bare rooms and furniture. Only what is near the view is in memory. */
export class HousePictures {
  private readonly frames = new Map<UIObject, Frame>();
  /** Those that wait for another picture. */
  private readonly changing = new Set<Frame>();
  /** Of all frames; none when they have changed since. */
  private tiles: readonly Tile[] | undefined;
  /** When it was looked at last what is near. */
  private view: Area | undefined;
  private latest: Area | undefined;
  /** What will be in view soon. */
  private ahead: Area | undefined;
  private scale = 1;
  private movedAt = 0;
  private halved: 'none' | 'beneath' | 'all' = 'all';
  /** The most urgent last. */
  private lacking: Tile[] = [];
  private running = 0;
  private readonly arrived = new Set<Tile>();

  /** Shows a look on a piece, or nothing. The old one stays until the new one is there. */
  show(piece: UIObject, look: Look | null | undefined): void {
    const known = this.frames.get(piece);
    this.tiles = undefined;
    if (!look) known?.clear();
    else if (look === known?.shown?.look) known.stay();
    else this.expect(piece, look);
  }

  /** Has the picture come that a piece shows next, and waits with it. */
  prepare(piece: UIObject, look: Look): void {
    const frame = this.frames.get(piece);
    if (frame?.shown && look !== frame.shown.look) this.bring(frame, look);
  }

  /** Answers when a piece shows what it was given last. */
  ready(piece: UIObject): Promise<void> {
    return this.frames.get(piece)?.ready() ?? Promise.resolve();
  }

  /** All that is in view is there. */
  get isComplete(): boolean {
    return this.running + this.lacking.length + this.arrived.size === 0 && !timers.isArmed(this, this.look);
  }

  /** The map has been moved or scaled. */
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

  /** The camera will go there next, or nowhere that is known. */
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

  /** Answers whether there is such a look. */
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

  /** Finds out what is missing near the view, and gives back what has left it. */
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
    // There is no room for two sharp views. It becomes sharp when it is seen.
    for (const tile of next) tile.wanted = 'half';
    const needed = [...near, ...next];
    this.lacking = needed.filter((tile) => tile.lacks).sort((a, b) => turnOf(b) - turnOf(a));
    this.giveBack(left, needed);
    this.settle();
    this.load();
  }

  /** The sharpest pictures that the screen can show and the memory can hold. */
  private halvedFor(near: readonly Tile[]): HousePictures['halved'] {
    // What is sharp stays so until there is a reason.
    const favour = (isSo: boolean): number => (isSo ? 1 : 0.9);
    if (this.scale * stage.sharpness * favour(this.halved !== 'all') < sharp) return 'all';
    const bytesOf = (tiles: readonly Tile[]): number => tiles.reduce((sum, tile) => sum + tile.bytes, 0);
    const all = bytesOf(near);
    if (all < budget * favour(this.halved === 'none')) return 'none';
    const beneath = bytesOf(near.filter((tile) => tile.isBeneath));
    return all - 0.75 * beneath < budget * favour(this.halved !== 'all') ? 'beneath' : 'all';
  }

  /** Makes room for what is needed, before it comes. The farthest go first. */
  private giveBack(left: Tile[], needed: readonly Tile[]): void {
    // A tile that is to change its size keeps the old one until then.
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

  /** New textures cost time in the frame that first draws them: while the map moves, they come one by one. */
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

  /** Pieces whose new look is there change. */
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

/** What shows nothing yet comes before what is only to become sharper. */
const turnOf = (tile: Tile): number => tile.distance + (tile.isSettled ? 1e5 : 0);

export const pictures = new HousePictures();
