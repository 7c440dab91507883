import { UI_MapDialoguePopPanel, UI_MapExpressionPopPanel, UI_MapTaskPopPanel, UI_MapUIExpressionPopPanel } from '@views/Home';
import { ChapterManager } from '../chapters';
import { ChapterRecord } from '../chapters/chapter_record';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import { joined, madeOnce } from '../core/joined';
import { ObjectPool } from '../core/pool';
import { DataManager } from '../core/records';
import { rowsOf } from '../core/tables/rows';
import { timers } from '../engine/clock';
import type { Listener } from '../engine/events';
import { LevelManager } from '../items';
import { type Place, packages, type UIObject } from '../toolkit';
import type { MapDialoguePopPanel } from './bubbles/map_dialogue_pop_panel';
import type { MapExpressionPopPanel } from './bubbles/map_expression_pop_panel';
import type { MapTaskPopPanel } from './bubbles/map_task_pop_panel';
import type { MapUIExpressionPopPanel } from './bubbles/map_ui_expression_pop_panel';
import { MapEffects } from './effects/map_effects';
import { isFoggy } from './fog';
import { FurnitureState } from './furniture/furniture_state';
import { SpecialFurniture } from './furniture/special_furniture';
import { groundFile, loadGround } from './ground/ground';
import { pictures } from './ground/house_pictures';
import { fetchPicture } from './ground/pictures';
import { areaAhead, visibleArea } from './layers/map_view_area';
import { type Look, MapConfig } from './map_config';
import { MapRecord } from './map_record';
import { MapPeople } from './people/map_people';
import { MapCamera } from './view/map_camera';
import { MapPaths } from './walking/map_paths';

/** Fog, pictures, speech bubbles and markers of the house. */
class House {
  private readonly _dialoguePopPool = poolOf<MapDialoguePopPanel>(UI_MapDialoguePopPanel);
  private readonly _expressionPopPool = poolOf<MapExpressionPopPanel>(UI_MapExpressionPopPanel);
  private readonly _expressionUIPopPool = poolOf<MapUIExpressionPopPanel>(UI_MapUIExpressionPopPanel);
  private readonly _taskPopPool = poolOf<MapTaskPopPanel>(UI_MapTaskPopPanel);
  /** Ids of all clouds, and of the visible ones. */
  private _allCloudIDArr: readonly number[] = [];
  private _showCloudIDArr: readonly number[] = [];
  /** Whether fog is shown. Testers can switch it off. */
  private _gmCloudShow = true;

  constructor(
    private readonly furniture: FurnitureState,
    private readonly paths: MapPaths,
    private readonly people: MapPeople,
  ) {}

  init(): void {
    const events: [event: string, caller: object, listener: Listener][] = [
      [EventType.MODEL_DRESSCLOTH, this.people, this.people.updateCloth],
      [EventType.MODEL_UNDRESSCLOTH, this.people, this.people.unDressCloth],
      [EventType.MODEL_UPDATE_EFFECT, this.people, this.people.updateModelEffect],
      [EventType.COMPLETE_CHAPTER_ANI, this, () => this.people.destroyRole(-1)],
      [EventType.ADD_NEW_FURNITURE, this.furniture, this.furniture.addNewFurniture],
      [EventType.FURNITURE_ADD_CLICK, this.paths, this.paths.forgetWays],
      [EventType.FURNITURE_REMOVE_CLICK, this.paths, this.paths.forgetWays],
    ];
    for (const [event, caller, listener] of events) EventManager.ins.addNotice(event, caller, listener);
    this.follow();
    for (const { key } of [MapRecord, ChapterRecord]) DataManager.inst.renewed.on(key, this, this.followBoth);
  }

  // Fog

  get allCloudIDArr(): readonly number[] {
    return this._allCloudIDArr;
  }

  get showCloudIDArr(): readonly number[] {
    return this._showCloudIDArr;
  }

  initCloudData(): void {
    this._allCloudIDArr = rowsOf(MapConfig.ins.getCloudCfgByID(this.furniture.curMapID)).map(({ id }) => id);
    this.updateCloud();
  }

  /** Determines the visible clouds from the player's chapter and level. */
  updateCloud(): void {
    const { mainChapterID: chapter, newChapterOpen } = ChapterManager.ins.record;
    const reached = { chapter, newChapterOpen, level: LevelManager.ins.level };
    const clouds = rowsOf(MapConfig.ins.getCloudCfgByID(this.furniture.curMapID)).filter((cloud) => isFoggy(cloud, reached));
    this.showClouds(clouds.map(({ id }) => id));
  }

