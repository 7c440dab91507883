import { EnumNoticeType } from '../core/enums';
import { CoinManager } from '../festivals';
import type { Sample } from '../inspect/samples';

export const samples: Readonly<Record<string, Sample>> = {
  NoticePanel: {
    layer: 'mid',
    data: () => [[CoinManager.inst.getNoticeType() ?? EnumNoticeType.weekly, EnumNoticeType.bpass, EnumNoticeType.monthCard]],
  },
};
