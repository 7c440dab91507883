import { features } from '../core/features';
import { onRenewal } from '../items/record_renewal';
import { DropRules } from './drop_rules';
import { bubbleSeconds } from './extra_data';

/** The merge boards: the main one, and that of an event. */
export class ComposeManager extends DropRules {
  private static made: ComposeManager | undefined;

  readonly m_bubbleTime = bubbleSeconds;
  /** Milliseconds in which two cells change places, and in which an item flies to its order. */
  readonly tiemr_exchange = 200;
  readonly timer_boardToOrder = 300;

  static get inst(): ComposeManager {
    if (!ComposeManager.made) {
      ComposeManager.made = new ComposeManager();
      ComposeManager.made.init();
    }
    return ComposeManager.made;
  }

  private init(): void {
    this.fill();
    onRenewal('local_compose', this, this.fill, this.resume);
    this.resume();
  }

  /** Opens the screen of a board. */
  openComposePanel(type: number): void {
    const onOpenHandler = (): void => features.sdk?.playInterstitialAd?.(type);
    features.panels?.openPanel('stage', 'ComposePanel', { panelData: [type], onOpenHandler });
  }
}
