import { features } from '../core/features';
import type { Pair, Point } from '../core/geometry';
import { makeRandom } from '../core/random';
import { timers, tweens } from '../engine/clock';
import { stage } from '../engine/stage';
import { Timeline } from '../engine/timeline';
import { type Component, type Loader, packages, root, type UIObject } from '../toolkit';
import { BezierPath } from './bezier_path';
import { aboveAll, createCoin, createIcon, flyAlong, land, takeFromPool } from './flying_icons';
import { PanelManager } from './panel_manager';
import { type Action, run } from './run';

type Handler = Action | null | undefined;
type Address = string | Promise<string>;

/** Sorting order of flying stars: in front of the loading mask, behind tutorials. */
const starOrder = 101;
const starStep = 18;
const dimmed = 0.85;
const mostCoins = 8;
/** Names of the counters in the currency bar, by currency id. */
const counters: Readonly<Record<number, string>> = { 1: 'btn_gold', 2: 'btn_diamond', 3: 'btn_power' };

/** Animations that all screens share. Flights can't be canceled, and continue when the screen that started them closes. */
export class AnimationManager {
  static readonly ins = new AnimationManager();

  /** Units per second. */
  readonly rewardFlySpeed = 400;

  // Pressed buttons

  onMouseDown1(object: UIObject): void {
    this.onMouseDown2(object, 1.3, 1.3);
  }

  onMouseOut1(object: UIObject): void {
    this.onMouseOut2(object, 1, 1);
  }

  onMouseDown2(object: UIObject, scaleX: number, scaleY: number): void {
    tweens.to<UIObject>(object, { scaleX, scaleY }, 250);
  }

  /** Restores the scale immediately, even while the press animation runs. */
  onMouseOut2(object: UIObject, scaleX: number, scaleY: number): void {
    tweens.clear(object);
    object.setScale(scaleX, scaleY);
  }

  // Opening and closing of panels

  /** Scales a panel up, slightly beyond its size and back, while the background darkens. */
  showInScaleEffect(comp: Component, handler?: Handler, playBg = true): void {
    comp.setScale(0.7);
    comp.alpha = 1;
    comp.setPivot(0.5, 0.5, false);
    if (playBg) fadeBackground(comp, 0, dimmed, 200);
    tweens.to<Component>(comp, { scaleX: 1, scaleY: 1, alpha: 1 }, 350, { ease: 'backOut', onComplete: () => run(handler) });
  }

  showOutScaleEffect(comp: Component, handler?: Handler, playBg = true): void {
    if (playBg) fadeBackground(comp, dimmed, 0, 150);
    shrink(comp, 0.8, handler);
  }

  /** Shrinks a panel into the cell of the flash sale on the board, or in place if there is no such cell. */
  showOutScaleEffectLimit(comp: Component, handler?: Handler, playBg = true): void {
    if (playBg) fadeBackground(comp, dimmed, 0, 150);
    const cell = features.compose?.getLimitGloblePosition();
    if (!cell) {
      shrink(comp, 0.1, handler);
      return;
    }
    comp.setPivot(0.5, 0.5, true);
    comp.setPosition(stage.width / 2, stage.height / 2);
    const into = { scaleX: 0.1, scaleY: 0.1, x: cell.x + 54, y: cell.y + 54 };
    const fly = (): void => void tweens.to<Component>(comp, into, 200, { ease: 'cubicIn', onComplete: () => run(handler) });
    tweens.to<Component>(comp, { scaleX: 1.03, scaleY: 1.03, alpha: 1 }, 100, { onComplete: fly });
  }

  // Coins

  /** Lets several coins fly to the currency bar. Its number rises with each coin that lands. */
  playGetCoinTween(
    start: Point,
    end: Point,
    iconUrl: string,
    coinCount: number,
    coinId: number,
    value: number,
    playSound = true,
    randomStart = true,
  ): void {
    const count = Math.min(coinCount, mostCoins);
    const bar = PanelManager.ins.getPanelById('CommonCoinPanel');
    const counter = bar?.getChild(counters[coinId] ?? '');
    const share = Math.ceil(value / count);
    const before = features.common?.getBeforeTranNum(coinId) ?? 0;
    const aim = features.common?.getCoinItemNumById(coinId) ?? 0;
    for (let index = 0; index < count; index++) {
      const countUp = (): void => {
        if (!counter) return;
        const reached = before + share * (index + 1);
        features.common?.startAddCoinNumTran(counter, coinId, reached, aim, undefined, false, playSound);
      };
      timers.once(index * 100, this, () => this.playCoinTween(start, end, iconUrl, countUp, randomStart));
    }
  }

  /** Lets one coin fly without changing any number. */
  playPiggyTween(
    start: Point,
    end: Point,
    iconUrl: string,
    _count?: number,
    _id?: number,
    _value?: number,
    _playSound = true,
    randomStart = true,
  ): void {
    this.playCoinTween(start, end, iconUrl, undefined, randomStart);
  }

  playCoinTween(start: Point, end: Point, iconUrl: string, complete?: Handler, randomStart = true): void {
    const coin = createCoin(iconUrl, start.x, start.y, 66);
    const [hopX, hopY] = randomStart ? [makeRandom(-108, 108), makeRandom(20, 100)] : [50, 50];
    const way = [
      { to: { x: start.x + hopX, y: start.y + hopY }, duration: 300 },
      { to: { x: end.x, y: end.y, scaleX: 0.5, scaleY: 0.5 }, duration: 500, ease: 'cubicIn' as const },
    ];
    new Timeline<Loader>(coin, way, () => {
      run(complete);
      land(coin);
    }).play();
  }

  // Stars and rewards

