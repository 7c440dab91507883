import type { PanelId, PanelLayer } from '../core/ids';

interface Layer {
  /** Layers with a higher order are in front. */
  order: number;
  /** Whether the layer holds only one panel, so that a new panel replaces the current one. */
  single?: boolean;
}

/** Layers of the windows that the player reads and closes. */
export const popUpLayers: readonly PanelLayer[] = ['mid', 'top', 'tipView'];

/** Windows that sell nothing and only open when the player asks for them. They accept taps sooner than others. */
export const harmlessWindows: ReadonlySet<PanelId> = new Set<PanelId>([
  'ClothBoxDetailsPanel',
  'HandbookClothDetailsPanel',
  'HandbookDetailsPanel',
  'HandbookPanel',
  'HandbookRoleDetailsPanel',
  'HeadFrameHomePanel',
  'InstallTipsPanel',
  'LangPanel',
  'LevelPanel',
  'MailBoxPanel',
  'MailPanel',
  'SideTaskPanel',
  'SignShowMorePanel',
  'SynthesisDetailsPanel',
  'TaskDetailsPanel',
  'TaskPanel',
]);

export const panelLayers: Readonly<Record<PanelLayer, Layer>> = {
  stage: { order: 10, single: true },
  bottom: { order: 20, single: true },
  menu: { order: 30, single: true },
  mid: { order: 40 },
  top: { order: 50 },
  top1: { order: 60 },
  top2: { order: 70 },
  tipView: { order: 80 },
  loadView: { order: 90, single: true },
  banner: { order: 110, single: true },
  weakGuide: { order: 120, single: true },
  guide: { order: 130, single: true },
  gm: { order: 140 },
  alert: { order: 150, single: true },
  idview: { order: 200 },
  share: { order: 250 },
  tipBroadcast: { order: 888 },
  clickMC: { order: 999, single: true },
};
