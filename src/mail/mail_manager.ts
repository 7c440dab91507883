import { Server } from '../boot/server';
import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../core/analytics_enums';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { CommonManager, CurrencyAddSource, payReward, UserManager } from '../items';
import { createMailData, type MailData, translate } from './mail_data';

/** Manages the mails of the server and those that the game itself has written. */
export class MailManager {
  static readonly ins = new MailManager();

  arr_mail: readonly MailData[] = [];

  /** Returns all mails, new ones first, or null if there are none. */
  async getMail(): Promise<readonly MailData[] | null> {
    const list = await Server.getUserEmail();
    if (list) forgetOthers(list);
    const mails = [...(list ?? []).flatMap((it) => createMailData(it, false) ?? []), ...localMails()];
    this.arr_mail = mails.sort((a, b) => a.state - b.state);
    return mails.length ? this.arr_mail : null;
  }

  /** Checks for unread mails. Knows only the server's mails that the last `getMail` has received. */
  checkRed(): boolean {
    const user = UserManager.ins;
    return [user.getUserEmail(), user.getLocalEmail()].some((states) => Object.values(states).includes(0));
  }

  /** Marks a mail as read and pays its reward. Returns whether there was a reward to pay. */
  confirm({ id, isLocal, reward }: MailData): boolean {
    const user = UserManager.ins;
    const states = isLocal ? user.getLocalEmail() : user.getUserEmail();
    const isNew = states[id] === 0;
    if (isNew) states[id] = 1;
    const pays = isNew && reward.length > 0;
    if (pays) {
      payReward(CommonManager.ins.strToArr(reward), {
        source: CurrencyAddSource.mail,
        board: 'played',
        kinds: { gold: EnumGoldGetType.EMAIL, gems: EnumGemGetType.EMAIL, energy: EnumEnergyGetType.EMAIL },
      });
    }
    EventManager.ins.emit(EventType.CHECK_EMAIL_RED);
    return pays;
  }
}

/** Deletes the states of mails that the server no longer lists. */
function forgetOthers(list: readonly unknown[]): void {
  const listed = new Set(list.map((it) => String((it as { id?: unknown } | null)?.id)));
  const states = UserManager.ins.getUserEmail();
  for (const id of Object.keys(states)) if (!listed.has(id)) UserManager.ins.deleteUserEmail(id);
}

function localMails(): MailData[] {
  return Object.values(UserManager.ins.getLocalEmailInfo()).flatMap((text) => {
    try {
      const mail = createMailData(JSON.parse(decodeURI(text)), true);
      return mail ? translate(mail) : [];
    } catch (error) {
      MDebug.error('a stored mail can not be read', error);
      return [];
    }
  });
}
