import { ConfigBase, res_assign } from '../core/config_base';
import type { ItemCounts, Rows } from '../core/tables/rows';

export interface CharacterRow {
  id: string;
  /** Keys of texts, as are the lines of the profile below. */
  name: string;
  /** Folder and file of the skeleton. */
  resource: string;
  /** How far the character is lifted in dialogues. */
  characterPos: number;
  /** Heights above the feet, on the map, of speech bubbles and of emoji. */
  talkPos: number;
  eventPos: number;
  /** How far the character is lifted in portraits. */
  orderHeight?: number;
  /** The same on the cards of errands, after how far it is moved to the right. */
  orderEnterPos?: readonly [right: string, up: string];
  age: string;
  height: string;
  like: string;
  food: string;
  suggest: string;
  unlock: string;
  /** What the collection book pays for having met the character. */
  reward: ItemCounts;
  /** Listed in the collection book. */
  show?: boolean;
}

/** Everybody who lives in Brellomar. */
export class CharacterConfig extends ConfigBase {
  static get ins(): CharacterConfig {
    return this.instance();
  }

  @res_assign('config/character') declare private readonly _characterCfg: Rows<CharacterRow>;

  _init_(): void {}

  getCfgByCharacterID(id: string): CharacterRow | undefined {
    return this._characterCfg[id];
  }

  /** Those of the collection book, in its order. */
  getAllCharacterID(): string[] {
    return Object.keys(this._characterCfg).filter((id) => this.getShowInHandbook(id));
  }

  getShowInHandbook(id: string): boolean {
    return this._characterCfg[id]?.show === true;
  }
}
