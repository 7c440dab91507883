import { UI_HandbookDetailsPanel } from '@views/Handbook';
import { EnumFlyIcon, EnumItemId } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Point } from '../../core/geometry';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { CommonManager, ItemManager } from '../../items';
import { AnimationManager } from '../../ui/animation_manager';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { HandbookManager } from '../handbook_manager';
import type { HandbookDetailItem } from './handbook_detail_item';

const perRow = 4;
/** Position of the tip about all rewards, relative to the corner of the list. */
const [tipX, tipY] = [250, 100];

/** Lists the items of a series. Each item pays once after it was found. */
export class HandbookDetailsPanel extends UI_HandbookDetailsPanel {
  private m_items: readonly number[] = [];

  override init(): void {
    this.m_list_item.itemRenderer = (index, cell: HandbookDetailItem) => {
      cell.setData(this.m_items[index]!);
      cell.setArrow((index + 1) % perRow > 0 && index + 1 < this.m_items.length);
    };
    this.m_list_item.on('clickItem', this, this.onItemClick);
    this.m_btn_receiveAll.on('click', this, this.onReceiveAll);
    this.leaveOnTap(this.m_btn_back, () => this.close());
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_HANDBOOK_RECEIVEALL, this, this.refresh);
  }

  override setData(chain: number): void {
    this.m_items = HandbookManager.ins.getItemsByChain(chain);
    this.m_list_item.scroller?.scrollTo(0, 0);
    this.refresh();
    showLanguage(this.m_ctrl_lang);
    this.m_lang_chain.text = LangManager.ins.getConfigById(`chain_${chain}`);
    this.m_lang_collect.text = LangManager.ins.getTextById('lang_collect');
    this.m_btn_receiveAll.m_lang_goNow.text = LangManager.ins.getTextById('lang_all');
    this.m_btn_back.title = LangManager.ins.getTextById('lang_return');
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_img_bg);
  }

  private refresh(): void {
    this.m_list_item.numItems = this.m_items.length;
    this.m_btn_receiveAll.visible = this.waiting().length > 0;
  }

  private waiting(): HandbookDetailItem[] {
    const cells = this.m_list_item.children as HandbookDetailItem[];
    return cells.filter(({ id }) => ItemManager.inst.getItemStateById(id) === 1);
  }

  private onItemClick(cell: HandbookDetailItem): void {
    const state = ItemManager.inst.getItemStateById(cell.id);
    if (state === 1) this.claim([cell], cell.localToGlobal(0, 0), cell);
    else if (state) {
      SoundManager.ins.playSound('click');
      PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [cell.id] });
    }
  }

  private onReceiveAll(): void {
    this.claim(this.waiting(), this.m_list_item.localToGlobal(tipX, tipY), this.m_list_item.getItem(0));
  }

  /** Claims rewards, which all fly off at the same time. One tip shows their sum, and only the reward of `ringing` makes a sound. */
  private claim(cells: readonly HandbookDetailItem[], tip: Point, ringing: HandbookDetailItem | undefined): void {
    const totals = new Map<number, number>();
    for (const cell of cells) {
      for (const [currency, amount] of HandbookManager.ins.claimItem(cell.id)) {
        flyToBar(cell.localToGlobal(0, 0), currency, amount, cell === ringing);
        totals.set(currency, (totals.get(currency) ?? 0) + amount);
      }
    }
    if (!totals.size) return;
    SoundManager.ins.playSound(totals.has(EnumItemId.Diamond) ? 'gem' : 'gold');
    for (const [currency, amount] of totals) HandbookManager.ins.afterGetItemReward(String(currency), tip, amount);
  }
}

function flyToBar(from: Point, currency: number, amount: number, withSound: boolean): void {
  const common = CommonManager.ins;
  const isGold = currency === EnumItemId.Gold;
  const end = isGold ? common.getGoldPosition() : common.getDiamondPosition();
  if (!end) return;
  const gained = common.getCoinItemNumById(currency) - common.getBeforeTranNum(currency);
  const icon = isGold ? EnumFlyIcon.Gold : EnumFlyIcon.Diamond;
  AnimationManager.ins.playGetCoinTween(from, end, icon, isGold ? Math.ceil(amount / 5) : amount, currency, gained, withSound, false);
}
