import type { PanelLayer } from '../core/ids';

/** What a panel is opened with when somebody only wants to see it. */
export interface Sample {
  layer?: PanelLayer;
  data?: () => unknown[];
}

export const samples: Readonly<Record<string, Sample>> = {
  ComposePanel: { layer: 'stage' },
  MenuPanel: { layer: 'stage' },
};
