import type { Sample } from '../inspect/samples';
import { UserManager } from '../items';
import type { MailData } from './mail_data';

export const samples: Readonly<Record<string, Sample>> = {
  MailBoxPanel: { data: letters },
  MailPanel: { data: () => [letter] },
};

const letter: MailData = {
  id: '7',
  title: 'Bottom of the Sea',
  msg: 'Bottom of the Sea has expired. Here are your unclaimed Lv.7 free rewards from the event.',
  reward: ['2:50'],
  time: 1_798_000_000_000,
  state: 0,
  icon: 'itemIcon_2',
  isLocal: true,
};

/** Adds mails with rewards from a finished season. */
function letters(): [] {
  const user = UserManager.ins;
  for (const [id, item] of [10000700, 10000800, 10000900].entries()) {
    const key = String(item);
    user.addLocalEmailTime(key);
    const reward = ['100501:1', '2:50', ''][id]!;
    user.setLocalEmailInfo(key, {
      id: key,
      reward,
      startTime: user.getLocalEmailDeleteTimeById(key),
      icon: ['itemIcon_100501', 'itemIcon_2', ''][id],
    });
    user.setLocalMailTextInfo(key, 'lang_bpassEmailMsg1', [String(id + 7), 'bpass_1'], 'bpass_1');
    user.setLocalEmail(key, id === 1 ? 1 : 0);
  }
  return [];
}
