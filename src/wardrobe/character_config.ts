import { ConfigBase, res_assign } from '../core/config_base';
import type { ItemCounts, Rows } from '../core/tables/rows';

export interface CharacterRow {
  id: string;
  /** Text id, as are all lines of the profile below. */
  name: string;
  /** Folder and file of the skeleton. */
  resource: string;
  /** Pixels by which the character is raised in dialogues. */
  characterPos: number;
  /** Heights above the feet of speech bubbles and of emoji, in map pixels. */
  talkPos: number;
  eventPos: number;
  /** Pixels by which the character is raised in portraits. */
  orderHeight?: number;
  /** Pixels by which the character is moved to the right and raised in portraits of errands. */
  orderEnterPos?: readonly [right: string, up: string];
  age: string;
  height: string;
  like: string;
  food: string;
  suggest: string;
  unlock: string;
  /** Reward of the collection book for meeting the character. */
  reward: ItemCounts;
  /** Whether the collection book lists the character. */
  show?: boolean;
}

/** All characters of the game. */
export class CharacterConfig extends ConfigBase {
  static get ins(): CharacterConfig {
    return this.instance();
  }

  @res_assign('config/character') declare private readonly _characterCfg: Rows<CharacterRow>;

  _init_(): void {}

  getCfgByCharacterID(id: string): CharacterRow | undefined {
    return this._characterCfg[id];
  }

  /** Returns the characters of the collection book, in its order. */
  getAllCharacterID(): string[] {
    return Object.keys(this._characterCfg).filter((id) => this.getShowInHandbook(id));
  }

  getShowInHandbook(id: string): boolean {
    return this._characterCfg[id]?.show === true;
  }
}
