import { BpassManager } from '../../battle_pass';
import { BagManager } from '../../board_view/bag/bag_manager';
import { EnumNoticeType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { LuckyDrawManager } from '../../draw';
import { CoinManager } from '../../festivals';

/** Maximum number of notices on the notice board. */
const places = 3;

/** Returns the name of the next season, which is announced while there are no notices. */
export function nextEvent(): string {
  const { allBpassCfg, record } = BpassManager.ins;
  return LangManager.ins.getConfigById(allBpassCfg[record.nextBpassID ?? 1]?.name ?? '');
}

/** Returns the notices for current events and offers, the most important first. */
export function noticeTypes(monthCardOpen: boolean): EnumNoticeType[] {
  const coinEvent = CoinManager.inst;
  // A festival that is over stays current until the player closes its panel.
  const festival = coinEvent.inCoinEvent() && coinEvent.getCd() > 0 ? coinEvent.getNoticeType() : undefined;
  const { bpass, luckyDraw, weekly, monthCard, piggy, notice } = EnumNoticeType;
  const going: readonly (readonly [type: EnumNoticeType, isOn: boolean | undefined])[] = [
    [luckyDraw, LuckyDrawManager.ins.checkLuckyDrawOpen()],
    [bpass, BpassManager.ins.checkBpassOpen()],
    [weekly, BagManager.inst.checkWeekCardOpen()],
    [monthCard, monthCardOpen],
    [piggy, features.piggyBank?.inEvent()],
    [notice, Global.foreignMarket()],
  ];
  return [...(festival ? [festival] : []), ...going.flatMap(([type, isOn]) => (isOn ? [type] : []))].slice(0, places);
}
