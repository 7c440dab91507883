import { BpassManager } from '../battle_pass';
import { ComposeManager, LockType } from '../board';
import { BagManager } from '../board_view/bag/bag_manager';
import { atMidnight, runAll } from '../boot/day_roll_over';
import { EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { storeLanguage } from '../core/language';
import { CoinManager } from '../festivals';
import { MapManager, ScriptMainConfig } from '../home';
import { CurrencyAddSource, ItemManager, payReward } from '../items';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { finishChapter, jumpToTask, playFurniture, playScenes } from './story_jumps';

type Read = (input: string) => string;
type Close = () => void;

/** Functions of the buttons, by the names of the buttons. They can read the inputs of the panel and close it. */
export type Controls = Readonly<Record<string, (read: Read, close: Close) => void>>;

const hourglass = 109801;
const discountItem = 199991;
const day = 86_400_000;
const tip = (text: string, ...values: unknown[]): void => TipsManager.ins.showBuoyancyTips(text, values);

/** Returns the whole number at the beginning of a text, or undefined if there is none. */
function whole(text: string): number | undefined {
  const number = Number.parseInt(text, 10);
  return Number.isNaN(number) ? undefined : number;
}

/** Returns the number in a text, or undefined if it is not a number. An empty text counts as 0. */
function numberOf(text: string): number | undefined {
  const number = Number(text);
  return Number.isNaN(number) ? undefined : number;
}

/** Returns a control that needs a whole number, and shows a complaint if there is none. */
const withNumber =
  (input: string, use: (value: number, close: Close) => void, complaint = '请输入数字') =>
  (read: Read, close: Close): void => {
    const value = whole(read(input));
    if (value === undefined) tip(complaint);
    else use(value, close);
  };

const onBoard =
  (lock: number) =>
  (read: Read): void => {
    const id = numberOf(read('itemId'));
    if (id) ComposeManager.inst.addGridData(id, lock, null, null, lock === LockType.bubble);
  };

const tell =
  (event: string, first: string, second: string) =>
  (read: Read, close: Close): void => {
    const [chapter, scene] = [whole(read(first)), whole(read(second))];
    if (chapter === undefined || scene === undefined) return;
    EventManager.ins.emit(event, [chapter, scene]);
    close();
  };

const decorate = (way: 2 | 3) =>
  withNumber(
    way === 3 ? 'furnitureID' : 'furnitureID1',
    (id, close) => {
      PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [[{ type: 1, id1: id, id2: way }]] });
      close();
    },
    '请输入装修ID',
  );

const unlockHouse = (style: number) => (): void => {
  MapManager.inst.gmUnLockAllUI(style);
  tip('解锁成功,请重启游戏');
};

const inSeason = (use: (value: number) => void, done: string) => (value: number) => {
  if (!BpassManager.ins.checkBpassOpen()) {
    tip('当前通行证未开放');
    return;
  }
  use(value);
  tip(done);
};

/** Returns the seconds of a time like "1:30" or "1:00:05". */
export function secondsOf(text: string): number {
  const parts = text.split(':').map(Number);
  return parts.length > 3 ? 0 : parts.reduce((sum, part) => sum * 60 + part, 0);
}

function addHourglass(read: Read): void {
  const seconds = secondsOf(read('hourglass'));
  if (Number.isNaN(seconds)) {
    tip('数据不符合规范');
    return;
  }
  const cell = ComposeManager.inst.addGridData(hourglass);
  if (!cell) return;
  if (cell.specialExtraData) cell.specialExtraData.bonusFreeTime = seconds;
  tip('添加沙漏成功');
}

function addReward(read: Read, close: Close): void {
  const rewards = [1, 2, 3, 4, 5]
    .map((row) => [numberOf(read(`itemId3_${row}`)) ?? 0, numberOf(read(`count3_${row}`)) ?? 0] as const)
    .filter(([id, count]) => id && count);
  if (!rewards.length) return;
  payReward(rewards, { source: CurrencyAddSource.common });
  close();
}

function addCurrency(read: Read): void {
  const [id, count] = [numberOf(read('itemId2')), numberOf(read('count2'))];
  if (id === undefined || count === undefined) return;
  if (count >= 0) ItemManager.inst.addItem(id, count);
  else ItemManager.inst.removeItem(id, -count);
}

