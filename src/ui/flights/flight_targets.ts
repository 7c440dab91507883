import type { UI_CommonCoinPanel, UI_CommonReward, UI_comp_coin_gold } from '@views/Common';
import { EnumFlyIcon, EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import type { Point } from '../../core/geometry';
import { Global } from '../../core/global';
import { timers } from '../../engine/clock';
import { stage } from '../../engine/stage';
import type { UIObject } from '../../toolkit';
import { turnPages } from '../full_screen';
import type { ItemView } from '../item_view';
import { PanelManager } from '../panel_manager';
import { type Action, run } from '../run';

const { Gold, Diamond, Power, Exp, Star, AdTickets } = EnumItemId;
const coupon = 6;

/** What the overlay looks at to see where an item belongs. */
export type FlownItem = ItemView & {
  readonly bean_item?: { readonly icon: string };
  readonly bean_privilege?: { readonly functype: number } | undefined;
};

/** By what a privilege does: more energy, more bag slots, no advertising. */
const privilegeCopies: Readonly<Record<number, 'power' | 'board' | 'level'>> = { 1: 'power', 2: 'board', 3: 'level' };
const wardrobeTables: ReadonlySet<string> = new Set(['cloth', 'bg', 'effect']);
/** Nothing counts longer than that. */
const patience = 2500;

/** The overlay's copies of the buttons to which rewards fly. One shows while something flies to it. */
export class FlightTargets {
  private playSound = true;
  /** Items whose copy shows the amount from before the gain. */
  private readonly prepared = new Set<number>();
  /** Rewards on their way to the board. */
  private toBoard = 0;
  private readonly authored = new Map<UIObject, Point>();

  constructor(
    private readonly view: UI_CommonReward,
    private readonly onEnergy: Action,
  ) {
    for (const copy of this.inCorners()) this.authored.set(copy, { x: copy.x, y: copy.y });
    view.m_btn_gold.m_loader_coin.url = EnumFlyIcon.Gold;
    view.m_btn_diamond.m_loader_coin.url = EnumFlyIcon.Diamond;
    view.m_btn_power.m_loader_coin.url = EnumFlyIcon.Power;
    void view.m_btn_adTickets.m_loader_coin.setUrl(features.items?.getItemByID(AdTickets)?.url ?? '');
  }

  /** A new opening. */
  begin(playSound: boolean): void {
    this.playSound = playSound;
    this.prepared.clear();
    const bar = PanelManager.ins.getPanelById<UI_CommonCoinPanel>('CommonCoinPanel');
    turnPages(this.view, () => {
      this.view.m_ctrl_showAd.selectedIndex = bar?.m_ctrl_showAd.selectedIndex ?? 0;
    });
  }

  hide(): void {
    const { view } = this;
    for (const copy of [view.m_btn_gold, view.m_btn_diamond, view.m_btn_power, view.m_btn_adTickets]) copy.visible = false;
    for (const copy of this.inCorners()) copy.visible = false;
    view.m_slider_lvl.visible = false;
    const { m_mc_light, m_graph_blue, m_graph_purple } = view.m_slider_lvl.m_slider_lv;
    m_mc_light.stop();
    m_graph_blue.alpha = 0;
    m_graph_purple.alpha = 0;
    this.toBoard = 0;
  }

  /** The main screen has these in the corners of the stage, beyond the safe area. */
  placeInCorners(): void {
    const { safeX, safeY } = Global.ins;
    const [toRight, toLow] = [stage.width - stage.designWidth, stage.height - stage.designHeight];
    const { m_btn_cloth, m_btn_star, m_btn_sub, m_btn_set } = this.view;
    for (const [copy, { x, y }] of this.authored) {
      const isLeft = copy === m_btn_cloth || copy === m_btn_star || copy === m_btn_sub;
      copy.setPosition(x - safeX + (isLeft ? 0 : toRight), copy === m_btn_set ? y : y - safeY + toLow);
    }
  }

  /** Shows the copy to which an item belongs, as it was before the gain. Some items belong nowhere. */
  choose(id: number, item: FlownItem | undefined): UIObject | undefined {
    const copy = this.copyOf(id, item);
    if (!copy) return undefined;
    copy.visible = true;
    if (this.isBoard(copy)) this.toBoard += 1;
    if (id === Star) features.chapters?.checkChapterRed();
    if (!this.prepared.has(id) || id === Star) this.prepare(id, copy);
    this.prepared.add(id);
    return copy;
  }

  /** Where the middle of an icon lands on the stage, and how large the icon is then. */
  landingOn(copy: UIObject): Point & { size: number } {
    const coin = (copy as Partial<UI_comp_coin_gold>).m_loader_coin;
    const picture = coin ?? copy;
    return { ...picture.localToGlobal(picture.width / 2, picture.height / 2), size: coin ? 66 : 92 };
  }

  /** An icon has arrived: a number rises to `value`, or a button flashes. `end` runs when that is over, in any case once. */
  land(id: number, copy: UIObject, value: number, aim: number, end?: Action): void {
    const done = once(end);
    if (this.isBoard(copy)) this.flash(copy, () => this.leaveBoard(copy, end && done));
    else if (id === Exp && features.levels) features.levels.startLvUpTran(copy, value, done, true);
    else if (isCounted(id) && features.common) features.common.startAddCoinNumTran(copy, id, value, aim, done, false, this.playSound);
    else done();
  }

  private copyOf(id: number, item: FlownItem | undefined): UIObject | undefined {
    const { view } = this;
    const privilege = privilegeCopies[item?.bean_privilege?.functype ?? 0];
    if (id === Gold) return view.m_btn_gold;
    if (id === Diamond) return view.m_btn_diamond;
    if (id === Power || privilege === 'power') return view.m_btn_power;
    if (id === Exp || privilege === 'level') return view.m_slider_lvl;
    if (id === Star) return view.m_btn_star;
    if (id === AdTickets) return view.m_btn_adTickets;
    if (item?.table === 'prop' || item?.table === 'special' || privilege === 'board')
      return (features.compose?.getBoardType() ?? 1) >= 2 ? view.m_btn_sub : view.m_btn_compose;
    if (id === coupon || wardrobeTables.has(item?.table ?? '')) return view.m_btn_cloth;
    return item?.table === 'head' ? view.m_btn_set : undefined;
  }

  private prepare(id: number, copy: UIObject): void {
    const { common } = features;
    if (copy === this.view.m_slider_lvl) this.prepareLevel();
    else if (copy === this.view.m_btn_power) {
      common?.setCoinTitleSize(copy, id === Power ? common.getBeforeTranNum(id) : common.getCoinItemNumById(Power));
      this.onEnergy();
    } else if (isCounted(id)) common?.setCoinTitleSize(copy, common.getBeforeTranNum(id));
  }

  private prepareLevel(): void {
    const { levels } = features;
    const slider = this.view.m_slider_lvl.m_slider_lv;
    if (!levels) return;
    slider.m_txt_level.text = levels.isLvUp ? levels.level - 1 : levels.level;
    slider.max = levels.nowLvBean?.exp ?? 0;
    slider.value = levels.lvTranFristExp;
  }

  private isBoard(copy: UIObject): boolean {
    return copy === this.view.m_btn_compose || copy === this.view.m_btn_sub;
  }

  private flash(copy: UIObject, end: Action): void {
    if (copy === this.view.m_btn_sub) {
      timers.once(200, {}, end);
      return;
    }
    const light = this.view.m_btn_compose.m_mc_light;
    // The flash of the item before is over when the next one lands.
    light.stop(true, true);
    light.play(1, 0, end);
  }

  /** The last icon of a reward has landed there. */
  private leaveBoard(copy: UIObject, done: Action | undefined): void {
    if (!done) return;
    this.toBoard -= 1;
    if (this.toBoard <= 0) copy.visible = false;
    done();
  }

  private inCorners(): UIObject[] {
    const { view } = this;
    return [view.m_btn_cloth, view.m_btn_star, view.m_btn_compose, view.m_btn_sub, view.m_btn_set];
  }
}

function isCounted(id: number): boolean {
  return id === Gold || id === Diamond || id === Power || id === Star || id === AdTickets;
}

/** Runs at the first call, or by itself after a while. */
function once(action: Action | undefined): Action {
  let waiting = action;
  const end = (): void => {
    const now = waiting;
    waiting = undefined;
    run(now);
  };
  if (action) timers.once(patience, {}, end);
  return end;
}
