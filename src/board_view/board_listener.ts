import {
  type BoardReports,
  boardReports,
  ComposeManager,
  ComposeTimerManager,
  type GridDataArgs,
  EnumSellRecord as Left,
  PlacedFor,
  SpecialItemManager,
} from '../board';
import { EnumSpecialItemType as Special } from '../core/enums';
import { EventManager, stopListening, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { SoundManager } from '../core/sound_manager';
import type { Listener } from '../engine/events';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import type { composeListComp } from './compose_list_comp';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';
import { EnumItemTween as Tween } from './item_tweens';

type Reactions = { [Report in keyof BoardReports]?: (...details: BoardReports[Report]) => void };

/** Reasons for which an item is shown flying out of another cell. */
const thrown: ReadonlySet<PlacedFor> = new Set([PlacedFor.tap, PlacedFor.drop, PlacedFor.bonus, PlacedFor.bubble, PlacedFor.half]);
/** Reasons for which an item is shown disappearing. */
const usedUp: ReadonlySet<Left> = new Set([
  Left.destoryClickItem,
  Left.destoryFillItem,
  Left.destoryAutoItem,
  Left.destoryCharger,
  Left.destoryTimeTunnel,
  Left.destoryLimitDiscount,
  Left.destoryHourglass,
  Left.destoryWishLamp,
  Left.destoryDailyItem,
  Left.destorySideItem,
  Left.destoryForScissors1,
  Left.destoryForScissors2,
]);
/** Animations of the items on which a dragged special item can be used, by the kind of the special item. */
const targetTweens: Readonly<Record<number, Tween>> = {
  [Special.Scissors]: Tween.scissorsTween,
  [Special.Increase]: Tween.increaseTween,
  [Special.Flexible]: Tween.flexibleTween,
  [Special.DoubleCoin]: Tween.doubleCoinTween,
  [Special.BonusFreeTime]: Tween.hourglassTween,
};

const viewOf = (cell: Parameters<typeof gridViews.getCompByData>[0]): GridComp | undefined => gridViews.getCompByData(cell);

/** Shows the changes that the board reports, while its screen is open. */
export class BoardListener {
  private readonly reactions: Reactions = {
    placed: (cell, reason, from) => {
      const view = viewOf(cell);
      if (!view) return;
      this.layer.dragging.lose(view);
      this.layer.flights.stop(view);
      view.setData(cell);
      const source = viewOf(from);
      if (source && thrown.has(reason)) this.layer.flights.addNewItemAnimation(view, source);
      if (reason === PlacedFor.undo) view.playAnimations(Tween.undoTween);
      if (reason === PlacedFor.remains) view.m_com_item.m_ts_smallToBig.play();
    },
    removed: (cell, _item, reason) => {
      const view = viewOf(cell);
      if (!view) return;
      this.layer.dragging.lose(view);
      view.delSelect();
      view.setData(cell);
      if (reason === Left.sellItem) {
        view.playAnimations(Tween.sellTween);
        gridViews.getCompBgByData(cell)?.playSellTween();
      }
      if (usedUp.has(reason)) view.playAnimations(Tween.destoryTween);
      gridViews.updatePropDetails(cell);
    },
    turned: (cell) => viewOf(cell)?.setData(cell),
    swapped: (moved, other) => {
      const views = gridViews.gridItem.filter((view) => view.gridData === moved || view.gridData === other);
      for (const view of views) {
        this.layer.flights.land(view);
        gridViews.setGridItem(view);
      }
      for (const view of views) view.checkItemInOrder();
    },
    changed: (cell) => {
      viewOf(cell)?.refresh();
      gridViews.updatePropDetails(cell);
    },
    opened: (cell) => {
      const view = viewOf(cell);
      view?.setData(cell);
      view?.playAnimations(Tween.boxBoomTween);
    },
    popped: (cell) => {
      const view = viewOf(cell);
      if (!view) return;
      view.setData(cell);
      view.closeBubble();
      if (!gridViews.isSelected(view)) return;
      view.delSelect();
      gridViews.updatePropDetails(undefined);
    },
    hurried: (cell) => viewOf(cell)?.playAnimations(Tween.timeTunnelTween),
    charged: () => {
      for (const view of gridViews.gridItem) view.showCharge();
    },
    targets: (cells, dragged) => {
      const tween = targetTweens[SpecialItemManager.ins.getType(dragged.itemID!)];
      const targets = new Set(cells);
      for (const view of gridViews.gridItem) {
        if (targets.has(view.gridData) && tween !== undefined) view.playAnimations(tween);
        else if (ComposeManager.inst.isAvailable(view.gridData)) view.setSpecialEffectsAlpha(dragged.itemID!);
      }
    },
    saleOffered: (tag, item) => PanelManager.ins.openPanel('top', 'DoubleCoinPanel', { panelData: [tag, item] }),
    hint: (pair) => {
      for (const view of gridViews.gridItem) view.hideMergeTips();
      const [a, b] = pair ?? [];
      if (!a || !b) return;
      viewOf(a)?.showMergeTips(b);
      viewOf(b)?.showMergeTips(a);
    },
    wanted: () => {
      for (const view of gridViews.gridItem) view.showWanted();
    },
    told: (text, values, refused) => TipsManager.ins.showBuoyancyTips(text, values, refused),
  };

  private readonly events: readonly (readonly [event: string, reaction: Listener])[];

  constructor(private readonly layer: composeListComp) {
    const { flights, hand } = layer;
    const gold = (): void => {
      for (const view of gridViews.gridItem) view.showItem();
    };
    this.events = [
      [EventType.ADD_NEW_PROP_TRAN, (cell) => this.takeOutOfBag(cell)],
      [EventType.MOVE_BOARD_ITEM_TWEEN, (cell, place) => flights.startItemTweenToBoard(cell, place)],
      [EventType.MOVE_BOARD_ITEM_TWEEN_TO_ORDER, (cell, place) => flights.startItemTweenToOrder(cell, place)],
      [EventType.GUIDE_FINGER_COMPOSE, () => hand.playComposeFinger()],
      [EventType.GUIDE_FINGER_COMPOSE_CLEAR, () => hand.clearComposeFinger()],
      [EventType.WEAK_GUIDE_COMPLETE, () => hand.clearComposeFinger()],
      [EventType.GUIDE_STATE_CHANGE, () => hand.changeComposeFinger()],
      [EventType.RESET_SELECT_STATE, () => gridViews.setSelectComp(undefined)],
      [EventType.UPDATE_PREPARE_MASK, () => layer.checkMaskShow()],
      [EventType.OPEN_COIN_EVENT, gold],
      [EventType.CLOSE_COIN_EVENT, gold],
      [EventType.COIN_EVENT_TIMEOUT, gold],
    ];
  }

  listen(): void {
    for (const [report, reaction] of Object.entries(this.reactions)) boardReports.on(report as keyof BoardReports, this, reaction as never);
    for (const [event, reaction] of this.events) EventManager.ins.addNotice(event, this, reaction);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.tick);
  }

  stop(): void {
    for (const [report, reaction] of Object.entries(this.reactions))
      boardReports.off(report as keyof BoardReports, this, reaction as never);
    stopListening(this);
  }

  /** Completes the timers that are over, and then updates the displayed times. */
  private tick(): void {
    ComposeTimerManager.inst.tick();
    for (const view of gridViews.gridItem) view.updateTime();
  }

  /** Shows an item flying out of the bag after the bag's screen has closed. The item is already on the board. */
  private takeOutOfBag(cell: GridDataArgs): void {
    const [bag, view] = [gridViews.getBagItem(), viewOf(cell)];
    if (!bag || !view) return;
    gridViews.setSelectComp(bag);
    gridViews.addSelect(bag, true);
    this.layer.flights.addNewItemAnimation(view, bag);
    SoundManager.ins.playSound('create');
  }
}
