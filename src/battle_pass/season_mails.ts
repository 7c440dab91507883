import { ItemConfig } from '../core/tables/item_config';
import { ItemManager, UserManager } from '../items';
import type { Reward, Season, Side } from './season';

const texts = { free: 'lang_bpassEmailMsg1', golden: 'lang_bpassEmailMsg2' } as const;

/** Mails a reward that was reached but not claimed before the season ended. */
export function sendReward({ row }: Season, level: number, side: Side, rewards: readonly Reward[]): void {
  // Permanent privileges are never mailed: they must be claimed before the season ends.
  const inside = rewards.filter(([item]) => !ItemConfig.ins.getPrivilegeCfgById(item));
  if (!inside.length) return;
  const id = String(row.id * 10_000_000 + level * 100 + (side === 'golden' ? 1 : 0));
  const user = UserManager.ins;
  const [first] = inside[0]!;
  user.addLocalEmailTime(id);
  user.setLocalEmailInfo(id, {
    id,
    reward: inside.map(([item, count]) => `${item}:${count}`).join(','),
    selectVersion: '',
    startTime: user.getLocalEmailDeleteTimeById(id),
    time: null,
    type: 1,
    uid: '0',
    icon: ItemManager.inst.getItemByID(first) ? `itemIcon_${first}` : '',
  });
  user.setLocalMailTextInfo(id, texts[side], [String(level), row.name], row.name);
  user.setLocalEmail(id, 0);
}
