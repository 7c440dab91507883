import type { ClothRow, SceneryRow } from '../../core/tables/item_config';
import { WardrobeManager } from '../wardrobe_manager';

/** What hangs on a rack. */
export type Piece = ClothRow | SceneryRow;

/** What a tab of the dressing room lists, and what the player has tried on of it. */
export interface Rack {
  /** Also what the player doesn't own. */
  readonly total: number;
  hasNew(): boolean;
  /** The player looks at it: everything owned, what is new first. */
  open(): readonly Piece[];
  isNew(piece: Piece): boolean;
  isTriedOn(piece: Piece): boolean;
  /** Tries it on, or takes it off again. Answers which of both. */
  tap(piece: Piece): boolean;
}

/** Clothes of one kind. */
export class ClothRack implements Rack {
  /** They stay marked while the player looks at them. */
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

/** How backgrounds and effects are kept, of which the player has one at a time. */
interface Scenery {
  total(): number;
  owned(): SceneryRow[];
  hasNew(): boolean;
  /** The tab has been seen. */
  see(): void;
  isNew(id: number): boolean;
  setOld(id: number): void;
  saved(): number | undefined;
  save(id?: number): void;
}

export class SceneryRack implements Rack {
  /** None stands for the room as it is, and for nothing around her. */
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

  /** Back to what is saved. */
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
