import { UI_LoadingPanel } from '@views/Loading';
import { loadingHints } from '@views/loading_hints';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { PanelIdType, PanelLayerType, UIPkgNameType } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import type { LanguageCode } from '../core/language';
import { Shuffle } from '../core/random';
import { SaleStoreConfig } from '../core/tables/sale_store_config';
import { timers, tweens } from '../engine/clock';
import { SDKManager } from '../platform/sdk_manager';
import { packages } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { deviceCopy } from './device_copy';
import { leaveGame } from './leave_game';
import { apple, facebook, googlePlay, visitor } from './login_kinds';
import { Server } from './server';
import { isPage } from './server_clock';
import { loadTexts } from './texts';

const loginPage = 0;
const progressPage = 1;

const hintTime = 3000;

/** First screen of the game. Shows the progress of the start and, in the shells for foreign markets, a choice of accounts. */
export class LoadingPanel extends UI_LoadingPanel {
  private _loginType = visitor;
  private _otherID: string | undefined;
  private _curIndex = 0;
  private hints: string[] = [];

  override init(): void {
    const foreign = Global.foreignMarket() || isPage();
    this.m_ctrl_platform.selectedIndex = Global.ins.isIOS() ? 1 : 0;
    this.m_comp_tips.visible = !foreign;
    this.m_loader_logo.url = packages.urlOf(UIPkgNameType.Loading, foreign ? 'logo_foreign' : 'logo');
    this.m_btn_fix.visible = packages.urlOf(UIPkgNameType.Loading, PanelIdType.FixUserPanel) !== '';
  }

  override addEvents(): void {
    const { ins } = EventManager;
    ins.addNotice(EventType.LOADING_PROGRESS_UPDATE, this, this.onUpdatePro);
    ins.addNotice(EventType.LOGIN, this, this.updateType);
    ins.addNotice(EventType.LOGIN_SUCC, this, this.loginSucc);
    ins.addNotice(EventType.LOGIN_START_GAME, this, this.updateTypeAndStartGame);
    for (const [button, action] of this.actions()) button.on('click', this, action);
  }

  override removeEvents(): void {
    for (const [button, action] of this.actions()) button.off('click', this, action);
  }

  override onOpen(): void {
    this.updateType(progressPage);
    this.hints = Shuffle([...(loadingHints[LangManager.ins.language as LanguageCode] ?? loadingHints.en_US)]);
    this.showHint();
    timers.loop(hintTime, this, this.showHint);
  }

  override onClose(): void {
    tweens.clear(this.m_total_slider_loading);
    timers.clear(this, this.showHint);
    const { limitDiscount } = features;
    if (limitDiscount) limitDiscount.m_loginTime = (Server.curServerTime ?? 0) + SaleStoreConfig.ins.getLoginCd() * 1000;
  }

  override onResize(): void {
    this.setSize(Global.ins.stageSize.width, Global.ins.stageSize.height);
    super.onResize();
  }

  private actions() {
    return [
      [this.m_btn_gp, this.loginGp],
      [this.m_btn_facebook, this.loginFb],
      [this.m_btn_visitor, this.onVisitorLogin],
      [this.m_btn_startGame, this.onStartGame],
      [this.m_btn_fix, this.onFix],
    ] as const;
  }

  private showHint(): void {
    this.m_lab_tips.text = this.hints[this._curIndex] ?? '';
    this._curIndex = (this._curIndex + 1) % this.hints.length;
  }

  /** Moves the progress bar. `whole` is the progress of the whole start, from 0 to 1. Values above 1 fill the bar immediately. */
  private onUpdatePro(_stage: number, whole: number, text: string, seconds = 0.2): void {
    const bar = this.m_total_slider_loading;
    const aim = Math.min(whole, 1) * 100;
    const show = (value: number): void => {
      bar.value = value;
      this.m_lab_progress.text = `${text}(${Math.floor(value + 1e-6)}%)`;
    };
    tweens.clear(bar);
    if (whole > 1 || seconds === 0 || bar.value >= aim) show(aim);
    else {
      show(bar.value);
      tweens.value(bar, bar.value, aim, seconds * 1000, show);
    }
  }

  // Accounts

  /** Switches between login and progress. With an `id`, `loginTypePage` can show a button that confirms this known account. */
  private updateType(page: number, loginTypePage = 0, id?: string, type = visitor): void {
    this._loginType = type;
    this._otherID = id;
    this.m_ctrl_type.selectedIndex = page;
    this.m_ctrl_loginType.selectedIndex = id ? loginTypePage : 0;
    if (page !== loginPage) return;
    const say = (key: string): string => LangManager.ins.getTextById(key);
    this.m_btn_visitor.title = say('lang_startGame');
    this.m_btn_startGame.title = say('lang_startGame');
    this.m_btn_facebook.title = say('lang_facebook');
    this.m_btn_gp.title = say(Global.ins.isIOS() ? 'lang_apple' : 'lang_googleplay');
  }

  private loginSucc(_type: number, id: string): void {
    this.updateType(progressPage, 1, id, this._loginType);
  }

  private updateTypeAndStartGame(id: string, type: number): void {
    this._otherID = id;
    this._loginType = type;
    this.onStartGame();
  }

  private onStartGame(): void {
    if (!(Global.ins.isIOS() || Global.ins.isAndroid()) || !this._otherID) return;
    this.announce(this._loginType, this._otherID);
    this.updateType(progressPage, 1, this._otherID, this._loginType);
  }

  /** Logs in with the id of the device instead of an account. */
  private async onVisitorLogin(): Promise<void> {
    const id = Global.ins.isIOS() ? await SDKManager.ins.getUUID() : features.shell?.getDeviceID?.();
    if (!id) return;
    this.announce(visitor, id);
    this.updateType(progressPage);
  }

  private async loginGp(): Promise<void> {
    const iOS = Global.ins.isIOS();
    const id = iOS ? await SDKManager.ins.LoginApple() : (await SDKManager.ins.LoginGp()) || (await features.shell?.GPLogin?.());
    PanelManager.inst.hideLoading();
    this.announce(iOS ? apple : googlePlay, id);
  }

  private async loginFb(): Promise<void> {
    this.announce(facebook, await SDKManager.ins.FBLogin());
  }

  /** Announces the chosen login. Without an id the player can choose again. */
  private announce(type: number, id: unknown): void {
    if (!id) return;
    Global.ins.loginType = type;
    EventManager.ins.emit(EventType.LOGIN_SUCC, type, id);
  }

  /** Restarts the game with the server's save instead of the copy on the device. If the server has none, the copy is kept. */
  private async onFix(): Promise<void> {
    const repair = (): void => {
      Server.stopLoops();
      deviceCopy.givenUp = true;
      leaveGame();
    };
    // The player may tap the button before the texts are loaded.
    if (!(await loadTexts())) return;
    const words = ['lang_yes', 'lang_cancel', 'lang_repairTips', 'lang_repairTitle'].map((key) => LangManager.ins.getTextById(key));
    PanelManager.inst.openPanel(PanelLayerType.alert, PanelIdType.FixUserPanel, { panelData: [repair, null, ...words] });
  }
}
