import { UI_LoginAccountPanel } from '@views/Common';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { SDKManager } from '../../platform/sdk_manager';
import { inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { bind } from './binding';

const [login, binding] = [1, 2];
const [facebook, googlePlay, apple] = [2, 3, 4];

type Ask = () => Promise<unknown> | undefined;

interface Account {
  kind: number;
  /** Functions that return the id of the account. An account that is already logged in on the device comes first, then the login window. */
  asks: readonly Ask[];
}

const fb = (mode: number): Account => ({
  kind: facebook,
  asks: mode === login ? [() => SDKManager.ins.FBLogin()] : [() => SDKManager.ins.LoginFB(), () => SDKManager.ins.FBLogin()],
});
const device = (): Account =>
  Global.ins.isIOS()
    ? { kind: apple, asks: [() => SDKManager.ins.LoginApple()] }
    : { kind: googlePlay, asks: [() => SDKManager.ins.LoginGp(), () => features.shell?.GPLogin?.()] };

/** Logs the player in with an account of another platform, or links the game to one. */
export class LoginAccountPanel extends inSafeArea(UI_LoginAccountPanel) {
  private mode: number = login;
  private asking = false;

  override init(): void {
    this.m_ctrl_platform.selectedIndex = Global.ins.platformType;
    this.m_btn_fb.on('click', this, () => this.choose(fb(this.mode), Global.ins.bindMsg?.facebook));
    this.m_btn_gp.on('click', this, () => this.choose(device(), Global.ins.bindMsg?.googleplay));
    this.m_btn_close.on('click', this, () => this.close());
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.initText);
  }

  override setData(mode: number): void {
    this.mode = mode;
  }

  override onOpen(): void {
    this.asking = false;
    this.initText();
  }

  private initText(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_lab_title.text = text('lang_account');
    this.m_lab_tips.text = text('lang_loginPrompting');
    this.m_lab_fb.text = text('lang_facebook');
    this.m_lab_gp.text = text(Global.ins.isIOS() ? 'lang_apple' : 'lang_googleplay');
  }

  /** `known` is the account of this kind that the game is already linked to. */
  private async choose({ kind, asks }: Account, known: unknown): Promise<void> {
    const isBinding = this.mode === binding;
    if (this.asking || (isBinding && known) || !(Global.ins.isIOS() || Global.ins.isAndroid())) return;
    this.asking = true;
    PanelManager.ins.showLoading();
    let identity: unknown;
    for (const ask of asks) identity ||= await ask();
    PanelManager.ins.hideLoading();
    this.asking = false;
    if (!identity) {
      if (isBinding) TipsManager.ins.showBuoyancyTips('lang_loginerror');
    } else if (isBinding) {
      await bind(String(identity), kind);
      this.close();
    } else {
      Global.ins.loginType = kind;
      EventManager.ins.emit(EventType.LOGIN_SUCC, kind, identity);
      this.close();
    }
  }
}
