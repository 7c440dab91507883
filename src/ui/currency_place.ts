import type { PanelId, PanelLayer } from '../core/ids';
import { timers } from '../engine/clock';
import type { PanelManager } from './panel_manager';

type Place = 'before' | 'behind' | 'away';

const layers: Readonly<Record<Place, PanelLayer | undefined>> = { before: 'top1', behind: 'mid', away: undefined };

/** Where the bar stands while one of these shows. All others leave that to those below them. */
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

/** Sees to it that the bar of gold, gems and energy is where the panels want it. */
export class CurrencyPlace {
  private layer: PanelLayer | undefined;
  private isAtHome = true;

  constructor(private readonly panels: PanelManager) {}

  /** Some panels come and go together: the bar moves when all have. */
  followLater(): void {
    timers.callLater(this, this.follow);
  }

  /** The counters can begin with the amounts before the latest gains, for flights that count them up. */
  follow(showBeforeNum = false): void {
    const { panels, layer: last } = this;
    this.layer = layers[this.place];
    if (this.layer && (showBeforeNum || this.layer !== last))
      panels.openPanel(this.layer, 'CommonCoinPanel', { panelData: [showBeforeNum] });
    else if (last && !this.layer) panels.closePanel('CommonCoinPanel');
  }

  /** The house is shown with the bar, or alone. */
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
