import { features } from '../core/features';
import { Global } from '../core/global';
import { type PanelId, PanelIdType, type PanelLayer, PanelLayerType } from '../core/ids';
import { LevelManager } from '../items';
import { SDKManager } from '../platform/sdk_manager';
import { PanelManager } from '../ui/panel_manager';
import { Server } from './server';

/** Continues with the next pop-up. */
type Next = () => void;

interface PopUp {
  key: string;
  due(): boolean | undefined;
  /** Shows the pop-up, and calls `next` when the player has finished with it. */
  show(next: Next): void;
}

const { mid, top } = PanelLayerType;

/** Opens the panel, and continues when it closes. */
function whenClosed(layer: PanelLayer, id: PanelId, panelData?: readonly unknown[]): PopUp['show'] {
  return (next) => PanelManager.inst.openPanel(layer, id, { ...(panelData && { panelData }), onCloseHandler: next });
}

/** Opens the panel and lets it decide when to continue, for instance after the rewards of a purchase. */
function byItself(layer: PanelLayer, id: PanelId): PopUp['show'] {
  return (next) => PanelManager.inst.openPanel(layer, id, { panelData: [next] });
}

/** Pop-ups after a start, in the order in which they appear. Those of missing features are never due. */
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

/** Keys of the pop-ups that were already checked since this start. */
let _popWindow: string[] = [];

export function startPopWindow(): void {
  _popWindow = [];
  loginPopWindow();
}

/** Shows the next pop-up that is due. Shows no more until the next start if a tutorial is running or the first story has not been seen. */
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

/** Shows purchases that were paid for but never delivered. */
async function showLostOrders(next: Next): Promise<void> {
  const orders = (await features.nativePay?.checkOrder().catch(() => null)) ?? [];
  if (orders.length) whenClosed(mid, PanelIdType.RestoreBuyPanel, [2, orders])(next);
  else next();
}
