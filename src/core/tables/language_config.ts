import { ConfigBase, res_assign } from '../config_base';
import { type LanguageCode, storedLanguage } from '../language';

/** A text in every language; what a translation lacks is said in English. */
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

  /** A text of the interface. An id without a text is shown itself, here and below. */
  getLanguageById(id: string): string {
    return textOf(this._languageCfg, id);
  }

  /** The name or description of a thing. */
  getConfigById(id: string): string {
    return textOf(this._configure, id);
  }

  /** A line of a story. */
  getScriptById(id: string): string {
    return textOf(this._script, id);
  }
}

/** Just after another choice of language the table still holds only the last one's texts, and so those are shown a moment longer. */
function textOf(texts: Texts, id: string): string {
  const row: Readonly<Record<string, string | undefined>> | undefined = texts[id];
  return row ? row[storedLanguage() ?? ''] || row.en_US || Object.values(row).at(-1) || id : id;
}
