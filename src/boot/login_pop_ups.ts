import { features } from '../core/features';
import { Global } from '../core/global';
import { type PanelId, PanelIdType, type PanelLayer, PanelLayerType } from '../core/ids';
import { LevelManager } from '../items';
import { SDKManager } from '../platform/sdk_manager';
import { PanelManager } from '../ui/panel_manager';
import { Server } from './server';

/** Runs when a pop-up is done with. */
type Next = () => void;

interface PopUp {
  key: string;
  due(): boolean | undefined;
  /** Shows it, and goes on once the player is done with it. */
  show(next: Next): void;
}

const { mid, top } = PanelLayerType;

/** Goes on when the panel closes. */
function whenClosed(layer: PanelLayer, id: PanelId, panelData?: readonly unknown[]): PopUp['show'] {
  return (next) => PanelManager.inst.openPanel(layer, id, { ...(panelData && { panelData }), onCloseHandler: next });
}

/** The panel itself decides when to go on, for instance after the rewards of a purchase. */
function byItself(layer: PanelLayer, id: PanelId): PopUp['show'] {
  return (next) => PanelManager.inst.openPanel(layer, id, { panelData: [next] });
}

/** What a player is shown after a start, one after another. What belongs to a feature that is not there is never due. */
const popUps: readonly PopUp[] = [
  { key: 'gpOrder', due: () => true, show: (next) => void SDKManager.ins.checkRemedy().then(next, next) },
  { key: 'gpServerOrder', due: () => features.nativePay !== undefined, show: showLostOrders },
  {
    key: PanelIdType.NoticePanel,
    due: () => (features.store?.getNoticeType() ?? []).length > 0,
    show: (next) => features.store?.openNoticeUI(next),
  },
  {
    key: PanelIdType.BagVipWeeklyPanel,
    due: () => Global.openPurchase() && features.bag?.getWeeklyCardDailyReward(),
    show: byItself(mid, PanelIdType.BagVipWeeklyPanel),
  },
  {
    key: PanelIdType.MonthlyCardGetPanel,
    due: () => features.store?.checkMonthlyCardDailyGet(),
    show: byItself(mid, PanelIdType.MonthlyCardGetPanel),
  },
  {
    key: PanelIdType.CoinEventPanel,
    due: () => {
      const event = features.coinEvent?.getEventData();
      return event && event.end <= (Server.curServerTime ?? 0) && !event.getBonus;
    },
    show: whenClosed(top, PanelIdType.CoinEventPanel),
  },
  {
    key: PanelIdType.NewbipackPanel,
    due: () => features.gifts?.checkNewbipackIsAlive(),
    show: byItself(top, PanelIdType.NewbipackPanel),
  },
  {
    key: PanelIdType.OrderPackPanel,
    due: () => features.newGifts?.checkHaveOrderPack(),
    show: byItself(top, PanelIdType.OrderPackPanel),
  },
  {
    key: PanelIdType.SignMainPanel,
    due: () => features.sign?.checkCanGetReward() && LevelManager.ins.level >= features.sign.signLimitLv,
    show: whenClosed(mid, PanelIdType.SignMainPanel),
  },
  {
    key: PanelIdType.PiggyBankPanel,
    due: () => features.piggyBank?.checkTimeout(),
    show: (next) => features.piggyBank?.openPiggyPanel(next),
  },
];

/** The keys of what was offered since this start. */
let _popWindow: string[] = [];

export function startPopWindow(): void {
  _popWindow = [];
  loginPopWindow();
}

/** Goes on with the first one that was not offered yet. A tutorial, or a story that has not begun, ends it until the next start. */
function loginPopWindow(): void {
  if (features.guide?.IsInGuide || !features.chapters?.checkMainScpirtFinish('1_1')) return;
  for (const { key, due, show } of popUps) {
    if (_popWindow.includes(key)) continue;
    _popWindow.push(key);
    if (!due()) continue;
    show(loginPopWindow);
    return;
  }
}

/** Paid for, but never delivered. */
async function showLostOrders(next: Next): Promise<void> {
  const orders = (await features.nativePay?.checkOrder().catch(() => null)) ?? [];
  if (orders.length) whenClosed(mid, PanelIdType.RestoreBuyPanel, [2, orders])(next);
  else next();
}
