import { DataManager } from '../core/records';
import { serverTime } from '../core/server_time';
import { TimeEventType, TimeManager } from '../core/time_manager';
import type { MailState, MailTexts, UserMiscRecord } from './user_record';

const keptFor = 30 * 24 * 60 * 60 * 1000;

/** Keeps the states of the server's mails, and the local mails, which the game itself writes and deletes after 30 days. */
export class LocalMails {
  readonly record = DataManager.inst.getDataRecorde<UserMiscRecord>('local_user');

  getUserEmail(): Record<string, MailState> {
    return this.record.user_mail;
  }

  setUserEmail(id: number | string, state: MailState): void {
    this.getUserEmail()[id] = state;
  }

  deleteUserEmail(id: number | string): void {
    delete this.getUserEmail()[id];
  }

  getLocalEmail(): Record<string, MailState> {
    return this.record.local_mail;
  }

  setLocalEmail(id: number | string, state: MailState): void {
    this.record.local_mail[id] = state;
  }

  /** Returns the fields of the local mails, each as percent-encoded JSON. */
  getLocalEmailInfo(): Record<string, string> {
    return this.record.local_mail_info;
  }

  setLocalEmailInfo(id: number | string, info: object): void {
    this.record.local_mail_info[id] = encodeURI(JSON.stringify(info));
  }

  getLocalMailTextInfo(id: number | string): MailTexts {
    return this.record.local_mail_text_info[id] ?? { title: '奖励', msg: '这是你的奖励!', msgArgs: [] };
  }

  setLocalMailTextInfo(id: number | string, msg: string, msgArgs: unknown[], title: string): void {
    this.record.local_mail_text_info[id] = { title, msg, msgArgs };
  }

  getLocalEmailDeleteTimeById(id: number | string): number | undefined {
    return this.record.local_mail_deleteTime[id];
  }

  setLocalEmailDeleteTime(id: number | string, time: number): void {
    this.record.local_mail_deleteTime[id] = time;
  }

  /** Starts the 30 days after which the mail is deleted. */
  addLocalEmailTime(id: number | string): void {
    this.setLocalEmailDeleteTime(id, serverTime() + keptFor);
    this.addLocalEmailTImer(id);
  }

  /** Deletes the mail at its saved time, or at once if that has passed. */
  addLocalEmailTImer(id: number | string): void {
    const key = TimeEventType.LOCAL_EMAIL_DELETE + id;
    TimeManager.ins.addTimerHandler(key, this.getLocalEmailDeleteTimeById(id), () => this.deleteLocalEmail(id));
  }

  deleteLocalEmail(id: number | string): void {
    const { local_mail, local_mail_info, local_mail_text_info, local_mail_deleteTime } = this.record;
    for (const part of [local_mail, local_mail_info, local_mail_text_info, local_mail_deleteTime]) delete part[id];
  }

  protected awaitMailEnds(): void {
    for (const id of Object.keys(this.record.local_mail_deleteTime)) this.addLocalEmailTImer(id);
  }
}
