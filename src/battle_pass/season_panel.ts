import { UI_BpassNewBuyPanel, type UI_BpassNewExplainItemComp, UI_BpassNewToGoPanel } from '@views/BpassNew';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { ItemManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import { onWholeStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { BpassManager } from './bpass_manager';
import { outfitOf } from './season_looks';

type Action = () => void;

/** Furniture beside Eileen, the same in all seasons. */
const [rabbit, flower] = [700432, 700505];
/** Text and amount that describe each of the extra rewards, in their order. */
const uses = [
  ['lang_upPower', 20],
  ['lang_upBag', 2],
  ['lang_getnow', undefined],
] as const;

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** Shows the season's name, Eileen in the season's clothes, and the extra rewards. Both panels use this. */
function showSeason(panel: UI_BpassNewBuyPanel | UI_BpassNewToGoPanel): void {
  const { season, record } = BpassManager.ins;
  const id = record.bpassID ?? 1;
  showLanguage(panel.m_ctrl_lang);
  panel.m_ctrl_type.selectedIndex = id - 1;
  panel.m_comp_behind.setData(id);
  panel.m_comp_front.setData(id);
  panel.m_lab_name.text = LangManager.ins.getConfigById(season?.row.name ?? '');
  panel.m_lab_themeTips.text = text('lang_themeTitle');
  panel.m_list_reward.itemRenderer = (index: number, cell: UI_BpassNewExplainItemComp) => {
    const [item, count] = season!.extra[index]!;
    const [use, amount] = uses[index] ?? [];
    cell.m_com_item.setData(ItemManager.inst.getItemByID(item));
    cell.m_lab_num.text = count > 1 ? `x${count}` : '';
    cell.m_lab_name.text = use ? text(use, amount) : '';
  };
  panel.m_list_reward.numItems = season?.extra.length ?? 0;
  void panel.m_comp_model.addLeadModel(outfitOf(id));
  void panel.m_loader_rabbit.setUrl(ItemManager.inst.getItemByID(rabbit)?.getFurUrl() ?? '');
  void panel.m_loader_flower.setUrl(ItemManager.inst.getItemByID(flower)?.getFurUrl() ?? '');
}

/** Announces a season, and leads to its rewards. */
export class BpassNewToGoPanel extends onWholeStage(UI_BpassNewToGoPanel) {
  /** Close handler of the caller. If the player goes on to the rewards, it runs when those are closed. */
  private closed: Action | undefined;

  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_btn_go.on('click', this, () => {
      const { closed } = this;
      this.closed = undefined;
      this.close();
      BpassManager.ins.goToBpassMain(closed ?? null);
    });
  }

  override setData(closed?: Action | null): void {
    this.closed = closed ?? undefined;
  }

  override onOpen(): void {
    showSeason(this);
    this.m_btn_go.title = text('lang_goNow');
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    this.m_comp_model.delRole();
    this.closed?.();
    this.closed = undefined;
  }
}

/** Sells the golden rewards. */
export class BpassNewBuyPanel extends onWholeStage(UI_BpassNewBuyPanel) {
  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_btn_buy.setFirstScale(1.3);
    this.m_btn_buy.on('click', this, this.buy);
  }

  override onOpen(): void {
    const { price = 0, goodsID = '' } = BpassManager.ins.bpassCfg ?? {};
    showSeason(this);
    this.m_lab_tips.text = text('lang_bpassBuyTips1');
    this.m_lab_tips1.text = text('lang_bpassBuyTips2');
    this.m_btn_buy.title = LangManager.ins.getPriceStr(price, goodsID);
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    this.m_comp_model.delRole();
  }

  private async buy(): Promise<void> {
    if (!(await BpassManager.ins.buyCurBpass())) return;
    this.close();
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
    EventManager.ins.emit(EventType.BPASS_BUY_SUC);
  }
}
