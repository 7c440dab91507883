import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { type PackageKey, type PanelId, UIPkgNameType, UIPkgUrlType } from '../core/ids';
import { PanelInfo } from './panel_info';
import { PanelManager } from './panel_manager';
import { type Binder, PanelPackage } from './panel_package';
import { TipsManager } from './tips_manager';

/** Every panel of the game, by its package. */
const panels: Partial<Record<PackageKey, readonly PanelId[]>> = {
  Common: [
    'GMPanel',
    'CommonReward',
    'CommonAlertPanel',
    'CommonCoinPanel',
    'CommonStarTipsPanel',
    'CommonDiamondTipsPanel',
    'CommonRechargePanel',
    'CommonRewardPanel',
    'CommonTipsPanel',
    'CommonTips3Panel',
    'CommonTransitionPanel',
    'TransitPanel',
    'InstallTipsPanel',
    'CommonLoadingPanel',
    'CommonFuncOpenPanel',
    'CommonSignPanel',
    'CommonpointPanel',
    'CommonNoticePanel',
    'CommonAdTicketsUsePanel',
    'LoginAccountPanel',
    'monthlyCardExplainPanel',
    'RestoreBuyPanel',
    'CoinEventInfoPanel',
    'CommonReward1Panel',
    'CommonClothmallRewardPanel',
    'AccountSuspendedPanel',
    'CommonSubTipsPanel',
    'CommonReward2',
    'BackTipsPanel',
  ],
  Main: ['SynthesisDetailsPanel', 'LevelPanel', 'LvUpPanel', 'ClothBoxDetailsPanel'],
  Loading: ['LoadingPanel', 'FixUserPanel', 'CommonIDPanel', 'DelUserPanel', 'HeadFrameHomePanel', 'LangPanel'],
  Home: ['MenuPanel'],
  Compose: ['ComposePanel', 'ComposeBag', 'LampPanel', 'DoubleCoinPanel', 'SellTipsPanel', 'BuyBagVipPanel'],
  Task: ['TaskPanel', 'NoChapterPanel', 'OpenChapterPanel', 'ChapterRewardPanel', 'NewChapterPanel', 'TaskDetailsPanel'],
  Shop: ['ShopPanel', 'MonthlyCardGetPanel', 'MonthlyCardBuyPanel', 'BagVipWeeklyPanel'],
  SideTask: ['SideTaskPanel', 'LimitTaskPanel'],
  Wardrobe: ['WardrobeDetailPanel'],
  Guide: ['GuidePanel', 'WeakGuidePanel'],
  Gift: [
    'RespackPanel',
    'NewbipackPanel',
    'freegiftPanel',
    'EquityCenterPanel',
    'RedeemPanel',
    'LimitDiscountPanel',
    'OrderPackPanel',
    'AdTicketsPackPanel',
    'BundlesPanel',
    'DiscountBubblePanel',
  ],
  Handbook: ['HandbookPanel', 'HandbookDetailsPanel', 'HandbookRoleDetailsPanel', 'HandbookClothDetailsPanel'],
  Mail: ['MailPanel', 'MailBoxPanel'],
  DailyTask: ['DailyTaskPanel'],
  BpassNew: ['BpassNewMainPanel', 'BpassNewExplainPanel', 'BpassNewToGoPanel', 'BpassNewBuyPanel'],
  Sign: ['SignShowMorePanel', 'SignMainPanel'],
  Subsidiary: ['SubsidiaryEventPanel', 'SubsidiaryRewardPanel'],
  Grow: ['GrowMainPanel'],
  Notice: ['NoticePanel'],
  ClothMall: ['ClothMallPanel', 'ClothMallDetailsPanel'],
  CoinEvent: ['CoinEventPanel'],
  PiggyBank: ['PiggyBankPanel', 'PiggyTipsPanel'],
  DailyAndWeekTask: ['VideoTaskPanel'],
  LuckyDraw: ['LuckyDrawPanel', 'LuckyDrawPreviewPanel', 'LuckyDrawRewardPanel'],
};

/** The binders of all packages that somebody has laid out, each fetched when it is needed. */
const binders = import.meta.glob<Record<string, Binder>>('../../generated/views/binders/*.ts');

/** Tells the panel manager of every panel. Answers when the components of the common package have their classes. */
export async function registerPanels(): Promise<void> {
  MDebug.log('注册面板信息');
  const common = packageOf('Common');
  for (const [key, ids] of Object.entries(panels) as [PackageKey, readonly PanelId[]][]) {
    // The first screens stand alone; all others use what the common package has.
    const pkg = key === 'Common' ? common : packageOf(key, key === 'Loading' ? undefined : common);
    for (const id of ids) PanelManager.ins.setPanelInfoByInfo(new PanelInfo(pkg, id));
  }
  features.panels = PanelManager.ins;
  features.tips = TipsManager.ins;
  await common.bind();
}

function packageOf(key: PackageKey, base?: PanelPackage): PanelPackage {
  const name = UIPkgNameType[key];
  const fetch = binders[`../../generated/views/binders/${key}.ts`];
  const fetchBinder = fetch && (async () => (await fetch())[`${name}Binder`]!);
  return new PanelPackage(UIPkgUrlType[key], name, fetchBinder, base);
}
