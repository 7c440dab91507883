import type { ClothRow, SceneryRow } from '../../core/tables/item_config';
import { WardrobeManager } from '../wardrobe_manager';

/** Piece of clothing, background or effect. */
export type Piece = ClothRow | SceneryRow;

/** List of a tab in the dressing room, and what the player tries on from it. */
export interface Rack {
  /** Number of all pieces, including those that the player doesn't own. */
  readonly total: number;
  hasNew(): boolean;
  /** Returns the owned pieces, new ones first. Must be called when the player opens the tab. */
  open(): readonly Piece[];
  isNew(piece: Piece): boolean;
  isTriedOn(piece: Piece): boolean;
  /** Tries a piece on, or takes it off again. Returns whether it is tried on now. */
  tap(piece: Piece): boolean;
}

/** List of clothes of one kind. */
export class ClothRack implements Rack {
  /** Ids of the new pieces. They stay marked while the player looks at them. */
  private readonly fresh = new Set<number>();

  constructor(private readonly tab: number) {}

  get total(): number {
    return WardrobeManager.ins.getAllClothByPosition(this.tab + 1).length;
  }

  hasNew(): boolean {
    return WardrobeManager.ins.checkClothRedByPosition(this.tab);
  }

  open(): readonly ClothRow[] {
    const { ins } = WardrobeManager;
    const rows = ins.getClothByPosition(this.tab + 1);
    this.fresh.clear();
    for (const { id } of rows) if (ins.getClothNew(id)) this.fresh.add(id);
    for (const id of this.fresh) ins.setOldCloth(id);
    return rows.sort((a, b) => Number(this.isNew(b)) - Number(this.isNew(a)) || b.quality_number - a.quality_number);
  }

  isNew({ id }: Piece): boolean {
    return this.fresh.has(id);
  }

  isTriedOn({ id, position }: Piece): boolean {
    return WardrobeManager.ins.getTempCloth()[position]?.id === id;
  }

  tap(piece: ClothRow): boolean {
    const takesOff = this.isTriedOn(piece);
    this.fresh.delete(piece.id);
    if (takesOff) WardrobeManager.ins.removeCurrentCloth(piece);
    else WardrobeManager.ins.setTempCloth(piece);
    return !takesOff;
  }
}

/** Functions for backgrounds or for effects. The player uses one of each at a time. */
interface Scenery {
  total(): number;
  owned(): SceneryRow[];
  hasNew(): boolean;
  /** Marks the tab as seen. */
  see(): void;
  isNew(id: number): boolean;
  setOld(id: number): void;
  saved(): number | undefined;
  save(id?: number): void;
}

export class SceneryRack implements Rack {
  /** Undefined for the usual background, or for no effect. */
  chosen: number | undefined;

  constructor(private readonly scenery: Scenery) {
    this.reset();
  }

  get total(): number {
    return this.scenery.total();
  }

  hasNew(): boolean {
    return this.scenery.hasNew();
  }

  open(): readonly SceneryRow[] {
    this.scenery.see();
    return this.scenery.owned().sort((a, b) => Number(this.isNew(b)) - Number(this.isNew(a)));
  }

  isNew({ id }: Piece): boolean {
    return this.scenery.isNew(id);
  }

  isTriedOn({ id }: Piece): boolean {
    return this.chosen === id;
  }

  tap({ id }: Piece): boolean {
    this.scenery.setOld(id);
    this.chosen = this.chosen === id ? undefined : id;
    return this.chosen !== undefined;
  }

  /** Returns to the saved choice. */
  reset(): void {
    this.chosen = this.scenery.saved();
  }

  save(): void {
    this.scenery.save(this.chosen);
  }
}

export function effectRack(): SceneryRack {
  const { ins } = WardrobeManager;
  return new SceneryRack({
    total: () => ins.allEffectNum,
    owned: () => ins.getOwnEffectArr(),
    hasNew: () => ins.checkHaveEffectNew(),
    see: () => ins.setTotalEffectNewState(false),
    isNew: (id) => ins.checkEffectNewById(id),
    setOld: (id) => ins.setEffectOldById(id),
    saved: () => ins.curEffect,
    save: (id) => ins.saveCurEffect(id),
  });
}

export function backgroundRack(): SceneryRack {
  const { ins } = WardrobeManager;
  return new SceneryRack({
    total: () => ins.allBgNum,
    owned: () => ins.getOwnBgBeanArr(),
    hasNew: () => ins.checkHaveBgNew(),
    see: () => ins.setTotalBgNewState(false),
    isNew: (id) => ins.checkBgNewById(id),
    setOld: (id) => ins.setBgOldById(id),
    saved: () => ins.curBg,
    save: (id) => ins.saveCurBg(id),
  });
}
