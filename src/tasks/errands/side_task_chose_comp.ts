import { UI_NPCComp, UI_SideTaskChoseComp } from '@views/SideTask';
import { MDebug } from '../../core/debug';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { tweens } from '../../engine/clock';
import { StandingFigure } from '../../wardrobe';
import { SideTaskManager } from './side_task_manager';

const [chosen, other] = [0, 1];
/** Scale of the heads that are far from the middle. */
const small = 0.85;

/** Head of a character who has an errand. */
export class NPCComp extends UI_NPCComp {
  private figure!: StandingFigure;

  override init(): void {
    this.figure = new StandingFigure(this.m_comp_model.getChild('loader_icon')!);
  }

  addRole(who: string): void {
    void this.figure.show(who);
  }

  delRole(): void {
    this.figure.remove();
  }
}

/** Wheel with the heads of the characters whose errands were accepted. It turns to the chosen one. */
export class SideTaskChoseComp extends UI_SideTaskChoseComp {
  private heads: readonly NPCComp[] = [];
  private errands: readonly number[] = [];
  private index = -1;
  private middle = 0;

  override init(): void {
    this.heads = [this.m_comp_npc01, this.m_comp_npc02, this.m_comp_npc03, this.m_comp_npc04, this.m_comp_npc05] as NPCComp[];
    this.middle = this.m_comp_npc01.x;
    for (const [index, head] of this.heads.entries()) head.on('click', this, () => this.choose(index, true));
  }

  override setData(errands: readonly number[], errand: number): void {
    this.errands = errands.slice(0, this.heads.length);
    this.index = -1;
    this.heads.forEach((head, index) => {
      const who = SideTaskManager.ins.getSideTaskTotalBeanById(this.errands[index] ?? 0)?.characte;
      head.visible = who !== undefined;
      if (who) head.addRole(who);
      else head.delRole();
    });
    this.choose(Math.max(this.errands.indexOf(errand), 0), false);
  }

  override clearData(): void {
    tweens.clear(this.m_group_chose);
    this.index = -1;
    for (const head of this.heads) {
      head.visible = false;
      head.delRole();
    }
  }

  private choose(index: number, glides: boolean): void {
    const errand = this.errands[index];
    if (index === this.index || errand === undefined) {
      MDebug.log('点击相同索引');
      return;
    }
    this.index = index;
    const { m_group_chose: wheel } = this;
    tweens.clear(wheel);
    this.heads.forEach((head, at) => {
      head.m_c1.selectedIndex = at === index ? chosen : other;
    });
    EventManager.ins.emit(EventType.UPDATE_SIDETASK_PANEL, errand);
    const x = wheel.x + this.middle - this.heads[index]!.x;
    if (glides) tweens.to(wheel, { x }, 300, { onUpdate: () => this.turn() });
    else {
      wheel.x = x;
      this.turn();
    }
  }

  /** Moves and scales the heads by their distance from the middle. */
  private turn(): void {
    for (const head of this.heads) {
      const away = Math.abs(this.middle - head.x);
      const scale = small + Math.max(1 - away / head.width, 0) * (1 - small);
      head.setScale(scale, scale);
      head.y = (0.0015 * away ** 2 + 1.2227 * away) / 8 + 266.1017;
    }
  }
}
