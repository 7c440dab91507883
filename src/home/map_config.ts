import { ConfigBase, res_assign } from '../core/config_base';
import type { MapPlace } from '../core/tables/chapter_config';
import { type Rows, rowsOf } from '../core/tables/rows';

/** Picture of a piece of furniture: the room, "/" and a name, such as "bedroom/bedroom_bed-1". An empty string shows nothing. */
export type Look = string;

/** Number of a furniture animation, and its waiting time and duration in milliseconds. Empty strings stand for the defaults. */
export type Animation = readonly [recipe: string, wait: string, duration: string];

/** A place on the map where a piece of furniture stands. */
export interface SlotRow {
  id: number;
  /** Name of the picture on the map. The obstacle and the touch area of the slot are named after it. */
  ui_name: string;
  /** 1 if the slot is in use. */
  state: number;
  /** The look before restoration. Without it, the slot is empty until then. */
  itemID?: Look;
  /** The styles from which the player can choose. Debris has none. */
  itemIDArr?: readonly Look[];
  /** Ids of the slots that change together, the leading one first. All of them have the same list. */
  combination?: readonly string[];
  /** Has no effect: all looks are picture files. */
  grid?: number;
  /** Four integers. The sum of the first and the third is the height in pixels to which the piece unfolds first. */
  gridArr?: string;
  /**
   * Price of each style as "type:amount". Types: 0 free, 1 video, 2 gems, 3 gold, 4 owning the item whose id is the amount. Empty: not
   * available.
   */
  price?: readonly string[];
  effect?: 'broom' | 'hammer';
  starEffect?: boolean;
  /** Place to which the camera moves, and at which the tools work. */
  coordinate?: MapPlace;
  type_show?: Animation;
  type_hide?: Animation;
  /** Whether the piece hops while the player tries a style. */
  chooseAnim?: boolean;
  /** Task that removes this debris for good, as "chapter_task". */
  clean?: string;
}

export interface MapRow {
  id: number;
  /** Folder of the map's pictures. */
  res: string;
  map: Rows<SlotRow>;
}

/** Fog over rooms that the player can't visit yet. It lifts when the player reaches the chapter or the level. */
export interface CloudRow {
  id: number;
  chapter?: number;
  lv?: number;
}

/** Animated effect beside a piece of furniture. It starts when the piece has been restored. */
export interface MapEffectRow {
  id: number;
  /** Names of skeletons. Each copy of the effect uses a random one. */
  effect_name: readonly string[];
  ui_id: number;
  /** Map points as "x,y". The effect stays at a single point, or moves between several. */
  position: readonly string[];
  speed?: number;
  /** Number of copies that move at the same time. */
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

  /** Returns the debris that was removed by tasks before this one. `key` is "chapter_task". */
  getCleanCfgByTask(map: number, key: string): SlotRow[] {
    const [chapter = 0, task = 0] = key.split('_').map(Number);
    return [...(this._cleanCfg.get(map) ?? [])].flatMap(([clean, slots]) => {
      const [cleanChapter = 0, cleanTask = 0] = clean.split('_').map(Number);
      return cleanChapter < chapter || (cleanChapter === chapter && cleanTask < task) ? slots : [];
    });
  }
}

/** Animated effects such as fountains, butterflies and fish, by the slot to which they belong. */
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
