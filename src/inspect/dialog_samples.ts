import { EnumFlyIcon, EnumItemId } from '../core/enums';
import { LangManager } from '../core/lang_manager';
import { CommonManager } from '../items';
import { TipsManager } from '../ui/tips_manager';
import type { Sample } from './samples';

const { Gold, Diamond, Power, Star } = EnumItemId;
const coat = 801_001;

/** Data for the common dialogs, as the game uses them. */
export const dialogSamples: Readonly<Record<string, Sample>> = {
  CommonAlertPanel: {
    layer: 'alert',
    data: () => [null, null, 2, ...texts('lang_yes', 'lang_cancel', 'lang_loginerror', 'lang_loginerrornotice')],
  },
  CommonDiamondTipsPanel: {
    layer: 'alert',
    data: () => [1, ...texts('lang_refreshShop', 'lang_refreshShopTips', 'lang_refreshNow', 'lang_cancel'), null, null, [Diamond, 10]],
  },
  CommonpointPanel: {
    layer: 'alert',
    data: () => [null, null, 1, ...texts('lang_saveProgress', 'lang_close', 'lang_acWarning', 'lang_acSave', 'lang_prompting')],
  },
  AccountSuspendedPanel: { layer: 'alert', data: () => ['20260412-7'] },
  CommonAdTicketsUsePanel: { layer: 'tipView' },
  monthlyCardExplainPanel: { layer: 'tipView', data: () => ['lang_motnthlyExplainTitle', 'lang_monthlyExplainTips'] },
  BackTipsPanel: { layer: 'top1', data: () => [null, 'lang_prompting', 'lang_backTips1'] },
  CommonLoadingPanel: { layer: 'loadView', data: () => [null, false] },
  CommonTipsPanel: { layer: 'tipBroadcast', data: () => [0, ...texts('lang_tips23')] },
  CommonTips3Panel: { layer: 'tipBroadcast', data: () => [{ x: 250, y: 800 }, '1', `${texts('lang_gold')[0]}+100`] },
  CommonRewardPanel: { layer: 'tipView', data: rewards },
  CommonReward1Panel: { layer: 'tipView', data: rewards },
  CommonReward: { layer: 'tipBroadcast', data: () => [flights(), false] },
};

function texts(...ids: readonly string[]): string[] {
  return ids.map((id) => LangManager.ins.getTextById(id));
}

function rewards(): [id: number, count: number][] {
  return [
    [Power, 20],
    [Star, 3],
    [Diamond, 5],
    [Gold, 250],
    [coat, 1],
  ];
}

/** Returns flights of six coins and a gem, and grants the amounts that the counters will show. */
function flights(): object {
  CommonManager.ins.addCoinItem(Gold, 250, false);
  CommonManager.ins.addCoinItem(Diamond, 3, false);
  const fly = (icon: string, id: number, x: number, count: number): object =>
    TipsManager.ins.createFlyData(icon, { x, y: 800 }, id, null, count);
  return { [Gold]: fly(EnumFlyIcon.Gold, Gold, 300, 6), [Diamond]: fly(EnumFlyIcon.Diamond, Diamond, 500, 1) };
}
