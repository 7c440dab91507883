import type { UI_MenuPanel } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import type { PanelId } from '../../core/ids';
import { LangManager } from '../../core/lang_manager';
import type { MapItemRow } from '../../core/tables/item_config';
import { WaitFrame } from '../../core/waiting';
import { ItemManager } from '../../items';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import type { SlotRow } from '../map_config';
import type { MenuMapComp } from '../view/menu_map_comp';
import type { FurnitureState } from './furniture_state';

type Action = () => void;

/** Frames until the main screen has settled after opening. */
const settled = 20;

/** Panels that may cover the map when the player wins furniture. */
const covering = [
  'NoticePanel',
  'BpassNewMainPanel',
  'CoinEventPanel',
  'GrowMainPanel',
  'InstallTipsPanel',
  'LuckyDrawPanel',
  'MailBoxPanel',
] as const satisfies readonly PanelId[];

/** Places furniture that the player wins as an item, and previews it before the player owns it. */
export class SpecialFurniture {
  constructor(private readonly furniture: FurnitureState) {}

  /** Places won furniture. The camera moves to the first piece, and the player chooses its style. */
  addSpecialFurniture(ids: readonly number[]): void {
    const [first, ...others] = ids.flatMap((id) => this.placeOf(id) ?? []);
    for (const place of others) if (isReady(place.item)) this.putUp(place);
    if (!first) return;
    if (this.isOpen(first)) void letChoose(first);
    else showMissingTask(first.item);
  }

  /** Previews an item in its place before the player owns it. Returns whether that is possible. `done` runs when the preview is closed. */
  async priviewFurniture(id: number, done?: Action): Promise<boolean> {
    const place = this.placeOf(id);
    if (!place || !this.isOpen(place)) {
      if (place) showMissingTask(place.item);
      return false;
    }
    void this.showInPlace(id).then(done);
    return true;
  }

  /** Previews an item. Testers call this directly, also for places that aren't unlocked. */
  async showInPlace(id: number): Promise<void> {
    const place = this.placeOf(id);
    if (place) await (await enterHouse()).preview(place.slot, place.item.indexid);
  }

  /** Returns the row of an item and the slot that it belongs to. */
  placeOf(id: number): Place | undefined {
    const item = ItemManager.inst.getItemByID(id)?.bean_mapitem;
    const slot = item && this.furniture.getFurnitureByID(this.furniture.curMapID, item.mapid);
    return item && slot && { item, slot };
  }

  private isOpen({ item, slot }: Place): boolean {
    return this.furniture.isTaskUnlockUI(this.furniture.curMapID, slot.ui_name) || this.furniture.checkUnlockMapFurLock(item);
  }

  private putUp({ item, slot }: Place): void {
    const { id, ui_name, grid, gridArr, itemIDArr } = slot;
    if (!itemIDArr) {
      this.furniture.addHideUI(this.furniture.curMapID, ui_name);
      return;
    }
    const look = itemIDArr[item.indexid];
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [look, ui_name, grid, gridArr, id, true]);
    this.furniture.updateTaskUnlockUI(this.furniture.curMapID, ui_name);
    this.furniture.addUnlockUI(id, item.indexid);
  }
}

interface Place {
  item: MapItemRow;
  slot: SlotRow;
}

async function letChoose({ slot, item }: Place): Promise<void> {
  const returns = makeRoom();
  const house = await enterHouse();
  await house.choose(slot, 'newPiece', false, item.indexid);
  for (const comeBack of returns) comeBack();
}

/** Returns the house on the main screen, and opens the screen if needed. */
async function enterHouse(): Promise<MenuMapComp> {
  if (!PanelManager.ins.isShowing('MenuPanel')) {
    await new Promise<void>((onOpenHandler) => PanelManager.ins.openPanel('stage', 'MenuPanel', { onOpenHandler }));
    await WaitFrame(settled);
  }
  return PanelManager.ins.getPanelById<UI_MenuPanel>('MenuPanel')!.m_comp_map;
}

/**
 * Closes the panels that cover the house, and takes over the close handler of the reward panel. Returns functions that reopen the panels
 * and run this handler.
 */
function makeRoom(): Action[] {
  const returns = covering.filter((id) => PanelManager.ins.isShowing(id)).map(leave);
  const afterRewards = PanelManager.ins.isShowing('CommonRewardPanel') && takeCloseHandler('CommonRewardPanel');
  return afterRewards ? [...returns, afterRewards] : returns;
}

/** Closes a panel and returns a function that reopens it. If the panel can't be reopened, its close handler runs instead. */
function leave(id: (typeof covering)[number]): Action {
  const { ins: panels } = PanelManager;
  const { store, bpass, coinEvent } = features;
  const layer = panels.getPanelInfoById(id)?.layer ?? 'top';
  const festival = coinEvent?.getEventTag();
  let waiting = takeCloseHandler(id);
  const closed = (): void => {
    const next = waiting;
    waiting = undefined;
    next?.();
  };
  panels.closePanelById(id, false);
  return () => {
    if (id === 'NoticePanel' && store) store.openNoticeUI(closed);
    else if (id === 'BpassNewMainPanel' && bpass) bpass.openBpassMain(closed, layer, false);
    else if (id !== 'CoinEventPanel') panels.openPanel(layer, id, { onCloseHandler: closed });
    else if (coinEvent?.getEventTag() === festival) coinEvent?.openEventPanel(closed);
    if (!panels.isShowing(id)) closed();
  };
}

function isReady({ unlock }: MapItemRow): boolean {
  return ChapterManager.ins.checkChpaterTaskHasFinishByStr(unlock.replace('-', '_'));
}

function showMissingTask({ unlock }: MapItemRow): void {
  const [chapter, task] = unlock.split('-').map(Number);
  const name = ChapterManager.ins.getChapterTaskById(chapter!, task!)?.name ?? '';
  TipsManager.ins.showBuoyancyTips(LangManager.ins.getTextById('lang_furinlockDes', chapter, LangManager.ins.getConfigById(name)));
}

/** Removes the close handler of a panel and returns it, so that it only runs when the panel closes for good. */
function takeCloseHandler(id: PanelId): Action | undefined {
  const opening = PanelManager.ins.getPanelInfoById(id)?.panelArgs;
  const handler = opening?.onCloseHandler ?? undefined;
  if (opening) opening.onCloseHandler = undefined;
  return handler;
}
