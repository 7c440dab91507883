import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { tweens } from '../engine/clock';

type Plays = { play(times?: number, delay?: number, onComplete?: () => void): void };

type Fill = { fillAmount: number };

/** Parts of a level bar. The second fill lies over the first and has the same amount. */
interface LevelBar {
  visible: boolean;
  m_mc_bounced?: Plays;
  m_slider_lv?: {
    max: number;
    value: number;
    m_bar?: Fill;
    m_bar02?: Fill;
    m_txt_level?: { text: string | number };
    m_graph_blue?: { alpha: number };
    m_graph_purple?: { alpha: number };
    m_mc_light?: Plays;
  };
}

/** Properties of `LevelManager` that the bars display. */
interface Level {
  readonly level: number;
  readonly exp: number;
  readonly isLvUp: boolean;
  readonly lvTranFristExp: number;
  readonly nowLvBean: { readonly id: number; readonly exp: number } | undefined;
}

/** Fills the level bars, and counts them up. Until the player has seen a level-up, they show the finished level. */
export class LevelBars {
  /** Whether the bar closes when the running count ends, and the callback for that moment. */
  private closes = false;
  private done: (() => void) | undefined;

  constructor(private readonly level: Level) {}

  update(target: unknown): void {
    const bar = target as LevelBar;
    const slider = bar.m_slider_lv;
    const { exp, isLvUp, level, lvTranFristExp, nowLvBean } = this.level;
    if (!slider || !nowLvBean) return;
    if (slider.m_txt_level) slider.m_txt_level.text = isLvUp ? nowLvBean.id : level;
    slider.max = 100;
    slider.value = Math.floor((100 * (isLvUp ? lvTranFristExp : exp)) / nowLvBean.exp) || 1;
    this.followFill(bar);
  }

  /** Counts a bar up by `step`. The caller must have set the bar's value and maximum in points of experience, not in percent. */
  countUp(target: unknown, step: number, done: (() => void) | undefined, closes: boolean): void {
    const bar = target as LevelBar;
    this.closes = closes;
    this.done = done;
    if (this.level.isLvUp) {
      this.end();
      return;
    }
    this.playGain(bar);
    const slider = bar.m_slider_lv;
    if (!slider || !this.level.nowLvBean?.exp) return;
    tweens.complete(slider);
    const aim = Math.min(slider.value + step, this.level.exp);
    const onUpdate = (): void => this.followFill(bar);
    const onComplete = (): void => {
      slider.value = aim || 1;
      this.followFill(bar);
    };
    tweens.to(slider, { value: aim }, 500, { ease: 'quadOut', onUpdate, onComplete });
  }

  followFill(target: unknown): void {
    const slider = (target as LevelBar).m_slider_lv;
    if (!slider?.m_bar || !slider.m_bar02) return;
    slider.m_bar02.fillAmount = slider.m_bar.fillAmount;
  }

  private playGain(bar: LevelBar): void {
    const slider = bar.m_slider_lv;
    slider?.m_mc_light?.play(1, 0, () => {
      if (slider.m_graph_blue) slider.m_graph_blue.alpha = 0;
      if (slider.m_graph_purple) slider.m_graph_purple.alpha = 0;
    });
    const atEnd = (): void => {
      if (this.closes && !this.level.isLvUp) {
        EventManager.ins.emit(EventType.UPDATE_EXP);
        bar.visible = false;
      }
      this.end();
    };
    if (bar.m_mc_bounced) bar.m_mc_bounced.play(1, 0, atEnd);
    else atEnd();
  }

  private end(): void {
    const { done } = this;
    this.done = undefined;
    done?.();
    EventManager.ins.emit(EventType.FLY_END_ONE);
  }
}
