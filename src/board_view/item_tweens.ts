import type { ValueOf } from '../core/value_of';
import type { Transition } from '../toolkit';
import type { GridComp } from './grid_comp';

/** Animations that a cell's view can play and stop. */
export const EnumItemTween = {
  /** The dragged item can be merged with this one. */
  crossOverTween: 0,
  /** An item has landed on this cell. */
  dragTween: 1,
  composeTween: 2,
  clickTween: 3,
  boxBoomTween: 4,
  claimTween: 5,
  /** Effects of special items on their possible or actual targets. */
  scissorsTween: 6,
  increaseTween: 7,
  onIncreaseTween: 8,
  flexibleTween: 9,
  timeTunnelTween: 10,
  doubleCoinTween: 11,
  hourglassTween: 12,
  /** A used-up item disappears. */
  destoryTween: 13,
  sellTween: 14,
  undoTween: 15,
  chargingTween: 16,
  chargerTween: 17,
  recoverTween: 18,
  autoTween: 19,
  bubbleBreathTween: 20,
  bubbleExplodeTween: 21,
} as const;
export type EnumItemTween = ValueOf<typeof EnumItemTween>;

interface Effect {
  play?(view: GridComp, args: readonly unknown[]): void;
  stop?(view: GridComp): void;
}

/** Speed of the landing animation, and the millisecond from which it is played: when the item touches the ground. */
const landing = { speed: 1.15, from: 250 };
const Kind = EnumItemTween;

export const itemTweens: Readonly<Partial<Record<EnumItemTween, Effect>>> = {
  [Kind.crossOverTween]: {
    play: (view, [item]) => view.playOver(Number(item)),
    stop: (view) => view.stopOver(),
  },
  [Kind.dragTween]: {
    play: ({ m_mc_drag: land }) => {
      land.timeScale = landing.speed;
      land.play(1, 0, undefined, landing.from);
    },
  },
  [Kind.composeTween]: { play: (view) => view.m_mc_star.play() },
  [Kind.clickTween]: { play: (view) => view.playClick() },
  [Kind.boxBoomTween]: { play: (view) => view.playBoxBoomAnimation() },
  [Kind.scissorsTween]: { play: (view) => view.showSpecialEffect(1) },
  [Kind.increaseTween]: { play: (view) => view.showSpecialEffect(2) },
  [Kind.onIncreaseTween]: { play: (view) => view.playIncrease() },
  [Kind.flexibleTween]: { play: (view) => loop(view.m_com_item.m_t22) },
  [Kind.timeTunnelTween]: {
    play: ({ m_com_item: { m_ts_timeTunnel: swirl } }) => {
      if (!swirl.playing) swirl.play();
    },
  },
  [Kind.doubleCoinTween]: { play: (view) => loop(view.m_com_item.m_ts_doubleCoin) },
  [Kind.hourglassTween]: {
    play: ({ m_com_item: item }) => {
      item.m_img_funnel.visible = true;
      loop(item.m_ts_bonusFreeTime);
    },
  },
  [Kind.destoryTween]: { play: (view) => view.playLeaving(view.m_ts_destory) },
  [Kind.sellTween]: {
    play: (view) => view.playLeaving(view.m_ts_sell),
    stop: (view) => view.m_ts_sell.stop(),
  },
  [Kind.undoTween]: { play: (view) => view.m_ts_undo.play() },
  [Kind.chargerTween]: {
    play: (view) => loop(view.m_com_item.m_ts_charger),
    stop: ({ m_com_item: item }) => {
      item.m_ts_charger.stop();
      item.m_img_yellow.alpha = 0;
    },
  },
  [Kind.bubbleBreathTween]: { stop: (view) => view.m_com_item.m_mc_ball.stop() },
};

/** Plays a transition in an endless loop, unless it is already playing. */
export function loop(transition: Transition): void {
  if (!transition.playing) transition.play(-1);
}
