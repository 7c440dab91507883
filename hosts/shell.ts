import { acceptsLogin, after, outcomeOf, type Script, type VideoOutcome } from './script';
import { ScriptedStore } from './store';

type Answer = (value: unknown) => void;
/** Methods that return their answer, and methods that pass it to a callback later. */
type Direct = Readonly<Record<string, (argument: unknown) => unknown>>;
type Later = Readonly<Record<string, (answer: Answer, argument: unknown) => void>>;
type OrderFields = readonly [goodsId: string, order: string, catalogue: string, prices: Readonly<Record<string, number>>];

const videoAnswers: Partial<Record<VideoOutcome, number>> = { watched: 1, 'closed early': 0, none: -1 };

/** Creates the runtime of a native shell, with its store and a list of all calls of the game. */
export function scriptedShell(system: 'android' | 'ios', script: Script, store = new ScriptedStore(script)) {
  const calls: [method: string, argument?: unknown][] = [];
  const { width, height, notch } = script.screen ?? { width: 413, height: 895, notch: 44 };
  const at = (value: unknown) => (answer: Answer) => after(script, () => answer(value));
  const account = (kind: string) => `${kind}-${script.player}`;
  const logIn = (yes: () => unknown, no: unknown) => (answer: Answer) => after(script, () => answer(acceptsLogin(script) ? yes() : no));
  const playVideo = async (answer: Answer): Promise<void> => {
    const value = videoAnswers[await outcomeOf(script.video, 'watched')];
    if (value !== undefined) at(value)(answer);
  };
  const device = ['stand-in', '', system, script.language ?? 'en', 'page', 'ad-id', 'ad-id', 'DE', '', ''];
  const screen = [notch, 0, 0, 0, width, height].map(String);
  let signedIn = false;
  const signIn = (): number => {
    signedIn = true;
    return 1;
  };

  const common = (ending: string): Later => ({
    [`LoadFbRewardVideo${ending}`]: (answer) => void playVideo(answer),
    recordAD: (answer) => after(script, () => answer(['12.5', 'network', 'slot', 'rewarded', 'USD'])),
    [`getSystem${ending}`]: at(device),
    [`getSafeArea${ending}`]: at(screen),
    [`getClipboardData${ending}`]: at(''),
    openReview: at(true),
  });

  // Android

  let told: Answer | undefined;
  const androidDirect: Direct = {
    GetDeviceID: () => account('device'),
    getLanguage: () => script.language ?? 'en',
    IsFaceBookLogged: () => signedIn,
    GetFaceBookUserId: () => account('facebook'),
    GetFaceBookUserName: () => script.player,
    AFGetAppsFlyerId: () => 'attribution',
    CostGoods: (token) => store.consume(String(token)),
    BuyGoods: (fields) => {
      const [goodsId, order, , prices] = fields as OrderFields;
      void store.buy(goodsId, order, prices[goodsId] ?? 0, (bought) => {
        const { token = '', cents = 0 } = bought ?? {};
        told?.(
          bought ? [`{"product":"${goodsId}"}`, 'signature', cents / 100, 'EUR', order, `store-${order}`, token] : ['', '', '', '', order],
        );
      });
    },
  };
  const androidLater: Later = {
    ...common(''),
    LoginFaceBook: logIn(signIn, -1),
    IsGooglePlayLogged: at(false),
    GetGooglePlayUserId: at(account('googleplay')),
    LoginGoolePlay: logIn(() => account('googleplay'), ''),
    showInterstitialAd: at(1),
    BuyCallBack: (answer) => {
      told = answer;
    },
    CostGoodsSucc: at(1),
    checkRemedy: (answer) => after(script, () => answer(store.undelivered.map(({ order, token }) => ({ order, token })))),
    getSkuDetailsMap: (answer, catalogue) =>
      after(script, () => answer(idsOf(catalogue).map((id) => `${id}:${store.priceOf(priceIn(id))}`))),
  };

  // iOS

  const iosDirect: Direct = {
    'getLanguage:': () => script.language ?? 'en-US',
    'isFaceBookLogged:': () => signedIn,
    'GetFaceBookUserId:': () => account('facebook'),
  };
  const iosLater: Later = {
    ...common(':'),
    'ShowRewardVideo:': (answer) => void playVideo(answer),
    'getUUIDByKeyChain:': at(account('device')),
    'GetUUID:': at(account('device')),
    'AppleLogin:': logIn(() => account('apple'), ''),
    'isFaceBookLogged:': (answer) => after(script, () => answer(signedIn)),
    'GetFaceBookUserId:': at(account('facebook')),
    LoginFaceBook: logIn(() => signIn() && account('facebook'), -1),
    'UserName:': at(script.player),
    showInterstitial: at(1),
    'showInterstitialAd:': at(1),
    'BuyGoods:': (answer, fields) => {
      const [goodsId, order, , prices] = fields as OrderFields;
      void store.buy(goodsId, order, prices[goodsId] ?? 0, (bought) => answer(bought ? `receipt ${bought.token},1` : 'cancelled,0'));
    },
    'CostGoods:': (answer, fields) => {
      store.consume((fields as string[])[1] ?? '');
      at(1)(answer);
    },
    'GetGoodsList:': (answer, catalogue) =>
      after(script, () =>
        answer(
          idsOf(catalogue)
            .map((id) => `${id};${store.priceOf(priceIn(id))}`)
            .join('|'),
        ),
      ),
    'InitTab:': at(1),
    'AntiAddiction:': (answer) => after(script, () => answer(script.playTime ?? '1_')),
    'GetTabToken:': at('play-time'),
  };

  const [direct, later] = system === 'android' ? [androidDirect, androidLater] : [iosDirect, iosLater];
  const runtime = {
    classOf: () => ({
      call(method: string, argument?: unknown): unknown {
        calls.push([method, argument]);
        return direct[method]?.(argument);
      },
      callWithBack(answer: Answer, method: string, argument?: unknown): void {
        calls.push([method, argument]);
        later[method]?.(answer, argument);
      },
    }),
    openWebView: (url: string): void => void globalThis.open?.(url),
  };
  return { runtime, store, calls };
}

function idsOf(catalogue: unknown): string[] {
  return String(catalogue).split(',').filter(Boolean);
}

/** Returns a price in cents that is made from the id. Native stores have prices of their own. */
function priceIn(goodsId: string): number {
  return (Number(goodsId) % 9) * 100 + 99;
}
