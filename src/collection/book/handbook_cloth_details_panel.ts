import { UI_HandbookClothDetailsItem, UI_HandbookClothDetailsPanel } from '@views/Handbook';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import type { ClothRow } from '../../core/tables/item_config';
import { timers, tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { TipsManager } from '../../ui/tips_manager';
import { Figure, ModelManager, RoleManager, WardrobeManager } from '../../wardrobe';
import { HandbookManager } from '../handbook_manager';
import { goToSource } from './cloth_sources';

/** Milliseconds until the back button works, until Eileen fades in, of the fade, and of the celebration. */
const [guard, beforeFade, fade, celebration] = [1000, 300, 500, 2000];
/** Effect around Eileen when a suit is complete, and its height above her feet. */
const [wreath, middle] = ['huanzhuangtexiao', 430];
const bubbleBelow = 100;

/** A piece of the suit. */
export class HandbookClothDetailsItem extends UI_HandbookClothDetailsItem {
  override setData({ id, icon, name }: ClothRow): void {
    this.m_loader_icon.url = WardrobeManager.ins.getUrl(icon);
    this.title = LangManager.ins.getConfigById(name);
    this.m_ctrl_unlock.selectedIndex = HandbookManager.ins.getSuitItemUnlockById(id) ? 0 : 1;
    showLanguage(this.m_ctrl_lang);
  }
}

/** Shows Eileen in a whole suit. In the book, also shows the sources of missing pieces, and pays for a complete suit. */
export class HandbookClothDetailsPanel extends UI_HandbookClothDetailsPanel {
  private m_suitId = 0;
  private isPreview = false;
  private pieces: readonly ClothRow[] = [];
  private m_selectItem: ClothRow | undefined;
  private figure!: Figure;

  override init(): void {
    this.figure = new Figure(this.m_comp_model);
    this.m_list_item.itemRenderer = (index, cell: HandbookClothDetailsItem) => cell.setData(this.pieces[index]!);
    this.m_list_item.on('clickItem', this, this.onItemClick);
    this.m_loader_diamond.on('click', this, this.onRewardClick);
    this.m_comp_source.m_btn_go.on('click', this, this.onSourceClick);
    this.m_mask.on('click', this, this.hideSource);
    this.leaveOnTap(this.m_btn_back);
  }

  /** `from` is 0 in the book, and 1 for a preview. */
  override setData(suit: number, from = 0): void {
    const book = HandbookManager.ins;
    this.m_suitId = suit;
    this.isPreview = from === 1;
    this.pieces = book.getSuitArrayById(suit).flatMap((id) => WardrobeManager.ins.getClothById(Number(id)) ?? []);
    this.m_list_item.numItems = this.pieces.length;
    this.m_btn_back.touchable = false;
    timers.once(guard, this, () => {
      this.m_btn_back.touchable = true;
    });
    this.updateLang();
    const isRed = !this.isPreview && book.checkSuitRed(suit);
    this.m_cLimited.selectedIndex = WardrobeManager.ins.getLimited(suit) ? 1 : 0;
    this.m_ctrl_showGift.selectedIndex = !this.isPreview && book.getSuitUnlockState(suit) === 1 ? 1 : 0;
    this.m_ctrl_red.selectedIndex = Number(isRed);
    this.m_ctrl_showMc.selectedIndex = Number(isRed && book.checkMC(suit));
    void this.dress();
  }

  override onClose(): void {
    this.hideSource();
  }

  override clearData(): void {
    this.figure.leave();
    this.m_ctrl_showMc.selectedIndex = 0;
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_img_bg);
  }

  private async dress(): Promise<void> {
    const { pieces } = this;
    const model = await this.figure.enter(RoleManager.inst.getLeadingID());
    if (!model?.sk) return;
    void model.PlayAnimation(HandbookManager.ins.getSuitUnlock(this.m_suitId) ? 'action_idle' : 'impression_idle', true, -1);
    model.UnDressAll();
    for (const { id } of pieces) model.DressCloth(id);
    model.sk.alpha = 0;
    tweens.to<Skeleton>(model.sk, { alpha: 1 }, fade, { delay: beforeFade });
    if (this.m_ctrl_showMc.selectedIndex) timers.once(beforeFade, this, this.celebrate, [model.sk]);
  }

  /** Plays the effect for a complete suit. `checkMC` allows this once for each suit. */
  private celebrate(wearer: Skeleton): void {
    ModelManager.inst.createSk(Global.ins.getEffeectPath(wreath), (sk) => {
      if (wearer.destroyed) return sk.destroy();
      wearer.addChild(sk);
      sk.position.set(0, -middle);
      sk.play(wreath, { loop: false });
      timers.once(celebration, this, () => {
        sk.destroy();
        this.m_ctrl_showMc.selectedIndex = 0;
      });
    });
  }

  private updateLang(): void {
    const { m_comp_limited: badge, m_comp_source: source } = this;
    const book = HandbookManager.ins;
    const text = (id: string, ...args: unknown[]): string => LangManager.ins.getTextById(id, ...args);
    showLanguage(this.m_ctrl_lang, badge.m_cLang, source.m_cLang);
    badge.m_lang_limit.text = text('lang_limit');
    source.m_btn_go.title = text('lang_go');
    this.m_lang_title.text = LangManager.ins.getConfigById(book.getSuitById(this.m_suitId)?.name ?? '');
    const owned = book.getSuitItemUnlockProgress(this.m_suitId);
    this.m_lang_progres.text = text('lang_clothReward', owned, book.getSuitArrayById(this.m_suitId).length);
  }

  private onRewardClick(): void {
    const book = HandbookManager.ins;
    if (book.claimSuit(this.m_suitId)) {
      this.m_ctrl_showGift.selectedIndex = 0;
      this.m_ctrl_red.selectedIndex = 0;
    } else TipsManager.ins.showBuoyancyTips(book.getSuitUnlock(this.m_suitId) ? 'lang_rewardReceived' : 'lang_suitStillLock');
  }

  private onItemClick(cell: HandbookClothDetailsItem, index: number): void {
    const piece = this.pieces[index]!;
    if (this.isPreview) return;
    if (WardrobeManager.ins.checkClothUnlock(piece.id)) {
      this.hideSource();
      return;
    }
    this.m_selectItem = piece;
    const { m_comp_source: source } = this;
    source.m_lang_source.text = LangManager.ins.getConfigById(piece.unlock_condition);
    const corner = cell.localToGlobal();
    const { x, y } = this.globalToLocal(corner.x, corner.y);
    source.setPosition(x, y + bubbleBelow);
    this.m_ctrl_showSource.selectedIndex = 1;
  }

  private onSourceClick(): void {
    const { m_selectItem: piece } = this;
    if (piece) goToSource(piece.unlock_condition, { cloth: piece.id, suit: this.m_suitId });
  }

  private hideSource(): void {
    this.m_ctrl_showSource.selectedIndex = 0;
  }
}
