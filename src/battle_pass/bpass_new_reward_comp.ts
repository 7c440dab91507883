import { UI_BpassNewRewardComp } from '@views/BpassNew';
import { LangManager } from '../core/lang_manager';
import { BpassManager } from './bpass_manager';
import type { Side } from './season';

/** Season whose rows look like layers of a cake. */
const sweetSeason = 3;
const sweetColours = 3;
const [nothing, ready, taken] = [0, 1, 2];

/** Row of a level with its two rewards. The badge of the level below is on its upper edge. */
export class BpassNewRewardComp extends UI_BpassNewRewardComp {
  level = 0;

  /** `reached` is the level that the screen shows, which is the old one until the replay of a gain ends. */
  override setData(season: number, level: number, reached: number): void {
    const pass = BpassManager.ins;
    this.level = level;
    this.m_ctrl_bpass.selectedIndex = season - 1;
    this.showGround(season, level);
    this.showBadges(level - 1, reached);
    this.setUnLock(level === reached + 1);
    this.m_graph_pro.visible = reached >= level;
    this.m_comp_normal.setData(level, this.stateOf(level, 'free', reached));
    this.m_comp_gold.setData(level, this.stateOf(level, 'golden', reached), reached);
    this.m_comp_gold.m_ctrl_lock.selectedIndex = pass.bpassPurchaseOpen() && !pass.checkCurBpassHasBuy() ? 1 : 0;
    const claim = LangManager.ins.getTextById('lang_receive');
    for (const cell of [this.m_comp_normal, this.m_comp_gold]) cell.m_btn_get.title = cell.m_btn_sweetGet.title = claim;
  }

  /** Shows or hides the padlock above the first level that isn't reached. */
  setUnLock(locked: boolean): void {
    this.m_ctrl_lock.selectedIndex = locked ? 1 : 0;
  }

  private stateOf(level: number, side: Side, reached: number): number {
    const pass = BpassManager.ins;
    if (level > reached) return nothing;
    if (pass.isTaken(level, side)) return taken;
    return pass.isWaiting(level, side) ? ready : nothing;
  }

  private showGround(season: number, row: number): void {
    this.m_ctrl_dark.selectedIndex = row % 2;
    const isSweet = season === sweetSeason;
    this.m_comp_sweetBottom.m_ctrl_color.selectedIndex = isSweet ? row % sweetColours : 0;
    this.m_comp_wave.m_ctrl_color.selectedIndex = isSweet && row ? (row - 1) % sweetColours : 0;
    this.m_comp_wave.visible = row > 0;
  }

  private showBadges(below: number, reached: number): void {
    const { maxLv } = BpassManager.ins;
    const { m_comp_lv: badge, m_comp_maxLv: last } = this;
    this.m_ctrl_showLv.selectedIndex = below < 0 ? 1 : 0;
    badge.m_ctrl_lvType.selectedIndex = below > 0 ? 1 : 0;
    badge.m_lab_lv.text = String(below);
    badge.m_ctrl_showLock.selectedIndex = reached >= below ? 0 : 1;
    this.m_ctrl_showMaxLv.selectedIndex = below === maxLv - 1 ? 1 : 0;
    last.m_ctrl_lvType.selectedIndex = 1;
    last.m_lab_lv.text = String(maxLv);
    last.m_ctrl_showLock.selectedIndex = reached >= maxLv ? 0 : 1;
  }
}
