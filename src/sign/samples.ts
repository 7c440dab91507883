import type { Sample } from '../inspect/samples';

export const samples: Readonly<Record<string, Sample>> = {
  SignMainPanel: { layer: 'mid' },
  SignShowMorePanel: { layer: 'mid', data: () => [0] },
};
