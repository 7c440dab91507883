import { Global } from '../core/global';
import { type ClothRow, ItemConfig } from '../core/tables/item_config';
import { timers } from '../engine/clock';
import type { Texture } from '../engine/display';
import { loader } from '../engine/loader';
import type { Skeleton } from '../engine/skeleton';
import { defaultCloth } from './wardrobe_record';

/** Place on the body for an object that is held in a scene. No piece of clothing uses it. */
const hand = 0;

/** Picture of a piece of clothing, and the slot that shows it. */
interface Part {
  name: string;
  slot: string;
}

interface Worn {
  id: number;
  parts: readonly (Part & { texture: Texture })[];
  hidden: readonly string[];
}

/**
 * Clothes of one figure, with one piece for each place on the body. A piece stays on until all pictures of the next one have loaded. If the
 * next one can't be loaded, the piece stays, or the default is put on where nothing is worn.
 */
export class Outfit {
  /** Ids of the pieces that were requested last, and the pieces that are worn, by place on the body. */
  private readonly dressMapCache = new Map<number, number>();
  private readonly dressMap = new Map<number, Worn>();
  /** Paths of the pictures that are loading, by place on the body. */
  private readonly downloadCahce = new Map<number, readonly string[]>();

  /** Hides the figure until its first clothes have loaded. */
  constructor(private readonly sk: Skeleton) {
    sk.renderable = false;
    timers.callLater(this, this.show);
  }

  /** Loads the pictures of a piece that may be put on in a moment. */
  prepare(id: number): void {
    const paths = this.missing(this.partsOf(ItemConfig.ins.getClothCfgById(id)));
    if (paths.length) void loader.load(paths);
  }

  dress(id: number): void {
    const row = ItemConfig.ins.getClothCfgById(id);
    if (!row || this.dressMapCache.get(row.position) === id) return;
    this.clear(row.position);
    this.dressMapCache.set(row.position, id);
    void this.load(row);
  }

  /** Takes off a piece. With `backToDefault`, takes off whatever is worn in its place, and puts on the default. */
  undress(id: number, backToDefault: boolean): void {
    const position = ItemConfig.ins.getClothCfgById(id)?.position;
    if (position === undefined) return;
    if (backToDefault || this.dressMapCache.get(position) === id) this.clear(position);
    const byDefault = defaultCloth[position];
    if (backToDefault && byDefault) this.dress(byDefault);
  }

  undressAll(backToDefault: boolean): void {
    for (const position of this.dressMapCache.keys()) this.clear(position);
    if (backToDefault) for (const id of Object.values(defaultCloth)) this.dress(id);
  }

  /** Puts an object that doesn't belong to the wardrobe into the left hand. An empty name clears the hand. */
  hold(thing: string): void {
    this.clear(hand);
    if (!thing) return;
    this.dressMapCache.set(hand, hand);
    void this.load({ id: hand, position: hand, slot: [`${thing}_item_l`] });
  }

  destroy(): void {
    this.undressAll(false);
    timers.clearAll(this);
  }

  private clear(position: number): void {
    const paths = this.downloadCahce.get(position);
    if (paths?.length) loader.cancel(paths);
    this.downloadCahce.delete(position);
    this.dressMapCache.delete(position);
    timers.callLater(this, this.show);
  }

  private partsOf(row: Pick<ClothRow, 'slot'> | undefined): Part[] {
    return row?.slot.map(partOf).filter((part) => this.sk.slot(part.slot)) ?? [];
  }

  /** Returns the paths of the pictures that are not part of the skeleton. */
  private missing(parts: readonly Part[]): string[] {
    return parts.filter(({ name }) => !this.sk.template.texture(name)).map(pathOf);
  }

  private async load(row: Pick<ClothRow, 'id' | 'position' | 'slot' | 'hide_slot'>): Promise<void> {
    const { id, position, hide_slot = [] } = row;
    const parts = this.partsOf(row);
    const paths = this.missing(parts);
    this.downloadCahce.set(position, paths);
    await (paths.length ? loader.load(paths, { priority: 0 }) : undefined);
    if (this.downloadCahce.get(position) !== paths) return;
    this.downloadCahce.delete(position);
    const dressed = parts.flatMap((part) => {
      const texture = this.sk.template.texture(part.name) ?? loader.get<Texture>(pathOf(part));
      return texture ? { ...part, texture } : [];
    });
    if (dressed.length === parts.length) this.dressMap.set(position, { id, parts: dressed, hidden: hide_slot });
    else this.keepWorn(position, id);
    timers.callLater(this, this.show);
  }

  private keepWorn(position: number, failed: number): void {
    const worn = this.dressMap.get(position)?.id;
    const byDefault = defaultCloth[position];
    this.dressMapCache.delete(position);
    if (worn !== undefined) this.dressMapCache.set(position, worn);
    else if (byDefault && byDefault !== failed) this.dress(byDefault);
  }

  /** Updates the slots of the skeleton. Where nothing is worn, they show the skeleton's own pictures. */
  private show(): void {
    const { sk, dressMap } = this;
    if (sk.destroyed) return;
    for (const position of dressMap.keys()) if (!this.dressMapCache.has(position)) dressMap.delete(position);
    const worn = [...dressMap.values()];
    const hidden = new Set(worn.flatMap((it) => it.hidden));
    const dressed = new Map(worn.flatMap((it) => it.parts.map((part) => [part.slot, part])));
    for (const [index, slot] of sk.slots.entries()) {
      const part = dressed.get(slot.name);
      if (!part) slot.reset();
      else if (slot.replacement !== part.texture) slot.replace(part.texture, part.name);
      slot.hidden = hidden.has(slot.name) || (!part && sk.template.data.slots[index]!.hidden === true);
    }
    if (!this.downloadCahce.size) sk.renderable = true;
  }
}

/** Splits the name of a picture, which contains cloth and slot: "801000_tf1_n" belongs to the slot "tf1_n". */
function partOf(name: string): Part {
  return { name, slot: name.slice(name.indexOf('_') + 1) };
}

function pathOf({ name }: Part): string {
  return Global.ins.getClothPathDir(name);
}
