import { UI_LuckyDrawRewardPanel } from '@views/LuckyDraw';
import { EnumFlyIcon, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { inSafeArea } from '../ui/full_screen';
import { flightFrom } from '../ui/rewards/reward_flights';
import { type FlyData, TipsManager } from '../ui/tips_manager';
import type { CardRewardData } from './cards';
import { LuckyDrawManager } from './lucky_draw_manager';
import type { LuckyDrawRewardComp } from './lucky_draw_reward_comp';

/** Reveals the cards of a draw one after another. Then a tap sends the rewards to their places. */
export class LuckyDrawRewardPanel extends inSafeArea(UI_LuckyDrawRewardPanel) {
  private cards: readonly CardRewardData[] = [];

  override init(): void {
    this.m_loader_click.on('click', this, this.claim);
    this.m_loader_skip.on('click', this, this.skip);
    this.allCells.forEach((cell, index) => {
      const reveal = index === 0 ? this.m_mc_one : this.m_mc_ten;
      reveal.setHook(`lab_end${index}`, () => cell.playTran());
    });
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.LUCKY_DRAW_START_SHOW_REWARD, this, this.showReward);
    EventManager.ins.addNotice(EventType.FLY_ITEN_COMPELETE, this, this.startFlight);
  }

  override setData(cards: readonly CardRewardData[]): void {
    this.cards = cards;
    this.cells.forEach((cell, index) => {
      cell.setData(cards[index]!.data, cards[index]!.quality);
    });
    this.m_loader_click.visible = false;
    this.m_group_skip.visible = LuckyDrawManager.ins._showSkip;
  }

  override onOpen(): void {
    this.m_comp_clickTips.m_lang_clickBlack.text = LangManager.ins.getTextById('lang_luckyDrawClickTips');
    this.m_lang_clickBlack.text = LangManager.ins.getTextById('lang_luckyDrawSkipTips');
  }

  override onClose(): void {
    EventManager.ins.emit(EventType.UPDATE_CURRENCY);
  }

  override clearData(): void {
    for (const motion of [this.m_mc_one, this.m_mc_ten, this.m_mc_hide, this.m_mc_oneHide]) motion.stop();
    for (const cell of this.allCells) cell.clearData();
    for (const part of [this.m_img_rays, this.m_img_record, this.m_comp_clickTips]) part.alpha = 0;
    this.m_loader_click.visible = false;
    this.m_group_skip.visible = false;
    this.cards = [];
  }

  private get allCells(): LuckyDrawRewardComp[] {
    return Array.from({ length: 11 }, (_, index) => this.getChild<LuckyDrawRewardComp>(`comp_item${index}`)!);
  }

  /** Cells of the current cards. A single card has a cell of its own. */
  private get cells(): LuckyDrawRewardComp[] {
    return this.cards.length > 1 ? this.allCells.slice(1, this.cards.length + 1) : this.allCells.slice(0, this.cards.length);
  }

  private get reveal(): UI_LuckyDrawRewardPanel['m_mc_one'] {
    return this.cards.length > 1 ? this.m_mc_ten : this.m_mc_one;
  }

  private showReward(): void {
    if (this.reveal.playing || this.m_loader_click.visible) return;
    SoundManager.ins.playSound('carddrop');
    this.reveal.play(1, 0, () => this.setClaimable());
  }

  private skip(): void {
    EventManager.ins.emit(EventType.LUCKY_DRAW_SKIP_MC);
    if (!this.reveal.playing) this.reveal.play();
    this.reveal.stop();
    for (const cell of this.cells) cell.playTran();
    this.setClaimable();
  }

  private setClaimable(): void {
    this.m_loader_click.visible = true;
    this.m_group_skip.visible = false;
  }

  /** Lets the rewards fly to their places. Furniture is shown in the house instead. */
  private claim(): void {
    this.m_loader_click.visible = false;
    const furniture = this.cards.filter(({ data }) => data.table === 'mapitem').map(({ data }) => data.id);
    const flights: Record<string, FlyData> = {};
    this.cards.forEach(({ data }, index) => {
      const cell = this.cells[index]!;
      if (data.table === 'mapitem') return;
      const icon = data.id === EnumItemId.Star ? EnumFlyIcon.Star : data.url;
      flights[index] = flightFrom(cell.m_comp_item.m_loader_item, icon, data.id);
      cell.endAllTran();
    });
    const end = (): void => {
      if (furniture.length) features.map?.addSpecialFurniture(furniture);
      this.close();
    };
    if (Object.keys(flights).length) TipsManager.ins.showItemFlyTips(flights, false, end, true, 0, false);
    else end();
  }

  /** Hides the cards and starts the flight, because the flying picture has now replaced the one on the card. */
  private startFlight(key: string): void {
    const leave = this.cards.length > 1 ? this.m_mc_hide : this.m_mc_oneHide;
    if (!leave.playing) leave.play();
    EventManager.ins.emit(EventType.START_FLY + key);
  }
}
