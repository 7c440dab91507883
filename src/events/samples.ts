import type { Sample } from '../inspect/samples';
import { SubsidiaryManager } from './subsidiary_manager';

const [party, challenge] = [1, 2];

export const samples: Readonly<Record<string, Sample>> = {
  SubsidiaryEventPanel: {},
  SubsidiaryRewardPanel: { data: startedParty },
  CommonReward2: { layer: 'tipView', data: () => [true, SubsidiaryManager.inst.getRewardArr(challenge)] },
  CommonSubTipsPanel: { layer: 'top1' },
};

/** Starts the party and completes some of its levels. */
function startedParty(): [event: number, state: number] {
  SubsidiaryManager.inst.openEvent(party);
  SubsidiaryManager.inst.addExp(200);
  return [party, 2];
}
