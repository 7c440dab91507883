import type { Sample } from '../inspect/samples';

export const samples: Readonly<Record<string, Sample>> = {
  GMPanel: { layer: 'gm' },
};
