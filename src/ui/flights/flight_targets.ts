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

/** The fields of an item that decide which button it flies to. */
export type FlownItem = ItemView & {
  readonly bean_item?: { readonly icon: string };
  readonly bean_privilege?: { readonly functype: number } | undefined;
};

/** Targets of privileges by `functype`: more energy, more slots in the bag, rewards without videos. */
const privilegeCopies: Readonly<Record<number, 'power' | 'board' | 'level'>> = { 1: 'power', 2: 'board', 3: 'level' };
const wardrobeTables: ReadonlySet<string> = new Set(['cloth', 'bg', 'effect']);
/** Milliseconds after which a count is treated as finished. */
const patience = 2500;

/** Copies of the buttons and counters that rewards fly to. A copy appears when a reward starts to fly to it. */
export class FlightTargets {
  private playSound = true;
  /** Ids of the items whose copy has been set to the amount before the gain. */
  private readonly prepared = new Set<number>();
  /** Number of rewards that are flying to the board's button. */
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

  /** Prepares the copies for a new opening of the panel. */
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

  /** Moves the copies to the corners of the stage, outside the safe area, where the main screen has these buttons. */
  placeInCorners(): void {
    const { safeX, safeY } = Global.ins;
    const [toRight, toLow] = [stage.width - stage.designWidth, stage.height - stage.designHeight];
    const { m_btn_cloth, m_btn_star, m_btn_sub, m_btn_set } = this.view;
    for (const [copy, { x, y }] of this.authored) {
      const isLeft = copy === m_btn_cloth || copy === m_btn_star || copy === m_btn_sub;
      copy.setPosition(x - safeX + (isLeft ? 0 : toRight), copy === m_btn_set ? y : y - safeY + toLow);
    }
  }

  /** Shows the copy that an item belongs to, with its state before the gain. Returns undefined for items without such a button. */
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

  /** Returns the position on the stage where the middle of an icon lands, and the size of the icon there. */
  landingOn(copy: UIObject): Point & { size: number } {
    const coin = (copy as Partial<UI_comp_coin_gold>).m_loader_coin;
    const picture = coin ?? copy;
    return { ...picture.localToGlobal(picture.width / 2, picture.height / 2), size: coin ? 66 : 92 };
  }

  /** Runs when an icon has landed. Counts a counter up to `value`, or flashes the button. `end` runs exactly once, when that is over. */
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
    // End the flash of the previous item before the next one starts.
    light.stop(true, true);
    light.play(1, 0, end);
  }

  /** Hides the board's button after the last reward. `done` is only set for the last icon of a reward. */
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

/** Returns a function that runs `action` at its first call. Without a call, the action runs after `patience` milliseconds. */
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
