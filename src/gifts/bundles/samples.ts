import type { Sample } from '../../inspect/samples';

export const samples: Readonly<Record<string, Sample>> = {
  // 0 shows the exclusive offers, 1 those of the park.
  BundlesPanel: { layer: 'bottom', data: () => [0] },
  EquityCenterPanel: {},
};