  gmChangeCloudShow(): void {
    this._gmCloudShow = !this._gmCloudShow;
    if (this._gmCloudShow) this.updateCloud();
    else this.showClouds([]);
  }

  // Files

  /** Loads the painted ground. Returns whether all files have loaded. */
  loadMap(map: number = this.furniture.curMapID, progress?: (share: number) => void): Promise<boolean> {
    return loadGround(this.folderOf(map), progress);
  }

  /** Whether all pictures in view have loaded. */
  get isPictured(): boolean {
    return pictures.isComplete;
  }

  /** Loads the pictures that the next move of the camera will show, including those on the way if the move takes time. */
  preloadView(map: UIObject, to?: Place, time = 0): void {
    pictures.expectView(to && areaAhead(visibleArea(map), to, time !== 0));
  }

  /** Resolves when all pictures in view have loaded, or after `patience` milliseconds. */
  whenPictured(patience: number): Promise<void> {
    return new Promise((resolve) => {
      const wait = {};
      const end = (): void => {
        timers.clearAll(wait);
        resolve();
      };
      timers.once(patience, wait, end);
      timers.frameLoop(1, wait, () => pictures.isComplete && end());
    });
  }

  getMapResUrl(map: number, row: number, column: number): string {
    return groundFile(this.folderOf(map), row, column);
  }

  /** Returns the address of a look's picture. Empty if there is none. */
  getMapItemUrl(_map: number, look: Look, _grid?: number): Promise<string> {
    return fetchPicture(look);
  }

  getEmojiUrl(name: string): string {
    return `${Global.ins.basePathDir}emoji/${name}.png`;
  }

  // Pools of speech bubbles, emojis and markers

  getDialoguePop(): MapDialoguePopPanel {
    return this._dialoguePopPool.getObj();
  }

  putDialoguePop(pop: MapDialoguePopPanel | undefined): void {
    pop?.removeFromParent();
    if (pop && !pop.disposed) this._dialoguePopPool.pushObj(pop);
  }

  getExpressionPop(): MapExpressionPopPanel {
    return this._expressionPopPool.getObj();
  }

  putExpressionPop(pop: MapExpressionPopPanel | undefined): void {
    pop?.removeFromParent();
    if (pop && !pop.disposed) this._expressionPopPool.pushObj(pop);
  }

  getUIExpressionPop(): MapUIExpressionPopPanel {
    return this._expressionUIPopPool.getObj();
  }

  putUIExpressionPop(pop: MapUIExpressionPopPanel): void {
    if (!pop.disposed) this._expressionUIPopPool.pushObj(pop);
  }

  getTaskPop(): MapTaskPopPanel {
    return this._taskPopPool.getObj();
  }

  putTaskPop(pop: MapTaskPopPanel): void {
    if (!pop.disposed) this._taskPopPool.pushObj(pop);
  }

  private folderOf(map: number): string {
    return this.furniture.getMapCfgByID(map)?.res ?? '';
  }

  /** Called for each record of another player. Waits until all have been replaced, so that new and old ones aren't mixed. */
  private followBoth(): void {
    this.furniture.fillMissingFields();
    timers.callLater(this, this.follow);
  }

  /** Derives the furniture and the fog from the player's progress. */
  private follow(): void {
    this.furniture.fillMissingFields();
    this.furniture.initMapUI();
    this.initCloudData();
  }

  private showClouds(clouds: readonly number[]): void {
    this._showCloudIDArr = clouds;
    EventManager.ins.emit(EventType.UPDATE_MAP_CLOUD);
  }
}

function build() {
  const furniture = new FurnitureState();
  const paths = new MapPaths(furniture);
  const people = new MapPeople();
  const house = new House(furniture, paths, people);
  const won = new SpecialFurniture(furniture);
  return joined(house, furniture, won, people, new MapCamera(), paths, new MapEffects(furniture, paths));
}

/** The home map: its furniture, its people, its camera and its fog. */
export type MapManager = ReturnType<typeof build>;

const made = madeOnce(build, (manager) => manager.init());

export const MapManager = {
  mapSize: FurnitureState.mapSize,
  curSelectFurniture: FurnitureState.curSelectFurniture,
  get inst(): MapManager {
    return made();
  },
};

// biome-ignore lint/suspicious/noExplicitAny: a component is made by its package, never by its constructor
type View = (new (...args: any[]) => object) & { readonly URL: string };

function poolOf<Pop extends object>(view: View): ObjectPool<Pop> {
  return new ObjectPool<Pop>(view as never, undefined, () => packages.createFromUrl(view.URL) as unknown as Pop, []);
}
