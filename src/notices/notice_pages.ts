import {
  UI_NoticeBpassComp,
  UI_NoticeBpassItemComp,
  UI_NoticeLabourComp,
  UI_NoticeLuckyDrawComp,
  UI_NoticeMonthComp,
  UI_NoticePiggyComp,
  UI_NoticeWeekComp,
} from '@views/Notice';
import { BpassManager, clothOf, furnitureOf } from '../battle_pass';
import { EnumItemId } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { LuckyDrawManager } from '../draw';
import { CoinManager } from '../festivals';
import { ItemManager } from '../items';
import type { List, Loader, TextField } from '../toolkit';

type Thing = readonly [id: number, count?: number];
type Pictures = readonly (readonly [Loader, number | undefined])[];

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
const [plain, shining] = [0, 4];

/** Sets the two lines of text and the label of the button. */
function write(
  page: { m_txt_tips1: TextField; m_txt_tips2: TextField; m_btn_get: { title: string } },
  first: string,
  second: string,
): void {
  page.m_txt_tips1.text = first;
  page.m_txt_tips2.text = second;
  page.m_btn_get.title = text('lang_receive');
}

/** Shows furniture as it looks in the house, and all other items with their icons. */
function show(pictures: Pictures): void {
  for (const [loader, id] of pictures) void loader.setUrl((id !== undefined && ItemManager.inst.getItemByID(id)?.getFurUrl()) || '');
}

function fill(list: List, things: readonly Thing[], isShining = true): void {
  list.itemRenderer = (index: number, cell: NoticeBpassItemComp) => cell.setData(things[index]!, isShining);
  list.numItems = things.length;
}

/** Shows the first two rewards in one list, and the others in the second one. */
function fillBoth(page: { m_list_reward1: List; m_list_reward2: List }, ids: readonly number[]): void {
  const things = ids.map((id): Thing => [id]);
  fill(page.m_list_reward1, things.slice(0, 2));
  fill(page.m_list_reward2, things.slice(2));
}

export class NoticeBpassItemComp extends UI_NoticeBpassItemComp {
  override setData([id, count = 1]: Thing, isShining: boolean): void {
    this.m_com_item.setData(ItemManager.inst.getItemByID(id));
    this.m_com_item.setNum(count > 1 ? `x${count}` : '');
    this.m_comp_bg.m_ctrl_type.selectedIndex = isShining ? shining : plain;
  }
}

export class NoticeBpassComp extends UI_NoticeBpassComp {
  override init(): void {
    show([
      [this.m_loader_icon1, 700435],
      [this.m_loader_icon2, 700432],
      [this.m_loader_icon3, 700472],
      [this.m_loader_icon4, 700505],
      [this.m_loader_icon5, 700505],
    ]);
  }

  override setData(): void {
    const { bpassCfg, record, season } = BpassManager.ins;
    const id = record.bpassID ?? 0;
    write(this, text('lang_bpassTips1'), text('lang_bpassTips2'));
    fill(
      this.m_list_reward1,
      [furnitureOf(id), clothOf(id)].flatMap((item): Thing[] => (item ? [[item]] : [])),
    );
    fill(this.m_list_reward2, season?.extra ?? [], false);
    this.m_loader_model.m_loader_model.url = bpassCfg ? Global.ins.getHandbookPath(String(bpassCfg.suit_ID)) : '';
  }
}

/** Fills the page of a monthly or weekly card: piles of gems, and the other rewards of the card. */
function showCard(page: UI_NoticeMonthComp | UI_NoticeWeekComp, amounts: readonly [number, number], frame: number | undefined): void {
  show([
    [page.m_loader_gem1, 100105],
    [page.m_loader_gem2, 100104],
    [page.m_loader_gem3, 100103],
    [page.m_loader_gem4, 100104],
    [page.m_loader_frame, frame],
  ]);
  page.m_txt_gemNum.text = `x${amounts[0]}`;
  page.m_txt_adNum.text = `x${amounts[1]}`;
  page.m_txt_gem.text = text('lang_daimond');
  page.m_btn_get1.title = text('lang_receive');
}