function openFly(read: Read): void {
  const [id, x, y] = ['flyId', 'flyX', 'flyY'].map((input) => whole(read(input)));
  const item = id && ItemManager.inst.getItemByID(id);
  if (!item) return;
  payReward([[id, 15]], { source: CurrencyAddSource.common, show: 'flights' });
  TipsManager.ins.showItemFlyTips({ [id]: TipsManager.ins.createFlyData(item.url, { x: x ?? 0, y: y ?? 0 }, id, null, 10) });
}

/** Gives the player a piece of furniture and puts it in its place, where it replaces other furniture. */
function putUp(id: number): void {
  const house = MapManager.inst;
  const place = house.placeOf(id);
  if (!place) return;
  const { item, slot } = place;
  if (!ItemManager.inst.hasItemByID(id)) ItemManager.inst.addItem(id, 1);
  house.addUnlockUI(slot.id, item.indexid);
  for (const { ui_name, itemIDArr } of house.membersOf(slot)) {
    if (itemIDArr) {
      house.updateTaskUnlockUI(house.curMapID, ui_name);
      house.updateChangeUI(house.curMapID, ui_name, itemIDArr[item.indexid]);
    } else house.addHideUI(house.curMapID, ui_name);
  }
}

async function buy(goods: number): Promise<void> {
  const paid = await features.purchases?.checkAndBuy(goods, 1);
  if (paid) features.store?.getRewardBuyGoodsID(goods);
  tip(paid ? '成功' : '失败');
}

function openBpass(id: number): void {
  const pass = BpassManager.ins;
  if (!pass.allBpassCfg[id]) {
    tip(`请输入正确的通行证id,错误id: ${id}`);
    return;
  }
  if (pass.record.bpassID !== undefined) pass.gmCloseBpass(pass.record.bpassID);
  pass.openBpass(id);
  tip(`开放通行证${id}成功`);
}

function showQuestion(read: Read, close: Close): void {
  const text = (id: string): string => LangManager.ins.getTextById(id);
  const panelData = {
    1: [null, null, 0, text('lang_contactService'), text('lang_close'), text('lang_hasBind'), '', text('lang_prompting')],
    2: [null, null, 1, text('lang_saveProgress'), text('lang_close'), text('lang_acWarning'), text('lang_acSave'), text('lang_prompting')],
  }[read('test')];
  if (!panelData) return;
  PanelManager.ins.openPanel('alert', 'CommonpointPanel', { panelData });
  close();
}

