import { UI_HandbookClothItem, UI_HandbookItem, UI_HandbookRoleItem, UI_ItemButton } from '@views/Handbook';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { tweens } from '../../engine/clock';
import { ItemManager } from '../../items';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { loopWhile } from '../../ui/loop_while';
import { PanelManager } from '../../ui/panel_manager';
import { HandbookManager } from '../handbook_manager';

/** Button that opens a part of the book. */
export class ItemButton extends UI_ItemButton {
  updateLang(key: string): void {
    const text = LangManager.ins.getTextById(key);
    this.m_title1.text = text;
    this.m_title2.text = text;
  }

  showRed(show: boolean): void {
    this.m_ctrl_red.selectedIndex = Number(show);
  }
}

const [begun, full, unknown] = [0, 1, 2];

/** Series, shown by the last of its items that was found. */
export class HandbookItem extends UI_HandbookItem {
  override init(): void {
    this.on('press', this, () => tweens.to<HandbookItem>(this, { scaleX: 1.1, scaleY: 1.1 }, 150));
    for (const end of ['release', 'leave']) this.on(end, AnimationManager.ins, AnimationManager.ins.onMouseOut1, [this]);
  }

  override setData(chain: number): void {
    const [found, all, last] = HandbookManager.ins.getChainUnlock(chain);
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(last)?.url ?? '');
    this.m_txt_bar1.text = `${found}/${all}`;
    this.m_txt_bar2.text = `${found}/${all}`;
    this.m_img_bar.fillAmount = all ? found / all : 0;
    this.m_ctrl_full.selectedIndex = found === 0 ? unknown : found === all ? full : begun;
    this.m_lang_chain.text = LangManager.ins.getConfigById(`chain_${chain}`);
    showLanguage(this.m_ctrl_lang);
    const isRed = HandbookManager.ins.getChainReward(chain).length > 0;
    this.m_ctrl_red.selectedIndex = Number(isRed);
    loopWhile(isRed, this.m_com_red.getTransition('t0'));
  }
}

/** Character. A character whom the player hasn't met is shown as a shape without a name. */
export class HandbookRoleItem extends UI_HandbookRoleItem {
  private role = '';

  override init(): void {
    this.on('click', this, () => PanelManager.ins.openPanel('top', 'HandbookRoleDetailsPanel', { panelData: [this.role] }, true));
  }

  override setData(role: string): void {
    this.role = role;
    const book = HandbookManager.ins;
    const isMet = book.checkRoleUnlock(role);
    this.m_loader_icon.url = Global.ins.getHandbookPath(role);
    this.m_ctrl_unlock.selectedIndex = isMet ? 0 : 1;
    this.m_ctrl_red.selectedIndex = Number(isMet && book.checkRoleRed(role));
    this.m_lang_name.text = isMet ? LangManager.ins.getConfigById(book.getRole(role)?.name ?? '') : '???';
  }
}

/** Suit, shown faintly until it is complete. */
export class HandbookClothItem extends UI_HandbookClothItem {
  private suit = 0;

  override init(): void {
    this.on('click', this, () => PanelManager.ins.openPanel('top', 'HandbookClothDetailsPanel', { panelData: [this.suit, 0] }));
  }

  override setData(suit: number): void {
    this.suit = suit;
    const book = HandbookManager.ins;
    const isComplete = book.getSuitUnlock(suit);
    this.m_loader_icon.url = Global.ins.getHandbookPath(String(suit));
    this.m_loader_icon.alpha = isComplete ? 1 : 0.5;
    this.m_ctrl_state.selectedIndex = Number(isComplete);
    this.m_txt_progress.text = `${book.getSuitItemUnlockProgress(suit)}/${book.getSuitArrayById(suit).length}`;
    this.m_lang_name.text = LangManager.ins.getConfigById(book.getSuitById(suit)?.name ?? '');
    this.m_ctrl_red.selectedIndex = Number(book.checkSuitRed(suit));
    showLanguage(this.m_ctrl_lang);
  }
}