  /** Lets a star fly along `pointCount` steps of 18 milliseconds each. */
  playStarTween(start: Point, end: Point, iconUrl: string, pointCount: number, caller: unknown, complete?: (() => void) | null): void {
    const star = this.createAgent(120, 120, [0.5, 0.5], false, start.x, start.y, iconUrl, starOrder);
    star.setScale(0.4);
    const bend = { x: end.x + 100, y: end.y - 200 };
    const path: Pair[] = [...BezierPath.CreateBezierPoints1([start, bend, end], pointCount), [end.x, end.y]];
    flyAlong(star, path, (pointCount + 1) * starStep, 'linear', () => {
      run(() => complete?.call(caller));
      land(star);
    });
  }

  /** Adds a picture for a flight to the stage. It comes from a pool, and `land` in `flying_icons.ts` returns it. */
  createAgent(
    width: number,
    height: number,
    pivot: Pair,
    asAnchor: boolean,
    x: number,
    y: number,
    url: string,
    sortingOrder = aboveAll,
  ): Loader {
    const agent = takeFromPool(width, height, url, sortingOrder);
    agent.setPivot(...pivot, asAnchor);
    agent.setPosition(x, y);
    return agent;
  }

  createFlyItem(url: Address, x: number, y: number, scale: number): Loader {
    return createIcon(url, x, y, scale);
  }

  /**
   * Lets a reward hop out of its place. Resolves with the object, which stays where it has landed until its next flight. With `landing` 2,
   * it lands to the left.
   */
  startRewardTween(from: Point, url: Address, scale: number, object?: UIObject, landing: 0 | 2 = 0): Promise<UIObject> {
    const flying = object ?? this.createFlyItem(url, from.x, from.y, scale);
    const { x, y } = flying;
    const aside = landing === 2 ? -makeRandom(0, 30) : makeRandom(-100, 100) + 54;
    const down = makeRandom(20, 100) + 54;
    const bend = { x: x + makeRandom(-100, 100), y: y - makeRandom(190, 210) };
    const path = BezierPath.CreateBezierPoints1([{ x, y }, bend, { x: x + aside, y: y + down }], 30);
    const duration = (Math.hypot(aside, down) / this.rewardFlySpeed) * 1000;
    return new Promise((resolve) => flyAlong(flying, path, duration, 'quadIn', () => resolve(flying)));
  }

  /** Lets an object fly to `aim`, in the coordinates of its parent. Takes 500 milliseconds for any distance. */
  startFlyTween(object: UIObject, aim: Point, complete?: Handler, remove = true): void {
    const { x, y } = object;
    const bendX = x > aim.x ? x + 20 : x + (y > aim.y ? 30 : 300);
    const bendY = y > aim.y ? aim.y + 20 : y - 300;
    const path: Pair[] = [...samples({ x, y }, { x: bendX, y: bendY }, aim), [aim.x, aim.y]];
    flyAlong(object, path, 500, 'quadIn', () => {
      if (remove) land(object);
      run(complete);
    });
  }

  /** Like `startFlyTween`, but along a wider curve. Hides the object at the end if `remove` is false. */
  startFlyTween1(object: UIObject, aim: Point, complete?: Handler, remove = true): void {
    const { x, y } = object;
    const bendX = x > aim.x ? x + 20 : x + (y > aim.y ? 300 : 30);
    const bendY = y > aim.y ? aim.y + 20 : y - 500;
    flyAlong(object, samples({ x, y }, { x: bendX, y: bendY }, aim), 500, 'quadIn', () => {
      if (remove) land(object);
      else object.alpha = 0;
      run(complete);
    });
  }

  // Rising tips

  flyTipsComp(iconUrl: string | undefined, text: string, point: Point, endHandler?: Handler): void {
    const tip = this.createFlyTipsComp(iconUrl, text, point);
    if (!tip) {
      run(endHandler);
      return;
    }
    const onComplete = (): void => {
      tip.dispose();
      run(endHandler);
    };
    tweens.to<Component>(tip, { y: tip.y - 300 }, 800, { ease: 'quadOut' });
    tweens.to<Component>(tip, { alpha: 0 }, 500, { ease: 'quadOut', delay: 300, beside: true, onComplete });
  }

  createFlyTipsComp(iconUrl: string | undefined, text: string, { x, y }: Point): Component | undefined {
    const tip = packages.create('Common', 'CommonFlyTipsComp');
    if (!tip) return undefined;
    const label = tip.getChild('lang_reduceStar');
    if (label) label.text = text;
    const icon = tip.getChild('icon');
    if (icon && iconUrl) icon.icon = iconUrl;
    tip.setPivot(0.5, 0.5);
    tip.setPosition(x - tip.width / 2, y);
    tip.touchable = false;
    tip.sortingOrder = aboveAll;
    return root.addChild(tip);
  }
}

function fadeBackground(comp: Component, from: number, to: number, duration: number): void {
  const ground = comp.getChild('graph_bg');
  if (!ground) return;
  ground.alpha = from;
  tweens.to<UIObject>(ground, { alpha: to }, duration);
}

function shrink(comp: Component, scale: number, handler: Handler): void {
  const away = (): void => {
    tweens.to<Component>(comp, { scaleX: scale, scaleY: scale }, 100, { onComplete: () => run(handler) });
  };
  tweens.to<Component>(comp, { scaleX: 1.03, scaleY: 1.03, alpha: 1 }, 50, { onComplete: away });
}

/** Returns the points of a curve. Long distances get more points. */
function samples(start: Point, bend: Point, aim: Point): Pair[] {
  const square = (aim.x - start.x) ** 2 + (aim.y - start.y) ** 2;
  return BezierPath.CreateBezierPoints1([start, bend, aim], square > 180_000 ? Math.floor(square / 18_000) : 10);
}
