import { UI_LevelPanel } from '@views/Main';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { type ItemData, ItemManager, LevelManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import type { CommonItemComp } from '../ui/cells/common_item_comp';
import { showLanguage } from '../ui/language_page';
import { ScreenBanner } from '../ui/screen_banner';
import { fitRow } from './reward_row';

/** Shows the player's level and the rewards for finishing it. */
export class LevelPanel extends UI_LevelPanel {
  private readonly banner = new ScreenBanner('LevelPanel');
  private _reward: readonly ItemData[] = [];

  override init(): void {
    this.m_list_item.itemRenderer = (index, cell: CommonItemComp) => this.onItemRender(index, cell);
    this.closeOnTap([this.m_bth_close, this.m_graph_bg]);
  }

  override setData(): void {
    const { gifts, grow } = features;
    const isOnOffer = LevelManager.ins.level >= (gifts?.exclusiveLevel ?? Number.POSITIVE_INFINITY);
    this.m_comp_grow.visible = isOnOffer && grow?.checkGrowAllGet() === false;
    if (isOnOffer) EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
    if (this.m_comp_grow.visible) this.m_comp_grow.setData();
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_lang_level.text = text('lang_level');
    this.m_lang_preview.text = text('lang_preview');
    this.m_btn_get.m_lang_receive.text = text('lang_receive');
    this.m_lab_tips.text = text('lang_levelUpNotice');
    this.showLevel();
    this.banner.begin();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    this.m_btn_get.visible = false;
  }

  override onClose(): void {
    this.banner.end();
  }

  /** Shows the bar, the number and the rewards. All belong to the finished level until the player has seen the level-up. */
  private showLevel(): void {
    const { exp, isLvUp, lvTranFristExp, nowLvBean, nowLvReward } = LevelManager.ins;
    LevelManager.ins.updateLvSlider(this.m_slider_lv);
    this.m_lab_exp.text = `${isLvUp ? lvTranFristExp : exp}/${nowLvBean?.exp ?? 0}`;
    this._reward = nowLvReward;
    this.m_list_item.numItems = this._reward.length;
    fitRow(this.m_list_item, 660);
  }

  private onItemRender(index: number, cell: CommonItemComp): void {
    const item = this._reward[index]!;
    cell.setData(item);
    cell.setNum(item.num > 1 ? String(item.num) : '');
    cell.setDetailsClick();
    cell.setName(ItemManager.inst.getNameByStr(item.name));
  }
}
