import { loadingTexts } from '@views/loading_texts';
import { settings } from '../toolkit/settings';
import { MDebug } from './debug';
import { EventManager } from './event_manager';
import { EventType } from './event_type';
import { features } from './features';
import { Global } from './global';
import { languageOfAndroid, languageOfIOS, storedLanguage, storeLanguage } from './language';
import { CentConfig } from './tables/cent_config';
import { LanguageConfig } from './tables/language_config';
import { TempData } from './temp_data';

/** The part of a text field that `autoTextFontW` needs. */
export interface FittedField {
  fontSize: number;
  readonly width: number;
}

const smallestFont = 10;

/** Provides all texts that the player reads, in the chosen language. */
export class LangManager {
  private static instance: LangManager | undefined;

  static get ins(): LangManager {
    LangManager.instance ??= new LangManager();
    return LangManager.instance;
  }

  get language(): string | undefined {
    return storedLanguage();
  }

  set language(code: string) {
    storeLanguage(code);
  }

  /** Applies the stored language, or the platform's default language if none is stored. */
  initLanguage(): void {
    const stored = this.language;
    const code = stored ?? Global.ins.cfg.lang;
    if (!stored) storeLanguage(code, true);
    TempData.ins.language = code;
    settings.font = 'quenzo, sans-serif';
  }

  /** Stores the language of the device. Does nothing outside native shells. */
  getLoacalLanguage(): void {
    const global = Global.ins;
    const told = features.shell?.getLanguage();
    if (told === undefined || !(global.isIOS() || global.isAndroid())) return;
    global.language = told;
    if (told) this.language = global.isIOS() ? languageOfIOS(told) : languageOfAndroid(told);
  }

  /** Stores the language that the player has chosen, and notifies screens so that they update their texts. */
  chooseLanguage(code: string): void {
    storeLanguage(code, true);
    EventManager.ins.emit(EventType.CHANGE_LANGUAGE);
  }

  getTextById(id: string, ...args: unknown[]): string {
    return this.replaceStr(LanguageConfig.ins.getLanguageById(id), args);
  }

  getConfigById(id: string, ...args: unknown[]): string {
    return this.replaceStr(LanguageConfig.ins.getConfigById(id), args);
  }

  getScriptById(id: string): string {
    return LanguageConfig.ins.getScriptById(id);
  }

  /** Replaces the first occurrence of {0}, {1} … with the arguments. */
  replaceStr(text: string | null | undefined, args: readonly unknown[]): string {
    return args.reduce<string>((filled, value, index) => filled.replace(`{${index}}`, () => String(value)), text ?? '');
  }

  /** Returns a text of the loading screen, which shows before any table has loaded. */
  getLoadingProgress(key: string): string | undefined {
    const texts: Readonly<Record<string, Readonly<Record<string, string>>>> = loadingTexts;
    return texts[key]?.[this.language ?? ''] ?? texts[key]?.en_US;
  }

  /** Returns the price of an offer: the text from the app store, else the one for the chosen language, else an amount in dollars. */
  getPriceStr(tier: number, goodsId: number | string): string {
    const price = CentConfig.ins.getPriceByDollar(tier, this.language ?? '');
    return this.storePrice(goodsId) || price || `$${tier / 100}`;
  }

  private storePrice(goodsId: number | string): string | undefined {
    const { shell } = features;
    if (!Global.foreignMarket() || !shell?.getPriceSuc) return undefined;
    const price = shell.goodsPrice[goodsId];
    if (!price) MDebug.error(`price error: ${goodsId}`);
    return price;
  }

  /** Shrinks the font until the text fits the width, but not below a readable size. */
  autoTextFontW(field: FittedField, size: number, width: number): void {
    field.fontSize = size;
    while (field.width > width && field.fontSize - 2 >= smallestFont) field.fontSize -= 2;
  }
}
