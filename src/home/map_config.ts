import { ConfigBase, res_assign } from '../core/config_base';
import type { MapPlace } from '../core/tables/chapter_config';
import { type Rows, rowsOf } from '../core/tables/rows';

/** One picture of a piece of furniture: a room, "/" and a name, such as "bedroom/bedroom_bed-1". Empty shows nothing. */
export type Look = string;

/** Recipe, wait and duration of a furniture animation; empty texts are the recipe's own. */
export type Animation = readonly [recipe: string, wait: string, duration: string];

/** A place on the map where a piece of furniture stands. */
export interface SlotRow {
  id: number;
  /** The picture's name on the map; the shapes that block ways and take touches are named after it. */
  ui_name: string;
  /** 1: in use. */
  state: number;
  /** How it was found; left out, nothing stands there before it is restored. */
  itemID?: Look;
  /** Its styles. Without them there is nothing to choose. */
  itemIDArr?: readonly Look[];
  /** The slots that change together, the leading one first. All of them have the same list. */
  combination?: readonly string[];
  /** 1 or 2: the looks are items of the room's UI package; else files. */
  grid?: number;
  /** Four whole numbers; the first and the third together are the height up to which it unfolds first. */
  gridArr?: string;
  /** By style: "type:amount"; 0 free, 1 video, 2 gems, 3 gold, 4 whoever owns the item with that id. Empty: not to be had. */
  price?: readonly string[];
  effect?: 'broom' | 'hammer';
  starEffect?: boolean;
  /** Where the camera looks, and where the work is done. */
  coordinate?: MapPlace;
  type_show?: Animation;
  type_hide?: Animation;
  /** Hops while its styles are tried. */
  chooseAnim?: boolean;
  /** "chapter_task": gone for good from then on. */
  clean?: string;
}

export interface MapRow {
  id: number;
  /** Folder of its pictures. */
  res: string;
  map: Rows<SlotRow>;
}

/** Fog over rooms that nobody visits; a chapter or a level lifts it. */
export interface CloudRow {
  id: number;
  chapter?: number;
  lv?: number;
}

/** What moves beside a piece of furniture, once that is mended. */
export interface MapEffectRow {
  id: number;
  /** Skeletons; each copy picks one. */
  effect_name: readonly string[];
  ui_id: number;
  /** Points, "x,y". At a single one it stays, between several it wanders. */
  position: readonly string[];
  speed?: number;
  /** How many wander at once. */
  num?: number;
}

/** The furniture of the home map, and the fog over it. */
export class MapConfig extends ConfigBase {
  static get ins(): MapConfig {
    return this.instance();
  }

  @res_assign('config/map') declare private readonly _mapCfg: Rows<MapRow>;
  @res_assign('config/cloud') declare private readonly _cloudCfg: Rows<{ ID: number; cloud: Rows<CloudRow> }>;
  private readonly _mapUICfg = new Map<number, Map<string, SlotRow>>();
  private readonly _cleanCfg = new Map<number, Map<string, SlotRow[]>>();

  _init_(): void {
    for (const { id, map } of rowsOf(this._mapCfg)) {
      const [names, debris] = [new Map<string, SlotRow>(), new Map<string, SlotRow[]>()];
      for (const slot of rowsOf(map)) {
        names.set(slot.ui_name, slot);
        if (slot.clean) debris.set(slot.clean, [...(debris.get(slot.clean) ?? []), slot]);
      }
      this._mapUICfg.set(id, names);
      this._cleanCfg.set(id, debris);
    }
  }

  getMapByID(map: number): MapRow | undefined {
    return this._mapCfg[map];
  }

  getFurnitureByID(map: number, slot: number | string): SlotRow | undefined {
    return this._mapCfg[map]?.map[slot];
  }

  getFurnitureByUIName(map: number, name: string): SlotRow | undefined {
    return this._mapUICfg.get(map)?.get(name);
  }

  getCloudCfgByID(map: number): Rows<CloudRow> {
    return this._cloudCfg[map]?.cloud ?? {};
  }

  /** What the tasks before this one, "chapter_task", have cleared away. */
  getCleanCfgByTask(map: number, key: string): SlotRow[] {
    const [chapter = 0, task = 0] = key.split('_').map(Number);
    return [...(this._cleanCfg.get(map) ?? [])].flatMap(([clean, slots]) => {
      const [cleanChapter = 0, cleanTask = 0] = clean.split('_').map(Number);
      return cleanChapter < chapter || (cleanChapter === chapter && cleanTask < task) ? slots : [];
    });
  }
}

/** Fountains, butterflies, fish: by the slot that they belong to. */
export class EffectMapConfig extends ConfigBase {
  static get ins(): EffectMapConfig {
    return this.instance();
  }

  @res_assign('config/effect_map') declare private readonly _effectCfg: Rows<MapEffectRow>;
  private readonly ui_effect_cfg = new Map<number, MapEffectRow[]>();

  _init_(): void {
    for (const row of rowsOf(this._effectCfg)) this.ui_effect_cfg.set(row.ui_id, [...(this.ui_effect_cfg.get(row.ui_id) ?? []), row]);
  }

  getEffectsByUIID(slot: number): readonly MapEffectRow[] | undefined {
    return this.ui_effect_cfg.get(slot);
  }
}
