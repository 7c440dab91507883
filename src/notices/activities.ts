import { BpassManager } from '../battle_pass';
import { EnumNoticeType } from '../core/enums';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { LuckyDrawManager } from '../draw';
import { CoinManager } from '../festivals';

interface Activity {
  name(): string;
  open(): void;
}

const text = (id: string): string => LangManager.ins.getTextById(id);

const festival: Activity = { name: () => CoinManager.inst.getEventName(), open: () => CoinManager.inst.openEventPanel() };

const others: Readonly<Partial<Record<EnumNoticeType, Activity>>> = {
  [EnumNoticeType.bpass]: {
    name: () => LangManager.ins.getConfigById(BpassManager.ins.bpassCfg?.name ?? ''),
    open: () => BpassManager.ins.openBpassMain(null, 'top'),
  },
  [EnumNoticeType.monthCard]: { name: () => text('lang_monthlyTitle'), open: () => features.store?.openMonthCardUI() },
  [EnumNoticeType.weekly]: { name: () => text('lang_weekActivity'), open: () => features.bag?.openWeekly() },
  [EnumNoticeType.piggy]: { name: () => text('lang_piggy'), open: () => features.piggyBank?.openPiggyPanel() },
  [EnumNoticeType.luckyDraw]: {
    name: () => LuckyDrawManager.ins.getCurCardPoolName(),
    open: () => LuckyDrawManager.ins.openLucyDrawUI(),
  },
  [EnumNoticeType.notice]: { name: () => text('lang_notice'), open: () => {} },
};

/** Returns the activity that a notice is about. All festivals share one. */
export function activityOf(type: EnumNoticeType): Activity {
  return others[type] ?? festival;
}
