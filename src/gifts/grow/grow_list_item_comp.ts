/*
 * Draws one level of the growth fund: its rewards, its claim state and its piece of the stem.
 * `setData` stores the level, and the handlers and the reward renderer look everything else up by
 * it in the manager. A tap on the button or the lock text claims, while a tap on a reward opens a
 * preview that depends on the kind of item.
 */
import { UI_GrowListItemComp, type UI_GrowRewardComp } from '@views/Grow';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { ItemManager, LevelManager } from '../../items';
import { leavePanel } from '../../ui/leave_panel';
import { PanelManager } from '../../ui/panel_manager';
import { GrowManager } from './grow_manager';
import { growthOf } from './stem';

/**
 * Pages for the position of the row in the list.
 */
const [between, last, first] = [0, 1, 2];
/**
 * Pages for the claim state: level not reached, reached without the fund, claimable, and claimed.
 */
const [waits, offered, ready, claimed] = [0, 1, 2, 3];

/** Row of a level, with its rewards and the part of the stem that shows the player's progress. */
export class GrowListItemComp extends UI_GrowListItemComp {
  private level = 0;

  override init(): void {
    // The lock text is a way to claim too. Without the fund, the manager answers either tap with a
    // tip instead of a reward.
    for (const way of [this.m_btn_get, this.m_txt_lock]) way.on('click', this, () => GrowManager.ins.getCurGrowRewardByID(this.level));
    this.m_list_reward.itemRenderer = (index: number, cell: UI_GrowRewardComp) => this.showReward(index, cell);
    this.m_list_reward.on('clickItem', this, (_cell: unknown, index: number) => {
      const [item] = GrowManager.ins.getRewards(this.level)[index] ?? [];
      if (item !== undefined) showDetails(item);
    });
  }

  override setData(level: number): void {
    const grow = GrowManager.ins;
    const [before, next] = [grow.getLastBeanIDByID(level), grow.getNextBeanIDByID(level)];
    this.level = level;
    this.m_comp_maxLv.m_txt_level.text = level;
    this.m_ctrl_bg.selectedIndex = grow.curGrowCfg?.reward[level]?.rare ? 1 : 0;
    // The first row is tested before the last, so a fund with a single level would count as first.
    this.m_ctrl_type.selectedIndex = before === undefined ? first : next === undefined ? last : between;
    this.m_ctrl_state.selectedIndex = this.stateOf(level);
    // For level 30 between 28 and 33, a player of level 31 has passed the lower half (50) and two
    // thirds of the upper one, which ends at 31.5 (33), so the value is 83.
    this.m_pro_lv.value = growthOf(level, before, next, LevelManager.ins.level);
    this.m_txt_lock.text = LangManager.ins.getTextById('lang_canReceive');
    this.m_btn_get.title = LangManager.ins.getTextById('lang_receive');
    this.m_list_reward.numItems = grow.getRewards(level).length;
  }

  private stateOf(level: number): number {
    const grow = GrowManager.ins;
    // Claimed comes first, so a paid reward stays marked as claimed whatever the player's level
    // is.
    if (grow.getCurGrowGetStateByLv(level)) return claimed;
    if (LevelManager.ins.level < level) return waits;
    return grow.checkCurGrowHasBuy() ? ready : offered;
  }

  private showReward(index: number, { m_comp_item: cell, m_txt_name: name }: UI_GrowRewardComp): void {
    const [id, count] = GrowManager.ins.getRewards(this.level)[index]!;
    const item = ItemManager.inst.getItemByID(id);
    cell.setData(item);
    // A single item gets no number, two or more get one such as `x2`.
    cell.setNum(count > 1 ? `x${count}` : '');
    cell.setDetailsShow();
    name.text = LangManager.ins.getConfigById(item?.name ?? '');
  }
}

function showDetails(id: number): void {
  const table = ItemManager.inst.getItemByID(id)?.table;
  SoundManager.ins.playSound('click');
  if (table === 'prop') PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [id] });
  else if (table === 'cloth') features.handbook?.priviewCloth(id);
  else if (table === 'mapitem') void showInHouse(id);
}

/** Shows furniture in the house. Closes the fund's panel for that time, and opens it again afterwards. */
async function showInHouse(id: number): Promise<void> {
  let comeBack: (() => void) | undefined;
  // `comeBack` is still unset when the preview starts, so the callback is wrapped in a function
  // that looks it up when it runs. If the map feature is absent or the preview is refused, the
  // fund's panel stays open.
  if (!(await features.map?.priviewFurniture(id, () => comeBack?.()))) return;
  // The handler goes to the reopened panel, so it is not lost through the detour to the house.
  const onCloseHandler = leavePanel('GrowMainPanel');
  comeBack = () => PanelManager.ins.openPanel('top', 'GrowMainPanel', { onCloseHandler });
}
