import { UI_SideTaskComp } from '@views/Home';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { PanelManager } from '../ui/panel_manager';
import { StandingFigure } from '../wardrobe';

const [none, offered, ready] = [0, 1, 2];

/** A member of the family with an errand for the player. */
export class SideTaskComp extends UI_SideTaskComp {
  private mode = none;
  private errand: number | undefined;
  private figure!: StandingFigure;

  override init(): void {
    this.figure = new StandingFigure(this.m_comp_model.m_loader_icon);
    this.on('click', this, this.onClick);
  }

  override setData(mode: number): void {
    EventManager.ins.removeNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    EventManager.ins.addNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    this.update(mode);
  }

  override clearData(): void {
    EventManager.ins.removeNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    this.figure.remove();
  }

  private update(mode: number): void {
    const { sideTasks } = features;
    this.mode = mode;
    if (mode === offered) [this.errand] = sideTasks?.getNoActivateOpenSideTaskID() ?? [];
    else if (mode === ready) this.errand = sideTasks?.getHasCompleteSideOrder();
    else [this.errand] = mode === none ? [] : (sideTasks?.getActivatingSideTaskID() ?? []);
    const who = this.errand === undefined ? undefined : sideTasks?.getSideTaskTotalBeanById(this.errand)?.characte;
    this.visible = who !== undefined;
    if (who === undefined) this.figure.remove();
    else {
      this.m_c1.selectedIndex = mode - 1;
      void this.figure.show(who);
    }
  }

  private onClick(): void {
    EventManager.ins.emit(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW);
    if (this.errand === undefined) return;
    SoundManager.ins.playSound('click');
    if (this.mode === offered) features.sideTasks?.startActivateSideTaskOrder(this.errand);
    else PanelManager.ins.openPanel('top', 'SideTaskPanel', { panelData: [this.errand] });
  }
}
