import { UI_CommonCoinComp, UI_comp_coin_gold } from '@views/Common';
import { ComposeManager, SpecialItemManager } from '../board';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { growing } from '../ui/buttons/press';

/** Counter for a currency. `CommonManager` sets its amount and counts it up. */
export class comp_coin_gold extends growing(UI_comp_coin_gold) {}

/** Counter for energy. A special item of the board can make energy unlimited for a while. */
export class CommonCoinComp extends growing(UI_CommonCoinComp) {
  private m_infinityOn = false;

  override init(): void {
    super.init();
    EventManager.ins.addNotice(EventType.INFINITY_POWER, this, this.onInfinityPower);
  }

  override dispose(): void {
    this.onInfinityPower(0);
    super.dispose();
  }

  /** Shows that energy is unlimited (1) or not (0). */
  onInfinityPower(index: number): void {
    this.m_ctrl_infinity.selectedIndex = index;
    this.m_infinityOn = index === 1;
    const glowing = [this.m_mc_flash, this.m_mc_zoom];
    if (this.m_infinityOn) {
      TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
      for (const it of glowing) it.play(-1);
      this.updateTime();
    } else {
      TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
      for (const it of glowing) it.stop();
    }
  }

  /** Updates the remaining time of unlimited energy. This is only known while the board is open. */
  updateTime(): void {
    if (!this.m_infinityOn || !ComposeManager.inst.m_composePanelOpen) return;
    const left = SpecialItemManager.ins.getInfinityPowerTimer() - (features.server?.curServerTime ?? 0);
    this.m_txt_infinityCd.text = `${Math.max(Math.floor(left / 1000), 0)}s`;
    if (!(left > 0)) SpecialItemManager.ins.onInfinityPowerComplete();
  }
}
