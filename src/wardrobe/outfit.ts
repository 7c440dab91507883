import { Global } from '../core/global';
import { type ClothRow, ItemConfig } from '../core/tables/item_config';
import { timers } from '../engine/clock';
import type { Texture } from '../engine/display';
import { loader } from '../engine/loader';
import type { Skeleton } from '../engine/skeleton';
import { defaultCloth } from './wardrobe_record';

/** The place of what is held in a scene. No cloth has it. */
const hand = 0;

/** One picture of a cloth, and the slot that shows it. */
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
 * The clothes of one figure: one at each place on the body. What is worn stays until all pictures of the next cloth are there. One
 * that can't be loaded changes nothing, or makes room for the default where nothing is worn.
 */
export class Outfit {
  /** What was asked for last, by place on the body, and what is worn. */
  private readonly dressMapCache = new Map<number, number>();
  private readonly dressMap = new Map<number, Worn>();
  /** The pictures that each place waits for. */
  private readonly downloadCahce = new Map<number, readonly string[]>();

  /** The figure shows itself once it has its first clothes on. */
  constructor(private readonly sk: Skeleton) {
    sk.renderable = false;
    timers.callLater(this, this.show);
  }

  /** Fetches what may be put on in a moment. */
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

  /** With `backToDefault` whatever is worn there goes, and the default comes; else just this cloth. */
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

  /** Puts something into her left hand that lies in no wardrobe. With nothing the hand is free again. */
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

  /** The pictures that didn't come with the figure. */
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

  /** Brings the slots to what is worn now. Where nothing is worn, the figure's own pictures show. */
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

/** A picture is called after its cloth and its slot: "801000_tf1_n" goes into "tf1_n". */
function partOf(name: string): Part {
  return { name, slot: name.slice(name.indexOf('_') + 1) };
}

function pathOf({ name }: Part): string {
  return Global.ins.getClothPathDir(name);
}
