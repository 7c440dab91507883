import { ComposeManager, isCurrency, SpecialItemManager, type TapResult, tapItem } from '../board';
import { EnumItemId, EnumSpecialItemType } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import { SoundManager } from '../core/sound_manager';
import type { PropRow } from '../core/tables/item_config';
import { PanelManager } from '../ui/panel_manager';
import { TipsManager } from '../ui/tips_manager';
import { flyCurrency, flyGold } from './currency_flights';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';
import type { ItemFlights } from './item_flights';

type Tapped = (view: GridComp, row: PropRow, flights: ItemFlights) => void;

/** Draws the player's attention to the buttons of the details bar. */
const pointAtBar = (): void => EventManager.ins.emit(EventType.PLAY_SPEED_BUTTON_SCALE);

const open =
  (id: PanelId, withCell = false): Tapped =>
  ({ gridData }) => {
    SoundManager.ins.playSound('click');
    PanelManager.ins.openPanel('top', id, { panelData: withCell ? [gridData] : undefined });
  };

/** Reactions of the screen to the results of a tap. */
const outcomes: Partial<Record<TapResult, Tapped>> = {
  bag: open('ComposeBag'),
  flashSale: open('LimitDiscountPanel'),
  lamp: open('LampPanel', true),
  collected: (view, row) => {
    const [currency, amount] = Object.entries(row.create ?? {})[0]!;
    if (Number(currency) === EnumItemId.Gold) flyGold(view, Number(amount));
    else flyCurrency(view, Number(currency), row.level);
  },
  used: (_view, { id }) => {
    if (SpecialItemManager.ins.getType(id) === EnumSpecialItemType.TimeTunnel) SoundManager.ins.playSound('speed');
  },
  endlessEnergy: (view, _row, flights) => {
    view.delSelect();
    gridViews.updatePropDetails(undefined);
    flights.startInfinityTween(view);
  },
  bubble: pointAtBar,
  unlocking: pointAtBar,
  locked: () => {
    if (!features.guide?.IsInGuide) EventManager.ins.emit(EventType.CLICK_BOX);
  },
  unfilled: () => {
    TipsManager.ins.showBuoyancyTips('lang_needFilled', [], true);
    pointAtBar();
  },
  empty: (view) => {
    if (!view.getTime2OnTouch()) TipsManager.ins.showBuoyancyTips('lang_tips3', [], true);
    pointAtBar();
  },
};

/** Uses a selected item, and shows the result. */
export function act(view: GridComp, flights: ItemFlights): void {
  const row = ComposeManager.inst.getBean(view.gridData);
  if (!row) return;
  if (isCurrency(row) && flights.m_inAnimation) return;
  outcomes[tapItem(view.gridData)]?.(view, row, flights);
}
