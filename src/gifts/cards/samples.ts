import type { Sample } from '../../inspect/samples';
import { StoreManager } from '../../store/shop';

export const samples: Readonly<Record<string, Sample>> = {
  MonthlyCardBuyPanel: { layer: 'tipView' },
  MonthlyCardGetPanel: { layer: 'mid', data: owner },
  BagVipWeeklyPanel: {},
};

function owner(): [] {
  const { record } = StoreManager.ins;
  record.monthlyEndTime = Date.now() + 27.5 * 86_400_000;
  record.dailyCanGet = true;
  return [];
}
