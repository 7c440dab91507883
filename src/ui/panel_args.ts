import type { MPanel } from './panel';
import type { Action } from './run';

/** Plays while a panel opens, or before it closes, and tells when it is done. */
export interface PanelEffect {
  (panel: MPanel, done: Action): void;
  /** Dropped after its first time. */
  once?: boolean;
}

/** What an opening of a panel may bring along. */
export interface PanelOpening {
  /** Spread into the panel's `setData`, or into its `onUpdateData` when it shows already. */
  panelData?: readonly unknown[] | undefined;
  onOpenHandler?: Action | null | undefined;
  onCloseHandler?: Action | null | undefined;
  openEffectHandler?: PanelEffect | undefined;
  closeEffectHandler?: PanelEffect | undefined;
}

/** One opening of a panel. What has been delivered or run is taken out of it. */
export class PanelArgs implements PanelOpening {
  panelData: PanelOpening['panelData'];
  onOpenHandler: PanelOpening['onOpenHandler'];
  onCloseHandler: PanelOpening['onCloseHandler'];
  openEffectHandler: PanelOpening['openEffectHandler'];
  closeEffectHandler: PanelOpening['closeEffectHandler'];

  constructor(opening: PanelOpening = {}) {
    Object.assign(this, opening);
  }

  static create(
    panelData?: PanelOpening['panelData'],
    onOpenHandler?: PanelOpening['onOpenHandler'],
    onCloseHandler?: PanelOpening['onCloseHandler'],
    openEffectHandler?: PanelEffect,
    closeEffectHandler?: PanelEffect,
  ): PanelArgs {
    return new PanelArgs({ panelData, onOpenHandler, onCloseHandler, openEffectHandler, closeEffectHandler });
  }

  /** The data as arguments. Without any the panel gets one empty argument. */
  takeData(): readonly unknown[] {
    const data = this.panelData ?? [undefined];
    this.panelData = undefined;
    return data;
  }
}
