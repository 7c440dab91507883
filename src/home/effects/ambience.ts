import { MDebug } from '../../core/debug';
import type { Pair } from '../../core/geometry';
import { clock, tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import type { MapBuildingComp } from '../layers/map_building_comp';
import { type Area, visibleArea } from '../layers/map_view_area';
import type { MapEffectRow } from '../map_config';
import { MapManager } from '../map_manager';
import { Wanderer } from './wanderer';

const fadeIn = 1000;
/** Map pixels that a figure may extend beyond its position. */
const reach = 400;

/** The animated figures of one row of the effects table. */
interface Scene {
  readonly area: Area;
  readonly figures: Skeleton[];
  readonly wanderers: Wanderer[];
  seen: boolean;
}

/** Animates fountains, butterflies, fish, smoke and rain beside restored furniture. Figures out of view are hidden and don't move. */
export class Ambience {
  private readonly scenes = new Set<Scene>();

  constructor(private readonly layer: MapBuildingComp) {
    clock.addMover(this.move);
  }

  dispose(): void {
    clock.removeMover(this.move);
  }

  addMapEffect(slot: number): void {
    for (const row of MapManager.inst.getMapEffectsByUIID(slot) ?? []) this.begin(row);
  }

  /** Shows and hides figures after the view has moved. */
  follow(): void {
    const view = this.view();
    for (const scene of this.scenes) show(scene, view);
  }

  private begin(row: MapEffectRow): void {
    const places = row.position.map((place) => place.split(',').map(Number) as unknown as Pair);
    const scene: Scene = { area: areaOf(places), figures: [], wanderers: [], seen: true };
    this.scenes.add(scene);
    if (places.length > 1) for (let copy = 0; copy < (row.num ?? 1); copy++) void this.wander(row, places, scene);
    else void this.stay(row, places[0]!, scene);
  }

  private async stay(row: MapEffectRow, place: Pair, scene: Scene): Promise<void> {
    const figure = await this.place(row, scene);
    if (!figure) return;
    figure.position.set(...place);
    figure.alpha = 0;
    tweens.to(figure, { alpha: 1 }, fadeIn);
  }

  private async wander(row: MapEffectRow, places: readonly Pair[], scene: Scene): Promise<void> {
    const figure = await this.place(row, scene);
    if (figure) scene.wanderers.push(new Wanderer(figure, places, row.speed || 100));
  }

  /** Loads one of the row's figures at random and draws it directly in front of its piece of furniture. */
  private async place({ effect_name, ui_id }: MapEffectRow, scene: Scene): Promise<Skeleton | undefined> {
    const name = effect_name[Math.floor(Math.random() * effect_name.length)]!;
    const figure = await MapManager.inst.getAnimation(name);
    if (!figure) {
      MDebug.error(`加载失败:${name}`);
      return undefined;
    }
    if (this.layer.disposed) {
      figure.destroy();
      return undefined;
    }
    const piece = this.layer.getFutureByID(ui_id);
    this.layer.setNodeIndex(figure, piece ? this.layer.getNodeIndex(piece) + 1 : 0);
    figure.play(0);
    scene.figures.push(figure);
    show(scene, this.view(), true);
    return figure;
  }

  private view(): Area {
    return visibleArea(this.layer.parent ?? this.layer);
  }

  private readonly move = (milliseconds: number): void => {
    if (!this.layer.showing) return;
    for (const { seen, wanderers } of this.scenes) if (seen) for (const wanderer of wanderers) wanderer.move(milliseconds);
  };
}

function show(scene: Scene, view: Area, anew = false): void {
  const { left, top, right, bottom } = scene.area;
  const seen = left < view.right && right > view.left && top < view.bottom && bottom > view.top;
  if (scene.seen === seen && !anew) return;
  scene.seen = seen;
  for (const figure of scene.figures) figure.visible = seen;
}

function areaOf(places: readonly Pair[]): Area {
  const [xs, ys] = [places.map(([x]) => x), places.map(([, y]) => y)];
  return { left: Math.min(...xs) - reach, top: Math.min(...ys) - reach, right: Math.max(...xs) + reach, bottom: Math.max(...ys) + reach };
}
