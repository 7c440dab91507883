import { LocalStorage } from './local_storage';

/** The languages of the game, in the order in which the settings list them. The codes are columns of the text tables. */
export const languageCodes = ['zh_CN', 'th_TH', 'zh_TW', 'zh_HK', 'en_US', 'de_De', 'fr_FR', 'it_CH', 'pt_PT', 'es_ES'] as const;
export type LanguageCode = (typeof languageCodes)[number];

/** Name of each language in that language. */
export const languageNames: Readonly<Record<LanguageCode, string>> = {
  zh_CN: '简体中文',
  th_TH: 'ภาษาไทย',
  zh_TW: '繁體中文(台灣)',
  zh_HK: '繁體中文(香港)',
  en_US: 'English',
  de_De: 'Deutsch',
  fr_FR: 'français',
  it_CH: 'italiano',
  pt_PT: 'Português',
  es_ES: 'español',
};

const key = 'language';

/** Returns the language that was stored for the player. It is part of the save. */
export function storedLanguage(): string | undefined {
  return LocalStorage.getItem<string>(key);
}

/** Returns the language in which texts are shown: the stored one, or English if the game doesn't support it. */
export function spokenLanguage(): LanguageCode {
  const choice = storedLanguage();
  return languageCodes.find((code) => code === choice) ?? 'en_US';
}

export function storeLanguage(code: string, force = false): void {
  LocalStorage.setItem(key, code, force);
}

const fromShort: Readonly<Record<string, LanguageCode>> = {
  th: 'th_TH',
  en: 'en_US',
  fr: 'fr_FR',
  pt: 'pt_PT',
  de: 'de_De',
  es: 'es_ES',
  it: 'it_CH',
};

/** Returns the game's language for a language tag of an iOS device, such as "zh-Hans-CN". */
export function languageOfIOS(tag: string): LanguageCode {
  if (tag === 'zh-Hans-CN') return 'zh_CN';
  const short = tag.split('-')[0] ?? '';
  return short === 'zh' ? 'zh_TW' : (fromShort[short] ?? 'en_US');
}

/** Returns the game's language for a language code of an Android device, such as "cn_tw". */
export function languageOfAndroid(code: string): LanguageCode {
  const chinese = { zh: 'zh_CN', cn_tw: 'zh_TW', cn_hk: 'zh_HK' } as const;
  return (chinese as Partial<Record<string, LanguageCode>>)[code] ?? fromShort[code] ?? 'en_US';
}
