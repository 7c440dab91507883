import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { ItemManager, UserManager } from '../items';
import type { MailState } from '../items/user_record';

/** A mail as the screens show it. */
export interface MailData {
  id: string;
  title: string;
  msg: string;
  /** "id:count" */
  reward: readonly string[];
  time: number;
  /** 0 unread, 1 read and paid. */
  state: MailState;
  /** URL of a picture, or "itemIcon_" followed by the id of an item. */
  icon: string;
  /** Whether the game itself has written the mail. */
  isLocal: boolean;
}

const itemIcon = 'itemIcon';

/** Maximum number of letters in a title. Longer titles would cover the neighbouring mails. */
const longestTitle = 100;

const textOf = (value: unknown): string => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');

/** Creates a mail from data of the server or of a local mail. Returns undefined if the data are not a mail. */
export function createMailData(source: unknown, isLocal: boolean): MailData | undefined {
  const { id, title, msg, reward, startTime, icon } = (source ?? {}) as Readonly<Record<string, unknown>>;
  if (textOf(id) === '') return undefined;
  const key = textOf(id);
  const user = UserManager.ins;
  const states = isLocal ? user.getLocalEmail() : user.getUserEmail();
  states[key] ||= 0;
  return {
    id: key,
    title: textOf(title).slice(0, longestTitle),
    msg: textOf(msg),
    reward: textOf(reward).split(',').filter(Boolean),
    time: Number(startTime) || 0,
    state: states[key],
    icon: iconOf(textOf(icon)),
    isLocal,
  };
}

/** Returns a local mail with its texts in the current language. */
export function translate(mail: MailData): MailData {
  const { ins } = LangManager;
  const { title, msg, msgArgs } = UserManager.ins.getLocalMailTextInfo(mail.id);
  const [first = '', second] = msgArgs.map(String);
  return {
    ...mail,
    title: ins.getConfigById(title),
    msg: ins.getTextById(msg, first, second === undefined ? '' : ins.getConfigById(second)),
  };
}

/** Returns the id of the item that is the mail's picture, or undefined if the picture is not an item. */
export function itemOf({ icon }: MailData): number | undefined {
  const [kind, id = ''] = icon.split('_');
  return kind === itemIcon ? Number.parseInt(id, 10) : undefined;
}

function iconOf(icon: string): string {
  const [kind, id = ''] = icon.split('_');
  const isItem = kind === itemIcon;
  if (isItem && ItemManager.inst.getItemByID(Number.parseInt(id, 10))) return icon;
  // The name becomes part of a URL, so other characters must not be accepted.
  return Global.ins.getMailPath(/^[\w-]+$/.test(icon) && !isItem ? icon : '0', '.png');
}
