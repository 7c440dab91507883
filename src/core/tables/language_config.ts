import { ConfigBase, res_assign } from '../config_base';
import { type LanguageCode, storedLanguage } from '../language';

/** A text in every language. Missing translations are shown in English. */
export type TextRow = { readonly id: string } & { readonly [Code in LanguageCode]?: string };

type Texts = Readonly<Record<string, TextRow>>;

export class LanguageConfig extends ConfigBase {
  static get ins(): LanguageConfig {
    return LanguageConfig.instance();
  }

  @res_assign('config/language') declare private _languageCfg: Texts;
  @res_assign('config/configure') declare private _configure: Texts;
  @res_assign('config/script') declare private _script: Texts;

  _init_(): void {}

  /** Returns a text of the user interface. Like the methods below, it returns the id if there is no text. */
  getLanguageById(id: string): string {
    return textOf(this._languageCfg, id);
  }

  /** Returns the name or description of an item, a task or other content. */
  getConfigById(id: string): string {
    return textOf(this._configure, id);
  }

  /** Returns a line of a story. */
  getScriptById(id: string): string {
    return textOf(this._script, id);
  }
}

/**
 * Returns the text in the stored language. Right after a change of language the table only holds texts of the previous one, which are then
 * shown until the new ones have loaded.
 */
function textOf(texts: Texts, id: string): string {
  const row: Readonly<Record<string, string | undefined>> | undefined = texts[id];
  return row ? row[storedLanguage() ?? ''] || row.en_US || Object.values(row).at(-1) || id : id;
}
