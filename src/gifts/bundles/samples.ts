import type { Sample } from '../../inspect/samples';

export const samples: Readonly<Record<string, Sample>> = {
  // 1 has the offers of the park.
  BundlesPanel: { layer: 'bottom', data: () => [0] },
  EquityCenterPanel: {},
};
