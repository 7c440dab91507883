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
import type { FurnitureState } from './furniture_state';

type Action = () => void;

/** A screen that gave way to the house, and how it comes back. */
type Return = Action;

/** These may lie over the map when furniture is won. */
const covering = [
  'NoticePanel',
  'BpassNewMainPanel',
  'CoinEventPanel',
  'GrowMainPanel',
  'InstallTipsPanel',
  'LuckyDrawPanel',
] as const satisfies readonly PanelId[];

/** Furniture that comes as an item: it is shown where it belongs, also before the player owns it. */
export class SpecialFurniture {
  /** Something that was won is being put up. */
  specialFurShow = false;
  /** Runs once when its style has been chosen, and brings back what gave way to it. */
  specialFurEnd: Action | undefined;
  /** Runs once when the player has seen enough of a preview. */
  priviewEndHandler: Action | undefined;
  private returns: Return[] = [];

  constructor(private readonly furniture: FurnitureState) {}

  /** Puts up won furniture. The first is shown to the player, who chooses among its styles. */
  addSpecialFurniture(ids: readonly number[]): void {
    this.specialFurEnd = undefined;
    const [first, ...others] = ids.flatMap((id) => this.placeOf(id) ?? []);
    for (const place of others) if (isReady(place.item)) this.putUp(place);
    if (!first) return;
    if (this.isOpen(first)) this.getMapFurItem(first.item.id);
    else tellWhatIsMissing(first.item);
  }

  /** Opens the house on an item's place, with its styles. */
  getMapFurItem(id: number): void {
    this.specialFurShow = true;
    this.hideUIToAddSpecialFur();
    const reward = PanelManager.ins.isShowing('CommonRewardPanel') ? takeCloseHandler('CommonRewardPanel') : undefined;
    this.specialFurEnd = () => {
      this.reOpenUI();
      reward?.();
    };
    this.showMenuUIToDO(() => EventManager.ins.emit(EventType.SHOW_FURNITURE, id));
  }

  /** Shows an item in its place before the player owns it. Answers whether that is possible. */
  async priviewFurniture(id: number, done?: Action): Promise<boolean> {
    const place = this.placeOf(id);
    if (!place || !this.isOpen(place)) {
      if (place) tellWhatIsMissing(place.item);
      this.priviewEndHandler = undefined;
      return false;
    }
    this.priviewEndHandler = done;
    this.showMenuUIToDO(() => EventManager.ins.emit(EventType.PREVIEW_FURNITURE, id));
    return true;
  }

  hideUIToAddSpecialFur(): void {
    this.returns = covering.flatMap((id) => {
      if (!PanelManager.ins.isShowing(id)) return [];
      const layer = PanelManager.ins.getPanelInfoById(id)?.layer ?? 'top';
      const closed = takeCloseHandler(id);
      const comeBack = returnOf(id, () => PanelManager.ins.openPanel(layer, id, { onCloseHandler: closed }), closed);
      PanelManager.ins.closePanelById(id, false);
      return [comeBack];
    });
  }

  reOpenUI(): void {
    const { returns } = this;
    this.returns = [];
    for (const comeBack of returns) comeBack();
  }

  /** Does something on the home screen, and opens that first if need be. */
  showMenuUIToDO(action: Action): void {
    if (PanelManager.ins.isShowing('MenuPanel')) action();
    else PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [undefined, () => void WaitFrame(20).then(action)] });
  }

  /** The item's row, and the slot that it is for. */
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
    EventManager.ins.emit(EventType.SELECT_FURNITURE, [look, ui_name, grid, gridArr, id, true, item.indexid]);
    this.furniture.updateTaskUnlockUI(this.furniture.curMapID, ui_name);
    this.furniture.addUnlockUI(id, item.indexid);
  }
}

interface Place {
  item: MapItemRow;
  slot: SlotRow;
}

function isReady({ unlock }: MapItemRow): boolean {
  return ChapterManager.ins.checkChpaterTaskHasFinishByStr(unlock.replace('-', '_'));
}

function tellWhatIsMissing({ unlock }: MapItemRow): void {
  const [chapter, task] = unlock.split('-').map(Number);
  const name = ChapterManager.ins.getChapterTaskById(chapter!, task!)?.name ?? '';
  TipsManager.ins.showBuoyancyTips(LangManager.ins.getTextById('lang_furinlockDes', chapter, LangManager.ins.getConfigById(name)));
}

/** What waits for a panel's end waits on, until it closes for good. */
function takeCloseHandler(id: PanelId): Action | undefined {
  const opening = PanelManager.ins.getPanelInfoById(id)?.panelArgs;
  const handler = opening?.onCloseHandler ?? undefined;
  if (opening) opening.onCloseHandler = undefined;
  return handler;
}

/** Some screens see to their own opening; a festival comes back only while it is still the same. */
function returnOf(id: (typeof covering)[number], reopen: Action, closed: Action = () => {}): Return {
  const { store, bpass, coinEvent } = features;
  if (id === 'NoticePanel' && store?.openNoticeUI) return () => store.openNoticeUI?.(closed);
  if (id === 'BpassNewMainPanel' && bpass?.openBpassMain) return () => bpass.openBpassMain?.(closed);
  if (id !== 'CoinEventPanel') return reopen;
  const festival = coinEvent?.getEventTag();
  return () => {
    if (coinEvent?.getEventTag() !== festival) return;
    if (coinEvent?.openEventPanel) coinEvent.openEventPanel(closed);
    else reopen();
  };
}
