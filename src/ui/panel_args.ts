import type { MPanel } from './panel';
import type { Action } from './run';

/** Animation that plays while a panel opens, or before it closes. It must call `done` at its end. */
export interface PanelEffect {
  (panel: MPanel, done: Action): void;
  /** Whether the effect is removed after it has played once. */
  once?: boolean;
}

/** Options for the opening of a panel. */
export interface PanelOpening {
  /** Arguments for the panel's `setData`, or for its `onUpdateData` if the panel already shows. */
  panelData?: readonly unknown[] | undefined;
  onOpenHandler?: Action | null | undefined;
  onCloseHandler?: Action | null | undefined;
  openEffectHandler?: PanelEffect | undefined;
  closeEffectHandler?: PanelEffect | undefined;
}

/** Options of one opening. Data and handlers are removed once they have been used. */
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

  /** Returns the data as arguments, and removes them. Without data, the only argument is undefined. */
  takeData(): readonly unknown[] {
    const data = this.panelData ?? [undefined];
    this.panelData = undefined;
    return data;
  }
}
