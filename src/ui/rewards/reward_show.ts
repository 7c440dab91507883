import type { UI_CommonReward1Panel, UI_CommonRewardPanel } from '@views/Common';
import { EnumGemGetType, EnumItemId, EnumVideoType } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { tweens } from '../../engine/clock';
import type { UIObject } from '../../toolkit';
import { PanelManager } from '../panel_manager';
import { TipsManager } from '../tips_manager';
import { Fireworks } from './fireworks';
import { bonusFlight, claimOf } from './reward_flights';
import { type Reward, RewardRows } from './reward_rows';

type View = UI_CommonRewardPanel | UI_CommonReward1Panel;

/** Differences between the two reward panels. */
export interface RewardRules {
  /** Identifies the panel to `CommonReward`, which announces flights to each panel with a separate event. */
  form: 0 | 1;
  /** Whether stars have a cell type and a flying icon of their own. */
  ownStars: boolean;
  /** Runs when all rewards have appeared and can be claimed. */
  onReady?(): void;
  /** Runs when all flights have ended. `showFurniture` passes the furniture to the house. */
  end(showFurniture: () => void): void;
}

/** Source of the bonus gems in the log of currencies. */
const bonusSource = 15;
const [rowFade, fade] = [200, 500];

/**
 * Shows rewards over fireworks, with a button that claims them and one that also adds gems for a video. Claimed rewards fly off while the
 * rest fades. The player already owns the rewards before they are shown.
 */
export class RewardShow {
  private readonly rows: RewardRows;
  private readonly fireworks: Fireworks;
  /** Objects that fade when the rewards fly off. The two rows come first. */
  private readonly tweenObjs: readonly UIObject[];
  private claimable = false;
  /** Whether a video was requested and has not ended yet. */
  private asking = false;
  /** Counts openings, so that a video that ends late notices that its rewards are no longer shown. */
  private turn = 0;
  /** Keys of the flights that wait until the rows have faded. */
  private readonly waiting: string[] = [];

  constructor(
    private readonly view: View,
    private readonly rules: RewardRules,
  ) {
    this.rows = new RewardRows(view.m_list_rewards01, view.m_list_rewards02, rules.ownStars);
    this.fireworks = new Fireworks(view, [view.m_tran_loopFire, view.m_graph_loopFire], view.m_mc_loopFire);
    this.tweenObjs = [
      view.m_list_rewards01,
      view.m_list_rewards02,
      view.m_graph_mavlen,
      view.m_tran_loopFire,
      view.m_graph_loopFire,
      view.m_graph_star1,
      view.m_graph_star2,
      view.m_graph_star3,
      view.m_lang_tapToReceive,
      view.m_graph_title,
      view.m_btn_buy,
      view.m_btn_video,
      view.m_comp_extraTips,
    ];
    view.m_btn_buy.setFirstScale(view.m_btn_buy.scaleX);
  }

  addEvents(): void {
    for (const it of [this.view.m_btn_buy, this.view.m_lang_tapToReceive]) it.on('click', this, this.onGetClick, [false]);
    for (const it of [this.view.m_btn_video, this.view.m_comp_extraTips]) it.on('click', this, this.onClickExtraReward);
    EventManager.ins.addNotice(this.readyEvent, this, this.startDisappearItem);
  }

  removeEvents(): void {
    for (const it of [this.view.m_btn_buy, this.view.m_lang_tapToReceive]) it.off('click', this, this.onGetClick);
    for (const it of [this.view.m_btn_video, this.view.m_comp_extraTips]) it.off('click', this, this.onClickExtraReward);
    EventManager.ins.removeNotice(this.readyEvent, this, this.startDisappearItem);
  }

  open(rewards: readonly Reward[]): void {
    PanelManager.ins.currencyBar.follow(true);
    this.show(rewards);
  }

  show(rewards: readonly Reward[]): void {
    this.rows.fill(rewards);
    const { m_btn_video: bonus, m_comp_extraTips: tag } = this.view;
    bonus.m_ctrl_type.selectedIndex = freeBonuses() > 0 ? 0 : 1;
    bonus.visible = tag.visible = freeBonuses() > 0 || features.sdk !== undefined;
  }

  /** Sets the texts, and starts the animation in which the rewards appear. */
  appear(): void {
    const { view } = this;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    view.m_graph_title.getChild('lang_reward')!.text = text('lang_reward');
    view.m_lang_tapToReceive.text = text('lang_tapToReceive');
    view.m_btn_buy.title = text('lang_receiveReward');
    view.m_btn_video.m_lang_free.text = view.m_btn_video.m_lang_goNow.text = text('lang_extraGet');
    view.m_comp_extraTips.initText();
    this.setTouchable(false);
    this.fireworks.start();
    view.m_mc_bg.play();
    view.m_mc_reward.play(1, 0, () => this.onReady());
    SoundManager.ins.playSound('reward');
  }

