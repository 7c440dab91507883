import { UI_CommonFuncOpenPanel, UI_MenuExclusiveBtn, UI_MenuParkBtn, UI_MenuPiggyBtn } from '@views/Common';
import type { MButton } from '../core/component';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers, tweens } from '../engine/clock';
import type { Loader, UIObject } from '../toolkit';
import { fillStage } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { type Action, run } from '../ui/run';

const patience = 1200;
/** Pixels from the edge of the safe area to the buttons, as on the main screen. */
const belowTop = 301;

interface Landing {
  /** The button that appears when the picture flies to it. */
  button: UIObject;
  /** The part of the button to which the picture flies. */
  part: UIObject;
  scale: number;
}

/** Announces a newly opened feature. Its picture flies to the button that opens the feature. */
export class CommonFuncOpenPanel extends UI_CommonFuncOpenPanel {
  private handler: Action | undefined;
  private landing: Landing | undefined;

  override init(): void {
    this.m_bg.on('click', this, this.onClickBg);
  }

  override onResize(): void {
    fillStage(this);
    this.m_group_top.y = Global.ins.safeY + belowTop;
    const { m_img_glow: glow, m_loader_func: picture } = this;
    this.m_mc_show.setValue('label_pos', glow.x + (glow.width - picture.width) / 2, glow.y + (glow.height - picture.height) / 2);
  }

  override setData(icon: string, name: string, handler: Action, type: number): void {
    this.m_loader_func.url = icon;
    // The button of the elf's bottle needs data to show its fill level.
    (this.m_loader_func.component as MButton | undefined)?.setData();
    this.m_loader_func.setScale(1);
    this.m_lab_name.text = name;
    this.handler = handler;
    this.landing = this.landingOf(type);
  }

  override onOpen(): void {
    showLanguage(this.m_ctrl_lang);
    this.initText();
    // Gray like the button on the main screen, until the picture has arrived.
    this.m_btn_handbook.grayed = true;
    SoundManager.ins.playSound('newfunc');
    this.m_bg.touchable = false;
    this.m_mc_show.play(1, 0, () => {
      this.m_bg.touchable = true;
      timers.once(patience, this, this.onClickBg);
    });
  }

  override clearData(): void {
    tweens.clear(this.m_loader_func);
    this.m_btn_sub.clearData();
    for (const button of this.copies) button.alpha = 0;
    for (const slot of this.slots) slot.url = '';
    this.m_loader_func.alpha = 1;
    this.m_loader_func.url = '';
  }

  override onClose(): void {
    const { handler } = this;
    this.handler = undefined;
    run(handler);
  }

  private get copies(): UIObject[] {
    return [this.m_btn_compose, this.m_btn_cloth, this.m_btn_handbook, this.m_btn_daily, this.m_btn_sub, this.m_btn_social];
  }

  private get slots(): Loader[] {
    return [this.m_loader_btn1, this.m_loader_btn2, this.m_loader_btn3, this.m_loader_btn4, this.m_loader_btn5];
  }

  private initText(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_lang_openNewFunction.text = text('lang_openNewFunction');
    this.m_btn_compose.initText();
    showLanguage(this.m_btn_cloth.m_ctrl_lang);
    this.m_btn_cloth.m_lang_cloth.text = text('lang_cloth');
    this.m_btn_handbook.initText();
    this.m_btn_daily.initText();
    this.m_btn_sub.setData();
  }

  private onClickBg(): void {
    const { landing, m_loader_func: picture } = this;
    timers.clear(this, this.onClickBg);
    this.m_bg.touchable = false;
    if (landing) landing.button.alpha = 1;
    this.m_mc_hide.play(1, 0, () => {
      if (!landing) {
        this.close();
        return;
      }
      const { part, scale } = landing;
      const middle = part.localToGlobal(part.width / 2, part.height / 2);
      const { x, y } = this.globalToLocal(middle.x, middle.y);
      const aim = { x: x - (picture.width * scale) / 2, y: y - (picture.height * scale) / 2, scaleX: scale, scaleY: scale };
      tweens.to<Loader>(picture, aim, 800, {
        ease: 'quintInOut',
        onComplete: () => tweens.to<Loader>(picture, { alpha: 0 }, 200, { onComplete: () => this.close() }),
      });
    });
  }

  /** Returns the target of the picture. `type` is the number of the feature. */
  private landingOf(type: number): Landing | undefined {
    const copies: Readonly<Record<number, Landing>> = {
      0: { button: this.m_btn_compose, part: this.m_btn_compose, scale: 1 },
      1: { button: this.m_btn_cloth, part: this.m_btn_cloth.m_graph_cloth, scale: 1 },
      2: { button: this.m_btn_handbook, part: this.m_btn_handbook.m_graph_icon, scale: 0.85 },
      3: { button: this.m_btn_daily, part: this.m_btn_daily.m_icon, scale: 0.85 },
      4: { button: this.m_btn_sub, part: this.m_btn_sub, scale: 1 },
    };
    if (copies[type]) return copies[type];
    const [kind, address, scale] = (
      {
        5: ['exclusive', UI_MenuExclusiveBtn.URL, 0.95],
        6: ['park', UI_MenuParkBtn.URL, 0.9],
        8: ['piggy', UI_MenuPiggyBtn.URL, 1],
      } as const
    )[type as 5 | 6 | 8] ?? ['', '', 1];
    const slot = this.slots[(features.gifts?.getMenuLeftBtnInfo() ?? []).indexOf(kind)];
    if (!slot) return undefined;
    slot.url = address;
    (slot.component as MButton | undefined)?.setData();
    slot.alpha = 0;
    return { button: slot, part: slot, scale: scale * slot.scaleX };
  }
}
