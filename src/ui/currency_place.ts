import type { PanelId, PanelLayer } from '../core/ids';
import { timers } from '../engine/clock';
import type { PanelManager } from './panel_manager';

type Place = 'before' | 'behind' | 'away';

const layers: Readonly<Record<Place, PanelLayer | undefined>> = { before: 'top1', behind: 'mid', away: undefined };

/** Place of the currency bar while one of these panels shows. Other panels leave the bar where it is. */
const wishes: Partial<Record<PanelId, Place>> = {
  ChapterRewardPanel: 'behind',
  CommonFuncOpenPanel: 'behind',
  NewbipackPanel: 'behind',
  NoChapterPanel: 'behind',
  TaskPanel: 'behind',
  BpassNewMainPanel: 'away',
  LuckyDrawRewardPanel: 'away',
  LvUpPanel: 'away',
};

/** Keeps the bar of gold, gems and energy on the layer that the open panels need. */
export class CurrencyPlace {
  private layer: PanelLayer | undefined;
  private isAtHome = true;

  constructor(private readonly panels: PanelManager) {}

  /** Moves the bar later in the frame, because several panels can open and close together. */
  followLater(): void {
    timers.callLater(this, this.follow);
  }

  /**
   * Opens, moves or closes the bar. With `showBeforeNum`, its counters start with the amounts before the latest gains, for flights that
   * count them up.
   */
  follow(showBeforeNum = false): void {
    const { panels, layer: last } = this;
    this.layer = layers[this.place];
    if (this.layer && (showBeforeNum || this.layer !== last))
      panels.openPanel(this.layer, 'CommonCoinPanel', { panelData: [showBeforeNum] });
    else if (last && !this.layer) panels.closePanel('CommonCoinPanel');
  }

  /** Sets whether the bar shows over the house. */
  setAtHome(isAtHome: boolean): void {
    this.isAtHome = isAtHome;
    this.followLater();
  }

  private get place(): Place {
    const { panels } = this;
    const wish = panels.getShowing().findLast(({ id }) => id === 'MenuPanel' || wishes[id]);
    if (!wish) return panels.isShowingLayer('stage') ? 'before' : 'away';
    return wishes[wish.id] ?? (this.isAtHome ? 'before' : 'away');
  }
}
