import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

const files: Record<string, object> = {
  'res/config/language.json': {
    lang_left: { id: 'lang_left', en_US: '{0} of {1} left', zh_CN: '剩{0}/{1}' },
    lang_new: { id: 'lang_new', en_US: 'New' },
    lang_twice: { id: 'lang_twice', en_US: '{0} and {0}' },
  },
  'res/config/cent.json': { 499: { cent: 499, zh_CN: '￥30', de_De: 'EUR6.5', th_TH: 'THB215' } },
};
vi.mock('../engine/loader', () => ({ loader: { get: (path: string) => files[path] } }));
vi.mock('@views/loading_texts', () => ({ loadingTexts: { lang_map: { zh_CN: '地图', en_US: 'Map' } } }));
vi.mock('../toolkit/settings', () => ({ settings: {} }));

async function start(runtime?: string, told?: string) {
  vi.stubGlobal('deployment', { runtime });
  const { pretend } = await import('./features_fixture');
  pretend({ shell: told === undefined ? undefined : shell(told) });
  const { LangManager } = await import('./lang_manager');
  return LangManager.ins;
}

const shell = (language: string) => ({
  getLanguage: () => language,
  getSystem: async () => undefined,
  getPriceSuc: true,
  goodsPrice: { 200101: '4,99 €' },
  openWebView: () => {},
});

beforeEach(() => {
  vi.resetModules();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => vi.unstubAllGlobals());

describe('texts', () => {
  test('fills in arguments and notifies screens after a change of language', async () => {
    const lang = await start();
    const { EventManager } = await import('./event_manager');
    const { EventType } = await import('./event_type');
    const heard: string[] = [];
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, {}, () => heard.push(lang.getTextById('lang_left', 3, 10)));
    lang.chooseLanguage('en_US');
    lang.chooseLanguage('zh_CN');
    expect(heard).toEqual(['3 of 10 left', '剩3/10']);
  });

  test('falls back to English, then to the id', async () => {
    const lang = await start();
    lang.language = 'fr_FR';
    expect(lang.getTextById('lang_new')).toBe('New');
    expect(lang.getTextById('lang_lost')).toBe('lang_lost');
    expect(lang.getLoadingProgress('lang_map')).toBe('Map');
    expect(lang.getTextById('lang_twice', '$&')).toBe('$& and {0}');
  });
});

describe('first start', () => {
  test.each([
    ['ios', 'zh-Hans-CN', 'zh_CN'],
    ['ios', 'zh-Hans-SG', 'zh_TW'],
    ['ios', 'pt-BR', 'pt_PT'],
    ['android', 'cn_hk', 'zh_HK'],
    ['android', 'sv', 'en_US'],
    ['android', '', 'zh_CN'],
  ])('on %s maps the device language "%s" to %s', async (runtime, told, expected) => {
    const lang = await start(runtime, told);
    lang.getLoacalLanguage();
    lang.initLanguage();
    expect(lang.language).toBe(expected);
  });
});

describe('prices', () => {
  test.each([
    ['zh_CN', 499, '￥30'],
    ['en_US', 499, '$4.99'],
    ['de_De', 499, 'EUR6.5'],
    ['th_TH', 499, 'THB215'],
    ['de_De', 1999, '$19.99'],
  ])('shows for %s a price of %i cents as %s', async (language, tier, expected) => {
    const lang = await start();
    lang.language = language;
    expect(lang.getPriceStr(tier, 200101)).toBe(expected);
  });

  test('prefers the price text of the app store', async () => {
    const lang = await start('android', 'de');
    lang.language = 'de_De';
    expect([lang.getPriceStr(499, 200101), lang.getPriceStr(499, 1)]).toEqual(['4,99 €', 'EUR6.5']);
  });
});

test('shrinks a font until the text fits, but not below a readable size', async () => {
  const lang = await start();
  const field = (letters: number) => ({
    fontSize: 0,
    get width() {
      return letters * this.fontSize;
    },
  });
  const [short, endless] = [field(5), field(1000)];
  lang.autoTextFontW(short, 40, 180);
  lang.autoTextFontW(endless, 40, 180);
  expect([short.fontSize, endless.fontSize]).toEqual([36, 10]);
});
