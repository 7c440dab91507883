import { UI_WardrobeDetailPanel } from '@views/Wardrobe';
import { EnumRedTip } from '../../core/enums';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import type { ClothRow } from '../../core/tables/item_config';
import type { CompRed } from '../../ui/cells/comp_red';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { WardrobeManager } from '../wardrobe_manager';
import type { btn_parts, comp_clothSelect } from './buttons';
import { Doll } from './doll';
import { backgroundRack, ClothRack, effectRack, type Piece, type Rack, type SceneryRack } from './racks';

const tabTexts = [
  'lang_partHair',
  'lang_partHeaddress',
  'lang_partJewelry',
  'lang_partClothes',
  'lang_partShoes',
  'lang_partEffect',
  'lang_partBackground',
];

/** Dressing room. Eileen wears the clothes that the player tries on. Once they are saved, she wears them on all screens. */
export class WardrobeDetailPanel extends UI_WardrobeDetailPanel {
  private doll!: Doll;
  private racks!: readonly Rack[];
  private effects!: SceneryRack;
  private backgrounds!: SceneryRack;
  /** Rack whose pieces are listed. */
  private rack: Rack | undefined;
  private pieces: readonly Piece[] = [];

  override init(): void {
    const clothes = Array.from({ length: WardrobeManager.num_parts }, (_, tab) => new ClothRack(tab));
    this.doll = new Doll(this.m_comp_model);
    this.effects = effectRack();
    this.backgrounds = backgroundRack();
    this.racks = [...clothes, this.effects, this.backgrounds];
    this.m_list_btn.itemRenderer = (index, tab: btn_parts) => this.onRenderTab(index, tab);
    this.m_list_cloth.itemRenderer = (index, cell: comp_clothSelect) => this.onRenderPiece(index, cell);
    this.m_list_btn.on('clickItem', this, this.onTabClick);
    this.m_list_cloth.on('clickItem', this, this.onPieceClick);
    this.m_btn_clothmall.getChild<CompRed>('comp_red')?.setData([EnumRedTip.WardrobeClothMall]);
    this.m_btn_clothmall.on('click', this, () => features.clothMall?.openClothmallUI());
    this.m_btn_save.on('click', this, this.onSave);
    this.m_btn_reset.on('click', this, this.onReset);
    this.m_btn_close.on('click', this, () => this.close());
    this.m_mask_click.on('click', this, () => this.doll.act());
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_WARDROBE_BTN, this, this.updateTabs);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.onSecond);
  }

  override setData(): void {
    const { ins } = WardrobeManager;
    ins.resetTempCloth(ins.getCurrentCloth());
    this.effects.reset();
    this.showBackground();
    void this.doll.enter().then(() => this.doll.updateEffect(this.effects.chosen));
    this.closeRack();
    this.updateTabs();
    showLanguage(this.m_btn_save.m_ctrl_lang);
    this.m_btn_save.m_lang_save.text = LangManager.ins.getTextById('lang_save');
    this.m_btn_clothmall.title = LangManager.ins.getTextById('lang_clothBtnTitle');
    this.m_btn_clothmall.visible = Global.openPurchase() && features.clothMall !== undefined;
    features.clothMall?.checkWardrobeClothMallRed();
  }

  /** Opens the mall at the first visit since the game started. */
  override onOpen(): void {
    const { ins } = WardrobeManager;
    if (ins.m_firstOpen || features.guide?.IsInGuide) return;
    ins.m_firstOpen = true;
    features.clothMall?.openClothmallUI();
  }

  override clearData(): void {
    this.doll.leave();
    this.closeRack();
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_loader_bg);
  }

  private updateTabs(): void {
    this.m_list_btn.numItems = this.racks.length;
  }

  private onRenderTab(index: number, tab: btn_parts): void {
    tab.m_title1.text = LangManager.ins.getTextById(tabTexts[index]!);
    tab.setNew(this.racks[index]!.hasNew());
  }

  private onRenderPiece(index: number, cell: comp_clothSelect): void {
    const piece = this.pieces[index]!;
    cell.setData(piece);
    cell.setNew(this.rack!.isNew(piece));
    cell.on('press', this.doll, this.doll.prepare, [piece.id]);
  }

  private onTabClick(tab: btn_parts, index: number): void {
    const rack = this.racks[index]!;
    tab.setNew(false);
    // New pieces are only listed when the tab is next opened from another one.
    if (rack === this.rack) return;
    this.rack = rack;
    this.pieces = rack.open();
    this.m_ctrl_state.selectedIndex = 1;
    this.m_txt_num.text = `${this.pieces.length}/${rack.total}`;
    this.m_list_cloth.scroller?.scrollTo(0, 0);
    this.m_list_cloth.numItems = this.pieces.length;
    this.m_lang_noItemTips.text = LangManager.ins.getTextById('lang_noItemTips');
    this.m_lang_noItemTips.visible = !this.pieces.length;
    this.markTriedOn();
  }

  private onPieceClick(cell: comp_clothSelect, index: number): void {
    const { rack } = this;
    const piece = this.pieces[index]!;
    if (!rack) return;
    const isOn = rack.tap(piece);
    cell.setNew(rack.isNew(piece));
    this.markTriedOn();
    if (rack === this.backgrounds) this.showBackground();
    else if (rack === this.effects) this.doll.updateEffect(this.effects.chosen);
    else if (isOn) this.doll.wear(piece.id);
    else this.doll.takeOff(piece.id);
    if (isOn) SoundManager.ins.playSound('twinkle');
  }

  private markTriedOn(): void {
    this.m_list_cloth.clearSelection();
    for (const [index, piece] of this.pieces.entries()) if (this.rack?.isTriedOn(piece)) this.m_list_cloth.select(index);
  }

  private showBackground(): void {
    this.m_loader_bg.url = WardrobeManager.ins.getBgRescoureUrlById(this.backgrounds.chosen);
  }

  private closeRack(): void {
    this.rack = undefined;
    this.pieces = [];
    this.m_ctrl_state.selectedIndex = 0;
    this.m_list_btn.clearSelection();
  }

  /** Saves the outfit, which Eileen then also wears on the map and in scenes. */
  private onSave(): void {
    const { ins } = WardrobeManager;
    EventManager.ins.emit(EventType.MODEL_UNDRESSCLOTH_ALL);
    ins.removeAllCurrentCloth();
    for (const row of Object.values<ClothRow>(ins.getTempCloth())) ins.setCurrentCloth(row);
    EventManager.ins.emit(EventType.MODEL_DRESSCLOTH);
    this.closeRack();
    this.backgrounds.save();
    this.effects.save();
    this.doll.shine();
    SoundManager.ins.playSound('getreward');
  }

  private onReset(): void {
    const { ins } = WardrobeManager;
    ins.resetTempCloth(ins.getCurrentCloth());
    this.backgrounds.reset();
    this.effects.reset();
    this.showBackground();
    this.doll.dress();
    this.doll.updateEffect(this.effects.chosen);
    this.markTriedOn();
  }

  private onSecond(): void {
    this.doll.tick(this.rack !== undefined);
  }
}
