import { UI_CommonTaskComp, UI_OrderModelComp } from '@views/Common';
import { Portrait } from './portrait';

/** A character on a screen: somebody who stands still, or the player's character in clothes that are shown off. */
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

/** An order as an example. Its screen fills in what is wanted and what it pays. */
export class CommonTaskComp extends UI_CommonTaskComp {
  addRole(roleID: string): Promise<void> {
    return new Portrait(this.m_com_model.getChild('loader_icon')!).addRole(roleID);
  }
}
