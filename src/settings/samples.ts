import type { Sample } from '../inspect/samples';

const question = [
  null,
  null,
  'Confirm',
  'Cancel',
  'Upon resetting the game progress, all data will be lost.\nReset anyway?',
  'Confirm to reset',
];

export const samples: Readonly<Record<string, Sample>> = {
  InstallTipsPanel: { layer: 'mid' },
  LoginAccountPanel: { data: () => [2] },
  DelUserPanel: { layer: 'alert', data: () => question },
  FixUserPanel: { layer: 'alert', data: () => question },
  CommonIDPanel: { layer: 'idview' },
};
