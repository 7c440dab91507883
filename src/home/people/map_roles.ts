import { MDebug } from '../../core/debug';
import type { Point } from '../../core/geometry';
import { clock, tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import type { Tween } from '../../engine/tweens';
import { type Model, ModelManager, RoleManager } from '../../wardrobe';
import type { MapBuildingComp } from '../layers/map_building_comp';
import { visibleArea } from '../layers/map_view_area';
import { MapManager } from '../map_manager';
import { MapType } from '../view/map_camera';
import type { WayPoint } from '../walking/walkways';
import { bubblePlaces } from './map_bubbles';
import { storyState } from './map_people';

/** Milliseconds for a pixel: 100 pixels a second. */
const spaceTime = 10;
/** Who is nearer than this just goes there. */
const near = 25;
/** Two people are ordered whose feet are no further apart. Those of a story stand closer. */
const [beside, storyDepth, homeDepth] = [100, 200, 250];
/** How far people reach from their feet. */
const [wide, tall] = [150, 400];
const vanish = 200;

interface Walk {
  way: WayPoint[];
  arrived: (() => void) | undefined;
  speed: number;
  key: number;
  /** When the present step began. Steps are short, and no time is lost between them. */
  begun: number;
}

/** People walk on the map, round the furniture, in front of it and behind it. */
export class MapRoles {
  private readonly map = MapManager.inst;
  private walks = 0;
  /** The present move of everybody who walks. */
  private readonly legs = new WeakMap<Skeleton, Tween>();

  constructor(private readonly layer: MapBuildingComp) {}

  async addRole(id: string, x: number, y: number, state: number): Promise<boolean> {
    const isLeading = RoleManager.inst.isLeading(id);
    const model = await this.map.addRoleModel(id, RoleManager.inst.getRoleUrlByID(id), x, y, !isLeading, state);
    if (!model?.sk || this.layer.disposed) return true;
    model.Attach(this.layer.content);
    model.Pos(x, y);
    this.fixRoleLayer(model.sk, { x, y });
    const scale = isLeading ? ModelManager.mapScale : ModelManager.mapNPCScale;
    model.setScale(scale, scale);
    model.sk.alpha = 0;
    // Somebody who has sat elsewhere stands again.
    void model.PlayAnimation(model.actionState, true);
    this.follow();
    return true;
  }

  roleMove(model: Model, toX: number, toY: number, arrived: (() => void) | undefined, speed: number): void {
    const { sk } = model;
    if (!sk) {
      arrived?.();
      return;
    }
    const isNear = Math.abs(sk.x - toX) < near && Math.abs(sk.y - toY) < near;
    const way = isNear ? [{ x: toX, y: toY }] : this.wayOf(model, { x: toX, y: toY });
    void model.PlayAnimation('action_walk', true);
    this.walks += 1;
    model.autoKey = this.walks;
    this.step(model, { way, arrived, speed: speed > 0 ? speed : 1, key: this.walks, begun: clock.now });
  }

  /** Nobody is drawn who is out of view. */
  follow(): void {
    const view = visibleArea(this.layer.parent ?? this.layer);
    for (const state of [storyState, 0]) {
      for (const { sk } of this.map.getAllModel(state).values()) {
        if (!sk) continue;
        sk.renderable = sk.x > view.left - wide && sk.x < view.right + wide && sk.y > view.top && sk.y < view.bottom + tall;
      }
    }
  }

  private wayOf({ roleID, sk }: Model, to: Point): WayPoint[] {
    const from = { x: sk!.x, y: sk!.y };
    const way = this.map.getGuideLine(from.x, from.y, to.x, to.y);
    if (!way.length) MDebug.warn(`${roleID} finds no way from ${from.x},${from.y} to ${to.x},${to.y}`);
    return way;
  }

  private step(model: Model, walk: Walk): void {
    const { sk } = model;
    if (!sk || model.autoKey !== walk.key) return;
    const next = walk.way.shift();
    if (!next) {
      void model.PlayAnimation('action_idle', true);
      walk.arrived?.();
      return;
    }
    const facesRight = next.x > sk.x;
    sk.scaleX = Math.abs(sk.scaleX) * (facesRight ? 1 : -1);
    const time = Math.floor(Math.hypot(next.x - sk.x, next.y - sk.y)) * spaceTime;
    const [kind, target] = this.map.curFollow;
    if (kind === MapType.ROLE && target === sk && this.layer.parent) void this.map.moveCameraToPos(this.layer.parent, next.x, next.y, time);
    const duration = time / walk.speed;
    const arrive = (at: number): void => {
      walk.begun = at;
      this.fixRoleLayer(sk, next);
      this.follow();
      if (model.state) this.step(model, walk);
    };
    if (next.through === 'shortcut') this.leap(sk, next, () => arrive(clock.now));
    else {
      const delay = walk.begun - clock.now;
      const onComplete = (): void => arrive(Math.max(walk.begun + duration, clock.now - clock.delta));
      // Somebody may fade meanwhile.
      this.legs.get(sk)?.stop();
      const leg = tweens.to(sk, { x: next.x, y: next.y }, duration, { beside: true, delay, onComplete });
      this.legs.set(sk, leg);
      leg.step(0);
    }
    this.takeBubbles(model, next, duration);
  }

  /** A slide, a basket lift: gone here, and there again. */
  private leap(sk: Skeleton, { x, y }: Point, arrive: () => void): void {
    const { alpha } = sk;
    const appear = (): void => {
      sk.position.set(x, y);
      tweens.to(sk, { alpha }, vanish, { onComplete: arrive });
    };
    tweens.to(sk, { alpha: 0 }, vanish, { onComplete: appear });
  }

  private takeBubbles({ roleID, dialogue, expression }: Model, feet: Point, time: number): void {
    const places = bubblePlaces(roleID, feet, dialogue?.width ?? 0);
    if (dialogue) tweens.to(dialogue, places.speech, time);
    if (expression) tweens.to(expression, places.emoji, time);
  }

  // Depth

  /** Puts somebody among the furniture, for feet at this point. */
  private fixRoleLayer(sk: Skeleton, feet: Point): void {
    const { layer } = this;
    // Its own place must not count.
    if (sk.parent === layer.content) layer.content.removeChild(sk);
    const [behind, inFront] = this.map.getSameXGraph(feet);
    const [first, last] = this.placesIn(this.map.getRoomKey(feet), feet);
    // Whoever stands in a boat isn't hidden by it.
    const after = Math.max(this.indexOf(behind), this.indexOf(this.map.pieceAt(feet)));
    const before = this.indexOf(inFront);
    const between = before > after ? before : after >= 0 ? after + 1 : last;
    layer.setNodeIndex(sk, Math.max(first, Math.min(between, last)));
    this.fixRoleByRole();
  }

  /** -1 for what doesn't stand on the map. */
  private indexOf(name: string | undefined): number {
    if (name === undefined) return -1;
    const piece = this.layer.pieceOf(name);
    if (!piece) MDebug.log(`can't find ui:${name}`);
    return piece ? this.layer.getNodeIndex(piece) : -1;
  }

  /** From what lies on the floor of a room up to the next one, whose walls hide the feet of those behind them. */
  private placesIn(room: string, feet: Point): [first: number, last: number] {
    const { children } = this.layer;
    const placeOf = (index: number): number => (index < 0 ? this.layer.content.children.length : this.layer.getNodeIndex(children[index]!));
    const roomAfter = (from: number): number => children.findIndex(({ name }, index) => index > from && /^(room|cloud)_/.test(name));
    const own = children.findIndex(({ name }) => name === `room_${room}`);
    const next = roomAfter(own);
    let end = next;
    // What comes later may still lie behind them.
    while (end >= 0 && this.map.isBeforeRoom(children[end]!.name.replace('room_', ''), feet)) end = roomAfter(end);
    if (end !== next) return [placeOf(end), placeOf(end)];
    const standing = children.findIndex(({ name }, index) => index === next || (index > own && this.map.isObstacle(name)));
    return [own < 0 ? 0 : placeOf(standing), placeOf(next)];
  }

  /** Of two who overlap, the one lower on the map stands in front. Those of a story and those of the house take no notice of each other. */
  private fixRoleByRole(): void {
    for (const [state, depth] of [
      [storyState, storyDepth],
      [0, homeDepth],
    ] as const) {
      const people = [...this.map.getAllModel(state).values()].flatMap(({ sk }) => (sk?.parent ? [sk] : []));
      for (const one of people) for (const other of people) if (areBeside(one, other, depth)) this.order(one, other);
    }
  }

  private order(one: Skeleton, other: Skeleton): void {
    const { layer } = this;
    const [place, otherPlace] = [layer.getNodeIndex(one), layer.getNodeIndex(other)];
    if ((place - otherPlace) * (one.y - other.y) >= 0) return;
    layer.setNodeIndex(one, otherPlace);
    layer.setNodeIndex(other, place);
  }
}

function areBeside(one: Skeleton, other: Skeleton, depth: number): boolean {
  return one !== other && Math.abs(one.x - other.x) <= beside && Math.abs(one.y - other.y) <= depth;
}
