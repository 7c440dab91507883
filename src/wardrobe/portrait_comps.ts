import { UI_CommonTaskComp, UI_OrderModelComp } from '@views/Common';
import { Portrait } from './portrait';

/** Shows a still character, or the player's character in clothes for a preview. */
export class OrderModelComp extends UI_OrderModelComp {
  private portrait!: Portrait;

  override init(): void {
    this.portrait = new Portrait(this.m_loader_icon);
  }

  override dispose(): void {
    this.delRole();
    super.dispose();
  }

  addNpcRole(roleID: string, ani?: string): Promise<void> {
    return this.portrait.addNpcRole(roleID, ani);
  }

  addLeadModel(dressCloth?: readonly number[], ani?: string): Promise<void> {
    return this.portrait.addLeadModel(dressCloth, ani);
  }

  delRole(): void {
    this.portrait.delRole();
  }
}

/** Example of an order. The screen that contains it sets the wanted items and the reward. */
export class CommonTaskComp extends UI_CommonTaskComp {
  addRole(roleID: string): Promise<void> {
    return new Portrait(this.m_com_model.getChild('loader_icon')!).addRole(roleID);
  }
}