export const controls: Controls = {
  // Items
  btn_addItemToBoard: onBoard(LockType.free),
  btn_addItem1: onBoard(LockType.cobweb),
  btn_addItem2: onBoard(LockType.bubble),
  btn_addItemToOrder: (read) => features.orders?.addExtraOrder(numberOf(read('itemId')) ?? 0, true, false, false),
  btn_addCurrency: addCurrency,
  btn_addReward: addReward,
  btn_addHourglass: addHourglass,
  btn_addStar: () => ItemManager.inst.addItem(EnumItemId.Star, 100, true, true, true, false, CurrencyAddSource.gmStar),
  btn_addLimit: () => {
    if (features.limitDiscount?.addOnGM()) ComposeManager.inst.addGridData(discountItem);
  },
  btn_openFly: openFly,
  btn_allLock: () => ItemManager.inst.allUnLockItem(),
  btn_allCloth: () => ItemManager.inst.allGetCloth(),

  // The story and the house
  btn_skipGuide: () => {
    features.guide?.skipAllGuide();
    tip('跳过引导成功 请重启游戏');
  },
  btn_startAction: tell(EventType.GM_START_ACTION, 'scriptID', 'mainID'),
  btn_startDefaultAction: tell(EventType.GM_START_DEFAULT_ACTION, 'defaultID', 'defaultMainID'),
  btn_startSideAction: tell(EventType.GM_START_SIDE_ACTION, 'sideID', 'sideMainID'),
  btn_startAIAction: withNumber('AIMainID', async (id, close) => {
    await ScriptMainConfig.ins.load('idle');
    const row = ScriptMainConfig.ins.getAIActByID(id);
    if (row && MapManager.inst.startAct(row)) close();
    else tip('请输入参数');
  }),
  btn_skipChapterTask: (read) => {
    const [chapter, task] = [whole(read('chpaterID')), whole(read('taskID'))];
    if (chapter && task) jumpToTask(chapter, task);
    else tip('请输入参数');
  },
  btn_completeChpater: () => {
    features.guide?.skipAllGuide();
    finishChapter();
  },
  btn_autoStory: withNumber(
    'autoStory',
    (chapter, close) => {
      close();
      void playScenes(chapter);
    },
    '请输入参数',
  ),
  btn_autoDecorate: withNumber(
    'autoDecorate',
    (chapter, close) => {
      close();
      void playFurniture(chapter);
    },
    '请输入参数',
  ),
  btn_furniture: decorate(3),
  btn_furniture1: decorate(2),
  btn_addFurniture: withNumber('addFurnitureI', (id, close) => {
    void MapManager.inst.showInPlace(id);
    close();
  }),
  btn_mapAllLock0: unlockHouse(0),
  btn_mapAllLock1: unlockHouse(1),
  btn_mapAllLock2: unlockHouse(2),
  btn_showBtn: () => {
    EventManager.ins.emit(EventType.GM_SHOW_BTN);
    tip('显示按钮');
  },
  btn_hideBtn: () => {
    EventManager.ins.emit(EventType.GM_HIDE_BTN);
    tip('隐藏按钮');
  },
  btn_local: () => {
    const isHome = PanelManager.ins.isShowing('MenuPanel');
    if (isHome) EventManager.ins.emit(EventType.GM_CHANGE_MENU_LOCAL_SHOW);
    tip(isHome ? '使用成功' : '请在主界面打开的时候使用');
  },

  // Payments
  btn_purchase: () => {
    Global.webPurchase = !Global.webPurchase;
    tip(Global.webPurchase ? '开放Web内购成功' : '关闭Web内购成功');
  },
  btn_buy: withNumber('buy', (goods) => void buy(goods)),

  // Seasons, events and cards
  btn_openBpass: withNumber('bpassID', openBpass),
  btn_bpassLvUp: withNumber(
    'bpassLvUp',
    inSeason((levels) => BpassManager.ins.gmLvUp(levels), '升级成功'),
  ),
  btn_bpassExpUp: withNumber(
    'bpassExpUp',
    inSeason((exp) => BpassManager.ins.addExp(exp), '增加经验成功'),
  ),
  btn_bpassFur: () => {
    const { season } = BpassManager.ins;
    for (const { id } of season?.levels ?? [])
      for (const side of ['free', 'golden'] as const) for (const [item] of season!.rewardsOf(id, side)) putUp(item);
    tip(season ? `通行证${season.row.id}所有家具已获得\n请重启游戏` : '当前没有通行证开放');
  },
  btn_sign: (_read, close) => {
    close();
    PanelManager.ins.openPanel('mid', 'SignMainPanel');
  },
  btn_addSignDay: () => {
    features.sign?.acorssTheDay();
    tip('增加签到天数成功');
  },
  btn_acrossTheDay: () => {
    runAll(atMidnight);
    tip('手动跨天成功');
  },
  btn_subDone: () => features.subsidiary?.closeEventForGM(),
  btn_completeRoyal: () => features.subsidiary?.completeRoyalOnGM(),
  btn_openPiggy: withNumber('piggyId', (id) => features.piggyBank?.openEventOnGM(id)),
  btn_completePiggy: () => features.piggyBank?.fullPiggyOnGM(),
  btn_closePiggy: () => tip('此功能无效!!!'),
  btn_coinLevel: withNumber('coinLevel', (level) => CoinManager.inst.setCoinLevelOnGM(level)),
  btn_closeCoinEvent: () => CoinManager.inst.closeEventOnGM(),
  btn_setBagVip: withNumber('bagVip', (days) => BagManager.inst.addVipTime(days * day)),
  btn_resetBagVip: () => BagManager.inst.resetVipTime(),
  btn_openTrial: () => BagManager.inst.openTrialOnGM(),
  btn_closeTrial: () => BagManager.inst.closeTrialOnGM(),
  btn_closeWeekly: () => BagManager.inst.closeWeeklyOnGM(),

  // Texts and languages
  btn_test: showQuestion,
  btn_ch: () => storeLanguage('zh_CN'),
  btn_th: () => storeLanguage('th_TH'),
};
