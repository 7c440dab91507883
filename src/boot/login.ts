import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { openNativeUrl } from '../core/host';
import { PanelIdType } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { UserManager } from '../items';
import { answerWithin } from '../platform/patience';
import { SDKManager } from '../platform/sdk_manager';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { startGame } from './game_start';
import { apple, facebook, googlePlay, visitor } from './login_kinds';
import { loadPackageOf } from './panel_packages';
import { reportProgress } from './progress';
import { retry } from './retry';
import { saveKey } from './save_code';
import { Server } from './server';
import { isPage } from './server_clock';
import type { Status } from './server_session';

/** Seconds to wait for the system's sign-in window, which appears at the start without the player's request. */
const signInPatience = 60;

/** Functions that return the id of an account that is still signed in on the device, by login type. */
const silentLogins: Readonly<Record<number, () => Promise<unknown>>> = {
  [facebook]: () => SDKManager.ins.LoginFB(),
  [googlePlay]: () => SDKManager.ins.LoginGp(),
  [apple]: () => answerWithin(signInPatience, (answer) => void SDKManager.ins.LoginApple().then(answer)),
};

const loadMarks: Readonly<Record<Status, string>> = { 1: 'login_10041', [-1]: 'login_10042', [-2]: 'login_10043', [-3]: 'login_10044' };

/** Rules of the Chinese authority for online games. */
const rulesOfPlayTime = 'https://www.nppa.gov.cn/';

let loggingIn = false;

/** Logs the player in, loads the save and starts the game. Web pages start at once, without a server. */
export async function gameLogin(): Promise<void> {
  mark('login_10010');
  if (isPage()) {
    Server.register();
    await startGame();
  } else if (Global.foreignMarket()) await signIn();
  else await getOpenID();
}

function mark(step: string | undefined): void {
  if (step) features.operation?.setFreeStep(step);
}

/** Repeats a step until it returns a result. After each failure, shows an alert that the player can only confirm. */
async function retryWithAlert<Answer>(step: () => Promise<Answer | null | undefined | false>): Promise<Answer> {
  for (;;) {
    const answer = await step();
    if (answer) return answer;
    await alert('lang_loginerror', 'lang_loginerrornotice', 'lang_yes');
  }
}

async function succeeds(request: Promise<Status>): Promise<boolean> {
  return (await request) === 1;
}

/** Shows an alert, and returns whether its first button was pressed. Parameters that are not text ids are shown as they are. */
async function alert(message: string, title: string, yes: string, no?: string): Promise<boolean> {
  await retry(() => loadPackageOf(PanelIdType.CommonAlertPanel));
  const text = (id: string): string => LangManager.ins.getTextById(id);
  return new Promise((resolve) => {
    const answer = (value: boolean) => () => resolve(value);
    TipsManager.ins.showAlertTip(answer(true), answer(false), no ? 2 : 1, text(yes), no ? text(no) : '', text(message), text(title));
  });
}

// Shells for foreign markets

/** Uses the account of the last start if it is still signed in. Otherwise lets the player choose. */
async function signIn(): Promise<void> {
  EventManager.ins.addNotice(EventType.LOGIN_SUCC, loginSucc, loginSucc);
  await SDKManager.ins.getSystem();
  const kind = Global.ins.loginType ?? visitor;
  const id = await silentLogins[kind]?.();
  if (id) {
    mark('login_10040');
    EventManager.ins.emit(EventType.LOGIN_START_GAME, id, kind);
  } else EventManager.ins.emit(EventType.LOGIN, 0, 0, undefined, visitor);
}

/** Logs in with the chosen account. Does nothing while another login is running. During the game, loads the save of that account. */
async function loginSucc(kind: number, loginId: string): Promise<void> {
  if (loggingIn || !loginId) return;
  loggingIn = true;
  try {
    mark('login_10040');
    Server.curOpenId = loginId;
    Global.ins.SercretCode = saveKey(loginId);
    await getUserID(kind, loginId);
    await loginHw(loginId);
    getUserNameAndHead();
  } finally {
    loggingIn = false;
  }
  if (!Global.ins.loadComplete) await startGame();
}

async function getUserID(kind: number, loginId: string): Promise<void> {
  reportProgress(0, 0.45, 'lang_data', 5);
  const userId = await retryWithAlert(() => Server.getUserID(loginId, kind, kind === visitor ? undefined : loginId));
  reportProgress(0, 0.45, 'lang_data', 0);
  Server.openID = userId;
  Global.ins.hwUserId = userId;
  PanelManager.inst.openIDPanel();
}

async function loginHw(loginId: string): Promise<void> {
  reportProgress(0, 0.6, 'lang_data', 5);
  await retryWithAlert(async () => {
    const status = await getSave(() => Server.LoginHw(loginId));
    mark(loadMarks[status]);
    return status === 1;
  });
  reportProgress(0, 0.6, 'lang_data', 0);
  mark('login_10050');
}

// Mini-game hosts, and shells for China

async function getOpenID(): Promise<void> {
  await retryWithAlert(() => succeeds(Server.getServerOpenID()));
  await retryWithAlert(() => succeeds(getSave(() => Server.getServerData())));
  getUserNameAndHead();
  await checkPricacy();
}

/** Checks identity and play time if the shell for China requires that, and starts the game. */
async function checkPricacy(): Promise<void> {
  await Server.getCtrlDataFromServer();
  if (Global.ins.showPrivacy && (Global.ins.isIOS() || Global.ins.isAndroid())) await antiAddictionCheck();
  await startGame();
}

async function antiAddictionCheck(): Promise<void> {
  await SDKManager.ins.getSystem();
  SDKManager.ins.initUmeng();
  await retryWithAlert(async () => SDKManager.ins.initTabTab());
  await startAntiAddiction();
}

/** Resolves when the player is allowed to play. Otherwise the loading screen stays. */
async function startAntiAddiction(): Promise<void> {
  const [code, message = ''] = ((await SDKManager.ins.AntiAddiction(Server.openID ?? '')) ?? '').split('_');
  if (code === '1') return;
  if (code === '2' || code === '-1') {
    await alert(message, '健康游戏提示', '确定');
    if (code === '-1') await new Promise(() => {});
    return;
  }
  if (code !== '-2') await alert('lang_loginerror', 'lang_loginerrornotice', 'lang_yes');
  else if (!(await alert('未完成实名认证,无法进入游戏', '提示', '继续认证', '查看要求'))) {
    openNativeUrl(rulesOfPlayTime);
    await new Promise(() => {});
  }
  await startAntiAddiction();
}

// All builds

/** Loads the save, and switches to its language. */
async function getSave(load: () => Promise<Status>): Promise<Status> {
  const { language } = LangManager.ins;
  const status = await load();
  if (LangManager.ins.language !== language) {
    LangManager.ins.initLanguage();
    EventManager.ins.emit(EventType.CHANGE_LANGUAGE);
  }
  return status;
}

/** Loads the name in the background. */
function getUserNameAndHead(): void {
  reportProgress(0, 0.7, 'lang_data', 2);
  UserManager.ins.record.user_openID = Server.openID;
  // Loading the save may have cleared the host storage.
  Global.ins.loginType = Global.ins.curLoginType;
  void UserManager.ins.serverGetUserNamer().then((stored) => {
    const name = stored || SDKManager.ins.getUserName();
    if (typeof name === 'string') UserManager.ins.setUserName(name);
    EventManager.ins.emit(EventType.AUTH_NAME);
  });
}
