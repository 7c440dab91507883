import { features } from '../core/features';
import { Global } from '../core/global';
import { PanelIdType, PanelLayerType, UIPkgNameType } from '../core/ids';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import { CurrencyAddSource, ItemManager, UserManager } from '../items';
import { SDKManager } from '../platform/sdk_manager';
import { UserEventManager } from '../platform/user_event_manager';
import { packages } from '../toolkit';
import { PanelArgs } from '../ui/panel_args';
import { PanelManager } from '../ui/panel_manager';
import { startPopWindow } from './login_pop_ups';
import { loadPackageOf } from './panel_packages';
import { reportProgress } from './progress';
import { retry } from './retry';
import { Server } from './server';

declare module '../core/features' {
  interface Features {
    userEvents?: UserEventManager;
  }
}

/** Shortest absence that counts, in milliseconds. */
const shortestAbsence = 300_000;

const storePatience = 5000;
const picturePatience = 2500;

/** Milliseconds until the main screen has finished its opening animations. */
const settled = 1500;

/** Reward that older versions did not grant for this task. */
const missedReward = { task: '1_12', item: 804002 };

/** Type of the action for the main screen that shows the house without a story. */
const usualScene = 3;

/** Starts the game after the login: starts the clock, counts the start, and replaces the loading screen with the main screen. */
export async function startGame(): Promise<void> {
  features.userEvents = UserEventManager.inst;
  Global.ins.loadComplete = true;
  prepareShell();
  void Server.getIp();
  features.operation?.setFreeStep('login_10060');
  Server.startLoop();
  SDKManager.ins.loginAF();
  noteLogin();
  features.gm?.initGM();
  initData();
  await loadMainUI();
}

/** Starts counting the play time in the shells for China. Prepares the first video in the Android shell for foreign markets. */
function prepareShell(): void {
  const { ins: sdk } = SDKManager;
  if (!(Global.ins.isIOS() || Global.ins.isAndroid())) return;
  if (!Global.foreignMarket()) {
    sdk.StartAntiAddiction();
    void keepVerification();
  } else if (Global.ins.isAndroid()) sdk.platformSDK?.createVideo();
}

async function keepVerification(): Promise<void> {
  const { record } = UserManager.ins;
  if (!record.user_tabtab_token) record.user_tabtab_token = await SDKManager.ins.GetTabToken();
}

function noteLogin(): void {
  const { ins } = UserManager;
  const { record } = ins;
  const now = Server.curServerTime ?? Date.now();
  record.user_loginTime = now;
  Global.ins.newbieType = ins.createDays === 0 ? 1 : 2;
  record.user_lastOnlineTime ||= now;
  const away = now - record.user_lastOnlineTime;
  if (away > shortestAbsence) ins.offLineTime = record.user_offLineTime = away;
  if (record.isDebugAccount && record.debugOfflineTime) {
    ins.offLineTime = record.user_offLineTime = record.debugOfflineTime;
    record.debugOfflineTime = 0;
  }
  Server.stayOnline();
}

function initData(): void {
  const { record } = UserManager.ins;
  record.gameTimes += 1;
  record.daily_login_times += 1;
  const { task, item } = missedReward;
  if (!features.chapters?.checkChpaterTaskHasFinishByStr(task) || ItemManager.inst.hasItemByID(item)) return;
  ItemManager.inst.addItem(item, 1, undefined, undefined, undefined, undefined, CurrencyAddSource.maintask);
}

/** Checks whether the player has seen the first story. */
const hasBegun = (): boolean => features.chapters?.checkMainScpirtFinish('1_1') ?? false;

async function loadMainUI(): Promise<void> {
  reportProgress(0, 0.75, 'lang_data', 1);
  await retry(() => loadPackageOf(PanelIdType.MenuPanel));
  reportProgress(0, 0.8, 'lang_data', 1);
  await retry(() => loadPackageOf(PanelIdType.CommonCoinPanel));
  features.coinEvent?.checkCoinEvent();
  startMusic();
  reportProgress(0, 0.8, 'lang_data', 0);
  const { map } = features;
  await retry(async () => map?.loadMap(map.curMapID, (share) => reportProgress(share, 0.8 + 0.2 * share, 'lang_data', 0)));
  reportProgress(1, 1, 'lang_data', 0);
  if (hasBegun()) {
    // Wait for the pictures, so that the house is complete when it appears. New players see the first story before it.
    PanelManager.inst.prepare(PanelIdType.MenuPanel);
    await map?.whenPictured(picturePatience);
  }
  features.business?.opLogin(Server.curServerTime ?? Date.now());
  features.stay?.startTimer();
  openMainScreen();
}

/** Starts the music, and enables sounds, unless the player has switched them off. */
function startMusic(): void {
  const { _music = true, _sound = true } = features.setting?.record ?? {};
  if (_music) SoundManager.ins.playGameMusic();
  Global.ins.isMusicMute = !_music;
  Global.ins.isSoundMute = !_sound;
}

/** Opens the main screen. The loading screen closes only when the main screen is open. */
function openMainScreen(): void {
  const { inst } = PanelManager;
  for (const id of [PanelIdType.FixUserPanel, PanelIdType.DelUserPanel]) if (inst.isShowing(id)) inst.closePanel(id);
  const opened = (): void => {
    inst.closePanel(PanelIdType.LoadingPanel, false);
    packages.freeGraphicsMemory(UIPkgNameType.Loading);
    onMainScreen();
  };
  inst.openPanel(
    PanelLayerType.stage,
    PanelIdType.MenuPanel,
    PanelArgs.create([hasBegun() ? [{ type: usualScene }] : undefined], opened),
    undefined,
    1,
  );
}

/**
 * Continues an interrupted tutorial, or starts one that belongs to this start, and then shows the pop-ups. The tutorials include the first
 * story. Without tutorials it is played here.
 */
function onMainScreen(): void {
  const { guide, chapters } = features;
  if (!guide && !hasBegun()) chapters?.playFirstStory();
  if (guide && (guide.checkContinueGuide() ?? -1) === -1) guide.checkGuide('gameTimes');
  void storePrices().then(startPopWindow);
  // Prepare the reward panel, because every player needs it within minutes. Its package also has the pictures that all other panels share.
  const { inst } = PanelManager;
  void loadPackageOf(PanelIdType.CommonRewardPanel);
  timers.once(settled, inst, inst.prepare, [PanelIdType.CommonRewardPanel]);
}

/** Waits until the store has sent the prices for the offers among the pop-ups. Gives up after `storePatience`. */
async function storePrices(): Promise<void> {
  const { shell } = features;
  if (!Global.foreignMarket()) return;
  const answer = Global.ins.isIOS() ? shell?.GetGoodsList?.() : shell?.getSkuDetailsMap?.();
  await Promise.race([answer, new Promise<void>((resolve) => timers.once(storePatience, storePrices, resolve))]);
}