export class NoticeMonthComp extends UI_NoticeMonthComp {
  override setData(): void {
    const { store } = features;
    const all = new Map(store?.getMonthCardAllGet() ?? []);
    showCard(this, [all.get(EnumItemId.Diamond) ?? 0, all.get(EnumItemId.AdTickets) ?? 0], store?.monthlyCfg.head);
    this.m_txt_ad.text = text('lang_adCardTitle');
    this.m_txt_frame.text = text('lang_frame');
    write(this, text('lang_monthlyTips1'), text('lang_monthlyTips2'));
  }
}

const moreSlots = 600004;

export class NoticeWeekComp extends UI_NoticeWeekComp {
  override setData(): void {
    const [first, second] = features.bag?.getWeeklyAllReward() ?? [];
    showCard(this, [first?.[1] ?? 0, second?.[1] ?? 0], moreSlots);
    show([[this.m_loader_power1, 100305]]);
    this.m_txt_ad.text = text('lang_power');
    this.m_txt_frame.text = text('lang_bagVip');
    write(this, text('lang_weeklyTips1'), text('lang_weeklyTips2'));
  }
}

const festivalThings: Readonly<Record<string, (page: NoticeLabourComp) => Pictures>> = {
  duanwu: (it) => [
    [it.m_loaderDuanwu1, 700443],
    [it.m_loaderDuanwu2, 700442],
    [it.m_loaderDuanwu3, 700444],
  ],
  love: (it) => [[it.m_loaderDuanwu2, 700494]],
  moon: (it) => [
    [it.m_loaderMoon1, 700497],
    [it.m_loaderMoon2, 700542],
  ],
  halloween: (it) => [
    [it.m_loader_halloween1, 700555],
    [it.m_loader_halloween2, 700557],
  ],
};
/** Festivals whose pages show the gold of the board. */
const golden = ['christmas', 'spring', 'labour'];

export class NoticeLabourComp extends UI_NoticeLabourComp {
  override setData(): void {
    const coin = CoinManager.inst;
    const tag = coin.getEventTag();
    const [first = '', second = ''] = coin.getNoticeDes();
    write(this, first, second);
    fillBoth(this, coin.getNoticeItem().map(Number));
    this.m_loader_icon.url = Global.ins.getHandbookPath(String(coin.getSuit()));
    for (const loader of [this.m_loaderDuanwu1, this.m_loaderDuanwu2, this.m_loaderDuanwu3]) loader.url = '';
    show(festivalThings[tag]?.(this) ?? []);
    [this.m_loader1, this.m_loader2, this.m_loader3].forEach((loader, index) => {
      const item = golden.includes(tag) ? ItemManager.inst.getItemByID([100203, 100206, 100202][index]!) : undefined;
      void loader.setUrl(item?.url3 ?? '');
    });
  }
}

/** Furniture beside the singer of each pool. */
const poolThings: Readonly<Record<number, readonly [number?, number?, number?]>> = {
  1: [700434, 700407],
  2: [700437, 700407],
  4: [700482],
  5: [undefined, undefined, 700527],
  6: [700516],
};

export class NoticeLuckyDrawComp extends UI_NoticeLuckyDrawComp {
  override setData(): void {
    const draw = LuckyDrawManager.ins;
    const things = poolThings[draw.curCardPoolID ?? 0] ?? [];
    write(this, text('lang_noticeDrawTips'), text('lang_noticeDrawTips1'));
    fillBoth(
      this,
      draw.noticeShowCardPoolReward.map(({ data }) => data.id),
    );
    this.m_loader_icon.url = draw.getCurCardPoolModelPic();
    show([this.m_loader_icon0, this.m_loader_icon1, this.m_loader_icon2].map((loader, index) => [loader, things[index]]));
  }
}

export class NoticePiggyComp extends UI_NoticePiggyComp {
  override setData(): void {
    write(this, text('lang_noticePiggy1'), text('lang_noticePiggy2'));
  }
}
