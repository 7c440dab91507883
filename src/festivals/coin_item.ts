import { UI_CoinItem } from '@views/CoinEvent';
import { HandbookManager } from '../collection';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import type { FestivalLevelRow } from '../core/tables/coin_config';
import { CommonManager, CurrencyAddSource, ItemManager, payReward } from '../items';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { CoinManager } from './coin_manager';

const [waits, ready, taken, missed, next] = [0, 1, 2, 3, 4];

/** Level of a festival, with its reward. */
export class CoinItem extends UI_CoinItem {
  private row: FestivalLevelRow | undefined;
  private item = 0;

  override init(): void {
    this.m_btn_receive.on('click', this, this.onReceiveClick);
    this.m_btn_info.on('click', this, this.onInfoClick);
  }

  override setData(row: FestivalLevelRow): void {
    const coin = CoinManager.inst;
    this.row = row;
    const [id = 0, count = 0] = CommonManager.ins.objToArr(row.reward).at(-1) ?? [];
    const item = ItemManager.inst.getItemByID(id);
    this.item = id;
    showLanguage(this.m_cLang);
    this.m_cEvent.selectedPage = coin.getEventTag();
    this.m_btn_receive.title = LangManager.ins.getTextById('lang_receive');
    this.m_txt_num.text = count > 1 ? `x${count}` : '';
    this.m_lang_name.text = item ? LangManager.ins.getConfigById(item.name) : '';
    void this.m_loader_icon.setUrl(item?.url ?? '');
    this.m_ctrl_arrow.selectedIndex = row.id === coin.levels.length ? 0 : 1;
    this.touchable = !coin.checkEventTimeout();
    this.updateState();
  }

  /** Turns the cell into a preview of the next reward, without buttons. */
  setNull(): void {
    this.m_ctrl_state.selectedIndex = next;
    this.m_ctrl_arrow.selectedIndex = 0;
    this.touchable = false;
  }

  private updateState(): void {
    const coin = CoinManager.inst;
    const level = this.row!.id;
    const isOver = coin.checkEventTimeout();
    if (!coin.isReached(level)) this.m_ctrl_state.selectedIndex = isOver ? missed : waits;
    else if (coin.getReceived(level)) this.m_ctrl_state.selectedIndex = taken;
    else this.m_ctrl_state.selectedIndex = isOver ? waits : ready;
  }

  private onReceiveClick(): void {
    const coin = CoinManager.inst;
    if (!this.row || !coin.isReached(this.row.id) || coin.getReceived(this.row.id)) return;
    coin.setReceived(this.row.id);
    payReward(CommonManager.ins.objToArr(this.row.reward), { source: CurrencyAddSource.coinEvent });
    this.updateState();
    EventManager.ins.emit(EventType.CHECK_COIN_EVENT_RED);
  }

  private async onInfoClick(): Promise<void> {
    const coin = CoinManager.inst;
    const table = ItemManager.inst.getItemByID(this.item)?.table;
    if (table === 'cloth') HandbookManager.ins.priviewCloth(this.item);
    else if (table === 'prop') PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.item] });
    else if (table === 'mapitem' && (await features.map?.priviewFurniture(this.item, () => coin.openEventPanel()))) coin.closeEventPanel();
  }
}
