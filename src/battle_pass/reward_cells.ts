import { UI_BpassNewGoldItemComp, UI_BpassNewGoldSpeicalComp, UI_BpassNewNormalItemComp } from '@views/BpassNew';
import { EnumVideoType } from '../core/analytics_enums';
import { BUY_TYPE, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { type ItemData, ItemManager } from '../items';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { BpassManager } from './bpass_manager';
import { showDetails } from './preview';
import type { Side } from './season';

const [nothing, ready, taken] = [0, 1, 2];
/** Item whose picture stands for gems among the extra rewards. */
const gems = 100104;

/** Shows a level's reward, and returns its item. */
function showReward(cell: UI_BpassNewNormalItemComp | UI_BpassNewGoldItemComp, level: number, side: Side): ItemData | undefined {
  const pass = BpassManager.ins;
  const [reward] = pass.season?.rewardsOf(level, side) ?? [];
  const item = reward && ItemManager.inst.createItemDataByIdAndNum(...reward);
  cell.m_comp_bg.m_ctrl_type.selectedIndex = pass.getRewardGradeByLv(level, side);
  cell.m_com_item.setData(item);
  cell.m_com_item.m_ctrl_details.selectedIndex = item?.table === 'prop' ? 1 : 0;
  cell.m_ctrl_showReward.selectedIndex = item ? 0 : 1;
  cell.m_lab_name.text = item ? LangManager.ins.getConfigById(item.name) : '';
  cell.m_lab_num.text = item && item.num > 1 ? `x${item.num}` : '';
  return item;
}

/** Free reward of a level. */
export class BpassNewNormalItemComp extends UI_BpassNewNormalItemComp {
  private level = 0;
  private item: ItemData | undefined;

  override init(): void {
    for (const button of [this.m_btn_get, this.m_btn_sweetGet]) button.on('click', this, this.claim);
    this.m_loader_click.on('click', this, () => {
      const { selectedIndex: state } = this.m_ctrl_type;
      if (state === ready) void this.claim();
      else if (state === nothing) showDetails(this.item);
    });
  }

  override setData(level: number, state: number): void {
    this.level = level;
    this.item = showReward(this, level, 'free');
    this.m_ctrl_type.selectedIndex = state;
  }

  private async claim(): Promise<void> {
    if (await BpassManager.ins.getBpassReward(this.level, false)) this.m_ctrl_type.selectedIndex = taken;
  }
}

/** Golden reward of a level. The golden coupon unlocks it, or videos where no coupon is sold. */
export class BpassNewGoldItemComp extends UI_BpassNewGoldItemComp {
  private level = 0;
  private item: ItemData | undefined;
  private watching = false;

  override init(): void {
    for (const button of [this.m_btn_get, this.m_btn_sweetGet]) button.on('click', this, this.claim);
    for (const button of [this.m_btn_adBtn, this.m_btn_sweetAd]) button.on('click', this, this.watchAd);
    this.m_loader_click.on('click', this, this.onClick);
    this.m_loader_detailsClick.on('click', this, () => showDetails(this.item));
  }

  override setData(level: number, state: number, reached: number): void {
    const pass = BpassManager.ins;
    this.level = level;
    this.item = showReward(this, level, 'golden');
    showLanguage(this.m_ctrl_lang);
    this.m_comp_lock.clearData();
    this.m_ctrl_reward.selectedIndex = level === 0 ? 1 : 0;
    if (level === 0) this.m_comp_special.setBpassSpeicalIcon();
    this.m_ctrl_type.selectedIndex = state;
    this.m_ctrl_showLight.selectedIndex = state === ready ? 1 : 0;
    const isNext = !pass.bpassPurchaseOpen() && state === nothing && level <= reached && pass.checkBpassAdBtnShowById(level);
    this.m_ctrl_showAdBtn.selectedIndex = isNext && !pass.checkBpassGoldRewardCanGet(level) ? 1 : 0;
    this.m_loader_detailsClick.visible = level > 0 && this.item?.table === 'prop' && state !== taken;
    this.setAdBtn();
  }

  playLockTran(end?: () => void): void {
    this.m_comp_lock.playLockTran2(end);
  }

  private setAdBtn(): void {
    const pass = BpassManager.ins;
    const needed = pass.getBpassGoldAdNeedTimesById(this.level);
    this.m_btn_adBtn.m_lab_num.text = needed > 1 ? `${pass.getBpassGoldAdTimesById(this.level)}/${needed}` : '';
    this.m_btn_adBtn.m_ctrl_showNum.selectedIndex = needed > 1 ? 0 : 1;
  }

  private onClick(): void {
    const { selectedIndex: state } = this.m_ctrl_type;
    if (!BpassManager.ins.checkCurBpassHasBuy()) {
      if (this.level === 0) PanelManager.ins.openPanel('tipView', 'BpassNewBuyPanel');
      else EventManager.ins.emit(EventType.BPASS_SHOW_GOLD_TIPS, this.level);
    } else if (state === ready) void this.claim();
    else if (state === nothing && this.level === 0) PanelManager.ins.openPanel('top', 'BpassNewToGoPanel');
    else if (state === nothing) showDetails(this.item);
  }

  private async claim(): Promise<void> {
    if (await BpassManager.ins.getBpassReward(this.level, true)) this.m_ctrl_type.selectedIndex = taken;
  }

  /** Shows a video. The last one that is needed also pays the reward. */
  private async watchAd(): Promise<void> {
    const pass = BpassManager.ins;
    const { level } = this;
    if (this.watching) return;
    this.watching = true;
    const watched = await ItemManager.inst.BuyItemByTypeAndAmount(BUY_TYPE.VIODE, 0, null, null, EnumVideoType.passLevel, String(level));
    this.watching = false;
    if (!watched) return;
    pass.addBpassGoldAdTimesById(level);
    if (pass.checkBpassGoldRewardCanGet(level)) void pass.getBpassReward(level, true);
    else EventManager.ins.emit(EventType.UPDATE_BPASS_GOLD_REWARD_STATE);
  }
}

/** Golden reward of level 0: permanent privileges and gems. */
export class BpassNewGoldSpeicalComp extends UI_BpassNewGoldSpeicalComp {
  setBpassSpeicalIcon(): void {
    const loaders = [this.m_loader_icon_0, this.m_loader_icon_1, this.m_loader_icon_2];
    (BpassManager.ins.season?.extra ?? []).forEach(([id], index) => {
      const item = ItemManager.inst.getItemByID(id === EnumItemId.Diamond ? gems : id);
      void loaders[index]?.setUrl(item?.url ?? '');
    });
  }
}
