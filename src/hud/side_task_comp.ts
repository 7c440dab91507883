import { UI_SideTaskComp } from '@views/Home';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { PanelManager } from '../ui/panel_manager';
import { Model, placeInHolder, RoleManager } from '../wardrobe';

const [none, offered, ready] = [0, 1, 2];

/** Somebody of the family who asks for something. */
export class SideTaskComp extends UI_SideTaskComp {
  private mode = none;
  private errand: number | undefined;
  private model: Model | undefined;

  override init(): void {
    this.on('click', this, this.onClick);
  }

  override setData(mode: number): void {
    EventManager.ins.removeNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    EventManager.ins.addNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    this.update(mode);
  }

  override clearData(): void {
    EventManager.ins.removeNotice(EventType.UPDATE_SIDETASK_ENTER, this, this.update);
    this.removeModel();
  }

  private update(mode: number): void {
    const { sideTasks } = features;
    this.mode = mode;
    if (mode === offered) [this.errand] = sideTasks?.getNoActivateOpenSideTaskID() ?? [];
    else if (mode === ready) this.errand = sideTasks?.getHasCompleteSideOrder?.();
    else [this.errand] = mode === none ? [] : (sideTasks?.getActivatingSideTaskID() ?? []);
    const who = this.errand === undefined ? undefined : sideTasks?.getSideTaskTotalBeanById(this.errand)?.characte;
    this.visible = who !== undefined;
    if (who === undefined) this.removeModel();
    else {
      this.m_c1.selectedIndex = mode - 1;
      void this.showModel(who);
    }
  }

  private onClick(): void {
    EventManager.ins.emit(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW);
    if (this.errand === undefined) return;
    SoundManager.ins.playSound('click');
    if (this.mode === offered) features.sideTasks?.startActivateSideTaskOrder(this.errand);
    else PanelManager.ins.openPanel('top', 'SideTaskPanel', { panelData: [this.errand] });
  }

  private async showModel(who: string): Promise<void> {
    if (this.model?.roleID === who) return;
    this.removeModel();
    const roles = RoleManager.inst;
    const model = new Model(!roles.isLeading(who));
    model.roleID = who;
    this.model = model;
    const isHere = await model.Load(roles.getRoleUrlByID(who));
    if (!isHere || this.model !== model) return;
    const { m_loader_icon: holder } = this.m_comp_model;
    const [right, up] = roles.getEnterOrderRoleFixHeight(who).map(Number);
    placeInHolder(model, holder, up, right);
    model.Attach(holder.node);
    void model.PlayAnimation('action_idle', false);
    model.paused();
  }

  private removeModel(): void {
    this.model?.Destroy();
    this.model = undefined;
  }
}
