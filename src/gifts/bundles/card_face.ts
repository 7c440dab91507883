import type { UI_CommonSureBtn_5 } from '@views/Common';
import type { UI_ClockComp } from '@views/Gift';
import { EnumSaleTips } from '../../core/enums';
import { EventManager, stopListening, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import type { Loader, TextField, UIObject } from '../../toolkit';
import { showLanguage } from '../../ui/language_page';

interface HungCard {
  readonly m_lab_title: TextField;
  readonly m_lab_tips?: TextField;
  readonly m_btn_check: UI_CommonSureBtn_5;
  readonly m_comp_red: UIObject;
  readonly m_comp_clock?: UI_ClockComp;
}

/** An offer that is permanent or runs for weeks. */
export interface Offer {
  title(): string;
  isRed(): boolean;
  open(): void;
  /** Returns the formatted time until the offer or the purchased card ends, or undefined if there is no time limit at the moment. */
  timeLeft?(): string | undefined;
  /** Shows or hides the clock. */
  showClock?(runs: boolean): void;
}

const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);

/** Handles the common parts of all cards: title, red dot, button and remaining time. */
export class CardFace {
  constructor(
    private readonly card: HungCard,
    private readonly offer: Offer,
  ) {}

  show(): void {
    const { card, offer } = this;
    this.hide();
    card.m_lab_title.text = offer.title();
    if (card.m_lab_tips) card.m_lab_tips.text = text('lang_saleTips1', EnumSaleTips.monthly);
    showLanguage(card.m_btn_check.m_ctrl_lang);
    card.m_btn_check.title = text('lang_check');
    card.m_btn_check.on('click', this, this.onClick);
    EventManager.ins.addNotice(EventType.CHECK_BUNDLES_RED, this, this.update);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.update();
  }

  hide(): void {
    this.card.m_btn_check.off('click', this, this.onClick);
    stopListening(this);
  }

  private onClick(): void {
    this.offer.open();
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  private update(): void {
    this.card.m_comp_red.visible = this.offer.isRed();
    this.updateTime();
  }

  private updateTime(): void {
    const { card, offer } = this;
    const left = offer.timeLeft?.();
    offer.showClock?.(left !== undefined);
    if (card.m_comp_clock) card.m_comp_clock.m_txt_deadline.text = left ?? '';
  }
}

/** Shows the pictures of items in these loaders. */
export function showItems(pictures: readonly (readonly [place: Loader, item: number])[]): void {
  for (const [place, item] of pictures) void place.setUrl(ItemManager.inst.getItemUrlById(item));
}
