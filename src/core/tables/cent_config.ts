import { ConfigBase, res_assign } from '../config_base';
import type { LanguageCode } from '../language';

/** The text for a price in US cents in each language. English has none, because it shows the price in dollars. */
export type PriceRow = { readonly cent: number } & { readonly [Code in Exclude<LanguageCode, 'en_US'>]: string };

export class CentConfig extends ConfigBase {
  static get ins(): CentConfig {
    return CentConfig.instance();
  }

  @res_assign('config/cent') declare private _cfg: Readonly<Record<string, PriceRow>>;

  _init_(): void {}

  getPriceByDollar(tier: number | string, code: string): string | undefined {
    const row: Readonly<Record<string, string | number>> | undefined = this._cfg[tier];
    const text = row?.[code];
    return typeof text === 'string' ? text : undefined;
  }
}
