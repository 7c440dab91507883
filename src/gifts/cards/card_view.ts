import type { UI_BagVipComp, UI_MonthlyCardComp } from '@views/Shop';
import { LangManager } from '../../core/lang_manager';
import { PanelManager } from '../../ui/panel_manager';
import type { MonthlyCardRewardComp } from './monthly_card_reward_comp';

type Rewards = readonly (readonly [item: number, count: number])[];
type View = UI_BagVipComp | UI_MonthlyCardComp;

/** Data for showing a card with daily rewards. */
export interface Card {
  title: string;
  now: Rewards;
  daily: Rewards;
  /** Total amounts of the main rewards, with their names. */
  totals: readonly (readonly [count: number, name: string])[];
  price: number;
  goodsId: number | string;
  /** Extra value in percent that the card advertises. */
  discount?: number;
  daysLeft: string;
  /** Whether today's reward can be claimed. */
  waits: boolean;
}

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** Sets up the buttons of a card. `rules` holds the ids of the texts that explain the card. */
export function prepareCard({ m_btn_buy, m_btn_claim, m_btn_explain }: View, rules: readonly [title: string, text: string]): void {
  m_btn_claim.setFirstScale(m_btn_claim.scaleX);
  m_btn_buy.setFirstScale(m_btn_buy.scaleX);
  m_btn_explain.on('click', m_btn_explain, () => PanelManager.ins.openPanel('tipView', 'monthlyCardExplainPanel', { panelData: rules }));
}

/** Fills in both sides of the card: the offer, and the reward for its owner. */
export function showCard(view: View, card: Card): void {
  view.m_lab_title.text = card.title;
  view.m_lang_monthlyGet2.text = text('lang_monthlyGet2');
  view.m_lang_monthlyGet1.text = text('lang_monthlyGet1');
  fill(view.m_list_now, card.now);
  fill(view.m_list_daily, card.daily);
  view.m_lang_totalGet.text = `${text('lang_totalGet')}:`;
  for (const [index, [count, name]] of card.totals.entries()) {
    const [number, words] = index ? [view.m_lab_total2, view.m_lab_totalName2] : [view.m_lab_total1, view.m_lab_totalName1];
    number.text = `x${count}`;
    words.text = name;
  }
  view.m_comp_tips.setTips();
  view.m_comp_hot.initText();
  view.m_comp_hot.setDiscount(card.discount && 100 + card.discount);
  view.m_btn_buy.m_lab_get.text = LangManager.ins.getPriceStr(card.price, card.goodsId);

  view.m_lang_monthlyTimeTips.text = text('lang_monthlyTimeTips');
  view.m_lab_days.text = card.daysLeft;
  view.m_lab_dailyTitle.text = text('lang_monthlyGet1');
  fill(view.m_list_claim, card.daily);
  view.m_btn_claim.title = text(card.waits ? 'lang_receive' : 'lang_received');
  view.m_btn_claim.enabled = card.waits;
}

function fill(list: View['m_list_now'], rewards: Rewards): void {
  list.itemRenderer = (index, cell: MonthlyCardRewardComp) => cell.setData(rewards[index]!);
  list.numItems = rewards.length;
}
