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

/** Milliseconds per pixel at normal speed. */
const spaceTime = 10;
/** Distance in pixels below which a character walks straight to the destination. */
const near = 25;
/** Maximum distances in pixels between people who may overlap: sideways, in depth for a scene, and in depth for residents. */
const [beside, storyDepth, homeDepth] = [100, 200, 250];
/** Pixels that a character extends sideways and upwards from the feet. */
const [wide, tall] = [150, 400];
/** Half of the width in pixels of a character's head and body. */
const halfBody = 45;
const vanish = 200;

interface Walk {
  way: WayPoint[];
  arrived: (() => void) | undefined;
  speed: number;
  key: number;
  /** Time at which the current step began. The next one begins exactly at its end, so that slow frames don't delay a walk. */
  begun: number;
}

/** Moves people around the furniture, and draws them in front of or behind it. */
export class MapRoles {
  private readonly map = MapManager.inst;
  private walks = 0;
  /** Tween of the current step of each walking character. */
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
    // A character who was sitting somewhere else stands up.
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

  /** Skips drawing people who are out of view. */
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
    if (!way.length) MDebug.warn(`there is no path for ${roleID} from ${from.x},${from.y} to ${to.x},${to.y}`);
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
      // Stops only the previous step. Other tweens continue, because the character may be fading.
      this.legs.get(sk)?.stop();
      const leg = tweens.to(sk, { x: next.x, y: next.y }, duration, { beside: true, delay, onComplete });
      this.legs.set(sk, leg);
      leg.step(0);
    }
    this.takeBubbles(model, next, duration);
  }

  /** Moves a character through a slide or a lift: fades it out at the entrance and in at the exit. */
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

  // Drawing order

  /** Sets the drawing order of a character whose feet are at this point. */
  private fixRoleLayer(sk: Skeleton, feet: Point): void {
    const { layer } = this;
    // The indexes of the furniture must not include the character.
    if (sk.parent === layer.content) layer.content.removeChild(sk);
    const [behind, inFront] = this.map.getSameXGraph(feet);
    const [first, last] = this.placesIn(this.map.getRoomKey(feet), feet);
    // People who stand in a piece, such as a boat, are drawn in front of it.
    const after = Math.max(this.indexOf(behind), this.indexOf(this.map.pieceAt(feet)));
    const before = this.indexOf(inFront);
    const between = before > after ? before : after >= 0 ? after + 1 : last;
    const place = this.beforeSides(feet, between, before);
    layer.setNodeIndex(sk, Math.max(first, Math.min(place, last)));
    this.fixRoleByRole();
  }

  /**
   * Returns a drawing index from `place` on at which no piece that stands beside a character, but further back, covers the face. Keeps the
   * place if the character would then be drawn in front of a piece that stands before it.
   */
  private beforeSides({ x, y }: Point, place: number, before: number): number {
    const sides = [-halfBody, halfBody].map((aside) => this.map.getSameXGraph({ x: x + aside, y }).map((slot) => this.indexOf(slot)));
    const foremost = Math.max(...sides.map(([behind = -1]) => behind));
    const inFront = [before, ...sides.map(([, index = -1]) => index)];
    return foremost < place || inFront.some((index) => index >= place && index <= foremost) ? place : foremost + 1;
  }

  /** Returns the drawing index of a piece, or -1 if it isn't on the map. */
  private indexOf(name: string | undefined): number {
    if (name === undefined) return -1;
    const piece = this.layer.pieceOf(name);
    if (!piece) MDebug.log(`can't find ui:${name}`);
    return piece ? this.layer.getNodeIndex(piece) : -1;
  }

  /**
   * Returns the range of drawing indexes for people in a room: after what lies on its floor, and before the next room, whose walls may hide
   * their feet.
   */
  private placesIn(room: string, feet: Point): [first: number, last: number] {
    const { children } = this.layer;
    const placeOf = (index: number): number => (index < 0 ? this.layer.content.children.length : this.layer.getNodeIndex(children[index]!));
    const roomAfter = (from: number): number => children.findIndex(({ name }, index) => index > from && /^(room|cloud)_/.test(name));
    const own = children.findIndex(({ name }) => name === `room_${room}`);
    const next = roomAfter(own);
    let end = next;
    // Rooms that are drawn later may still be behind the character.
    while (end >= 0 && this.map.isBeforeRoom(children[end]!.name.replace('room_', ''), feet)) end = roomAfter(end);
    if (end !== next) return [placeOf(end), placeOf(end)];
    const standing = children.findIndex(({ name }, index) => index === next || (index > own && this.map.isObstacle(name)));
    return [own < 0 ? 0 : placeOf(standing), placeOf(next)];
  }

  /** Draws the lower one of two overlapping people in front. Characters of a scene and residents are compared separately. */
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
