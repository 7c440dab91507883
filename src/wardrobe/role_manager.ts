import { Global } from '../core/global';
import { CharacterConfig, type CharacterRow } from './character_config';

/** Returns the paths of the characters' skeletons, and the offsets of the characters on screens. */
export class RoleManager {
  static readonly inst = new RoleManager();
  /** Id of the player's character. Only her skeleton is packaged with the program. */
  private readonly _leadingID = 'eileen';
  private readonly _leadingPath = 'res/bone/play/play.sk';

  isLeading(id: string): boolean {
    return id === this._leadingID;
  }

  getLeadingID(): string {
    return this._leadingID;
  }

  getLeadingPath(): string {
    return this._leadingPath;
  }

  getRoleUrlByID(id: string): string {
    if (this.isLeading(id)) return this._leadingPath;
    const resource = this.getRoleByID(id)?.resource ?? id;
    return Global.ins.getBonePathDir(`${resource}/${resource}`);
  }

  getRoleByID(id: string): CharacterRow | undefined {
    return CharacterConfig.ins.getCfgByCharacterID(id);
  }

  getDialoguePos(id: string): number {
    return this.getRoleByID(id)?.characterPos ?? 0;
  }

  getOrderRoleFixHeight(id: string): number {
    return this.getRoleByID(id)?.orderHeight ?? 0;
  }

  getEnterOrderRoleFixHeight(id: string): readonly [right: string, up: string] {
    return this.getRoleByID(id)?.orderEnterPos ?? ['0', '0'];
  }
}