  /** Resets the panel to its state before the first opening. */
  clear(): void {
    this.stopMotion();
    for (const it of this.tweenObjs) {
      tweens.clear(it);
      it.alpha = 0;
    }
    this.rows.fill([]);
    this.waiting.length = 0;
    this.claimable = false;
    this.asking = false;
    this.turn += 1;
    this.setTouchable(false);
  }

  private onReady(): void {
    this.rules.onReady?.();
    this.setTouchable(true);
    this.claimable = true;
    this.view.m_mc_star.play(-1);
  }

  private onClickExtraReward(): void {
    if (!this.claimable || this.asking) return;
    const record = features.operation?.record;
    const index = (record?.m_extraIndex ?? 0) + 1;
    if (record) record.m_extraIndex = index;
    if (freeBonuses() > 0) {
      features.user!.record.extraVideoRewardFreeTimes = freeBonuses() - 1;
      this.payBonus();
    } else if (features.sdk) {
      const { turn } = this;
      this.asking = true;
      const missed = (): void => {
        if (turn === this.turn) this.asking = false;
      };
      const watched = (): void => {
        missed();
        this.payBonus(turn);
      };
      features.sdk.showVideo(this, watched, missed, EnumVideoType.extraReword, String(index));
    }
  }

  /** Pays the bonus gems. They don't fly if the rewards were claimed before the video ended. */
  private payBonus(turn = this.turn): void {
    const gems = features.common?.extraGemGetNum ?? 0;
    const flies = this.claimable && turn === this.turn;
    features.items?.addItem(EnumItemId.Diamond, gems, !flies, true, false, false, bonusSource);
    features.operation?.setGemGetEvent(EnumGemGetType.EXTRA_REWARD, gems);
    if (flies) this.onGetClick(true);
  }

  private onGetClick(withBonus: boolean): void {
    if (!this.claimable) return;
    this.claimable = false;
    const { flights, furniture } = claimOf(this.rows.cells, this.rules.ownStars ? 'common' : 'own');
    const bonus = withBonus && bonusFlight(this.view.m_comp_extraTips.m_loader_gem);
    if (bonus) flights.video = bonus;
    this.setTouchable(false);
    SoundManager.ins.playSound('getreward');
    const end = (): void => {
      this.rules.end(() => {
        if (furniture.length) features.map?.addSpecialFurniture(furniture);
      });
    };
    if (Object.keys(flights).length) TipsManager.ins.showItemFlyTips(flights, false, end, true, this.rules.form);
    else end();
  }

  /** Runs when a flying icon has replaced the picture of a reward. Fades the panel, and starts the flights when the rows have faded. */
  private startDisappearItem(key: string): void {
    this.stopMotion();
    const [firstRow, secondRow] = this.tweenObjs;
    const isFading = this.waiting.length > 0;
    this.waiting.push(key);
    if (isFading) return;
    for (const it of this.tweenObjs)
      if (it.alpha > 0 && it !== firstRow) tweens.to<UIObject>(it, { alpha: 0 }, it === secondRow ? rowFade : fade);
    tweens.to<UIObject>(firstRow!, { alpha: 0 }, firstRow!.alpha > 0 ? rowFade : 0, { onComplete: () => this.startFlights() });
  }

  private startFlights(): void {
    for (const key of this.waiting.splice(0)) EventManager.ins.emit(EventType.START_FLY + key);
  }

  private stopMotion(): void {
    this.fireworks.stop();
    const { m_mc_bg, m_mc_reward, m_mc_star, m_mc_fireworks } = this.view;
    for (const it of [m_mc_bg, m_mc_reward, m_mc_star, m_mc_fireworks]) it.stop();
  }

  private setTouchable(value: boolean): void {
    this.rows.touchable = value;
    this.view.m_btn_buy.touchable = value;
    this.view.m_btn_video.touchable = value;
    this.view.m_graph_bg.touchable = value;
  }

  private get readyEvent(): string {
    return this.rules.form ? EventType.FLY_ITEN_COMPELETE1 : EventType.FLY_ITEN_COMPELETE;
  }
}

function freeBonuses(): number {
  return features.user?.record.extraVideoRewardFreeTimes ?? 0;
}
