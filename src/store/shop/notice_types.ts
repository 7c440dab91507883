import { BpassManager } from '../../battle_pass';
import { BagManager } from '../../board_view/bag/bag_manager';
import { EnumNoticeType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { LuckyDrawManager } from '../../draw';
import { CoinManager } from '../../festivals';

/** More have no place on the notice board. */
const places = 3;

/** While nothing goes on: what comes next for everybody. */
export function nextEvent(): string {
  const { allBpassCfg, record } = BpassManager.ins;
  return LangManager.ins.getConfigById(allBpassCfg[record.nextBpassID ?? 1]?.name ?? '');
}

/** What goes on in these days, the most important first. */
export function noticeTypes(monthCardOpen: boolean): EnumNoticeType[] {
  const coinEvent = CoinManager.inst;
  // One that is over stays until its panel was left.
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
